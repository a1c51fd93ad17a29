/**
 * What somebody has written. Nobody checks what other members and servers send: what is neither a text nor a number is
 * empty.
 */
export const written = (content: unknown) =>
  typeof content === 'string' || (typeof content === 'number' && !Number.isNaN(content)) ? `${content}` : ''
