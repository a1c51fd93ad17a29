/** Pages that can't open others ask a tab to do it. */

/**
 * Where the address that they send leads: a page below "html/common/", or a web page. Any other kind of address becomes a
 * path that no page has, so that nothing opens.
 */
export const relayed = (address: unknown) =>
  /^https?:\/\//i.test(`${address}`)
    ? `${address}`
    : new URL(`${address}`.replace(/^[\w+.-]*:/, ''), 'http://app/html/common/').pathname.slice(1)
