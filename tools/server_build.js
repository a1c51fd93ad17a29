/** How Vite bundles the local server into a folder, with all that it needs beside Node. */
export const serverBuild = (outDir) => ({
  configFile: false,
  publicDir: false,
  ssr: { noExternal: true },
  build: { ssr: 'sandbox/main.ts', outDir, emptyOutDir: true, target: 'node20' },
})
