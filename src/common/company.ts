/** Calls for the company that the member acts for, and the choice of another one. */
import { phone } from '../platform/current'
import type { ChangeOptions } from './change'
import type { Page } from './page'
import { settings } from './shared/settings'
import { getStorage, getVbqwStorage, setVbqwStorage } from './shared/storage'
import type { Fields } from './text/form_body'

interface Where {
  /** The setting with the call's base address. Default 'sappUrl'. */
  base?: 'sappUrl' | 'common_url' | 'vbqwDomain' | 'website_url'
  /** Where the company's token goes: as the field `tk`, into the address, or nowhere. Default 'field'. */
  token?: 'field' | 'address' | 'none'
}

type AskHow = Where & NonNullable<Parameters<Page['ask']>[2]>

const chosen = () => getVbqwStorage('tk') ?? ''

/** The address of a call such as 'BaseMyCompany/index': for a download, or a form that is sent without a session. */
export function companyUrl(call: string, { base = 'sappUrl', token = 'field' }: Where = {}) {
  const isInAddress = token === 'address'
  if (base === 'website_url') {
    const [controller, action] = call.split('/')
    return `${settings.website_url}&c=${controller}&a=${action}${isInAddress ? `&tk=${chosen()}` : ''}`
  }
  const module = base === 'vbqwDomain' ? '' : '/vbqwapp'
  return `${settings[base]}${module}/${call}${isInAddress ? `/tk/${chosen()}` : ''}`
}

const withToken = ({ token = 'field' }: Where, fields: Fields) =>
  token === 'field' ? { tk: chosen(), ...fields } : fields

/** `page.ask` for the chosen company: `await askCompany(page, 'BaseMyCompany/index')`. */
export const askCompany = ({ ask }: Pick<Page, 'ask'>, call: string, fields: Fields = {}, how: AskHow = {}) =>
  ask(companyUrl(call, how), withToken(how, fields), how)

/** `page.change` for the chosen company. What has files names the phone, not the member's session, unless `bare` is false. */
export const changeCompany = (
  { change }: Pick<Page, 'change'>,
  call: string,
  fields: Fields,
  { base, token, ...how }: Where & ChangeOptions,
) => {
  const where = { base, token }
  const sent = withToken(where, fields)
  // If the member isn't signed in any more, the server tells them so.
  if (getStorage('vbqw_tk') && !chosen()) return change(companyUrl(call, where), sent, { ...how, bare: false })
  return how.files
    ? change(companyUrl(call, where), { ...sent, uuid: getStorage('uuid') }, { bare: true, ...how })
    : change(companyUrl(call, where), sent, how)
}

/** From now on the member acts for this company. `tk` names the two together. */
export function chooseCompany({ tk, name, img }: { tk: string; name: string; img: string }) {
  const isOther = tk !== chosen()
  setVbqwStorage('tk', tk)
  setVbqwStorage('company_name', name)
  setVbqwStorage('company_img', img)
  if (!isOther) return
  // They show the former company, and would act for the new one. Hidden ones come back by the same id.
  for (const view of phone.pages.all()) {
    if (view.path.startsWith('html/vbqw/')) phone.pages.close(view, { isStill: true })
  }
}
