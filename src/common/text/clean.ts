/** Formatted text from outside, made harmless. Complete relative picture addresses before: they are dropped here. */
import createPurify from 'dompurify'

const purify = createPurify(window)
purify.addHook('uponSanitizeAttribute', (_element, attribute) => {
  if (/^(href|src)$/.test(attribute.attrName) && !/^https?:\/\//i.test(attribute.attrValue)) attribute.keepAttr = false
})

const TAGS = 'p br a img b strong em i u span div h1 h2 h3 h4 section figure blockquote ul ol li table tbody tr td th'
const ATTRIBUTES = 'href src width height alt title align colspan rowspan'

/** Keeps text, pictures, tables and web links; drops scripts, styles and everything else that acts. */
export const clean = (html: string): string =>
  purify.sanitize(html, {
    ALLOWED_TAGS: TAGS.split(' '),
    ALLOWED_ATTR: ATTRIBUTES.split(' '),
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
