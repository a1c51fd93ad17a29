/** How each `import()` of the built app gets its code: `tools/late_code.js` has them all ask here. */
export const getLate = { by: <T>(load: () => Promise<T>) => load() }
