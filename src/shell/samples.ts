/** Pages with sample parameters, for those who build the app. */
import { chooseCompany } from '../common/company'
import type { Page } from '../common/page'
import { entriesOf } from '../common/server/reply'
import { settings, withSettings } from '../common/shared/settings'
import { getVbqwStorage } from '../common/shared/storage'
import { sampleRows } from './sample_rows'

export const samples = () =>
  sampleRows.map(({ folder, title, path, id, extras }) => ({
    folder,
    title,
    path: withSettings(path),
    id: withSettings(id),
    extras: withSettings(extras),
  }))

export type Sample = ReturnType<typeof samples>[number]

interface Entry {
  id: number
  tk: string
  company_name: string
  image_url: string
}

/** The folders whose pages act for a company. */
const FOR_COMPANY = ['enterprise', 'governance', 'invest']
/** The first demo member may do nearly everything there. */
const FIRST_COMPANY = 208

/** Opens a page with these parameters, for the company that they name, else for the chosen one. */
export async function openSample({ ask, isOpen, openPage }: Page, { folder, path, id }: Sample, extras: object) {
  const named = 'company_id' in extras && Number(extras.company_id)
  if (FOR_COMPANY.includes(folder) && (named || !getVbqwStorage('tk'))) {
    const reply = await ask(`${settings.sappUrl}/tavoapp/PublicInfo/platEnter`, { type: 'vbqw', get_type: '1' })
    if (!reply) return
    const wanted = named || FIRST_COMPANY
    const entry = entriesOf<Entry>(reply.data).find((company) => Number(company.id) === wanted)
    if (entry) chooseCompany({ tk: entry.tk, name: entry.company_name, img: entry.image_url })
  }
  // A tab is open already, below this list: it is shown a second time.
  openPage(path, extras, { id: isOpen(id) ? `${id}-again` : id, wait: true })
}
