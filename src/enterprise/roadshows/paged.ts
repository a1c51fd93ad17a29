import type { Answer } from '../../ui/lists/list'

const PAGE = 6

/** When a list of roadshows ends. A page that was refused can be pulled again. */
export const endsShort = ({ refused, rows }: Pick<Answer<unknown>, 'refused' | 'rows'>) =>
  !refused && rows.length < PAGE
