import oddIds from '../shell/sample_pages.tsv?odd-ids'

/**
 * The id that other pages know a page by. It follows from the path, and for a server page from the last parts of its
 * address ("webpage-tavoapp-PageNews-index"), but for some that stand in the list of all pages.
 */
export function idOf(path: string) {
  const plain = path.replace(/[?#].*$/, '').replace(/\.html$/, '')
  const isWeb = /^https?:/i.test(plain)
  const key = isWeb ? plain.split('/').slice(-3).join('/') : plain
  if (Object.hasOwn(oddIds, key)) return oddIds[key]
  return `${isWeb ? 'webpage/' : ''}${key}`.replaceAll('/', '-')
}
