/** What `tools/page_paths.js` makes of the list of all pages. */
declare module '*?odd-ids' {
  const ids: Record<string, string>
  export default ids
}

/** What `tools/changing_calls.js` reads out of the local server's files: "Controller/action", and its fields. */
declare module '*?changing-calls' {
  const calls: [call: string, fields: string][]
  export default calls
}
