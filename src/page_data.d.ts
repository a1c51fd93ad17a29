/** What `tools/page_paths.js` makes of the list of all pages. */
declare module '*?odd-ids' {
  const ids: Record<string, string>
  export default ids
}
