/** Who has bought a company's preferred stock, and who was given some. */
import { type Calls, pageOf } from '../server/calls'
import { memberById } from '../world/members'
import { grants } from '../world/shares'

export const calls: Calls = {
  'MczjFirstStock/getFirstStockBuy': ({ company, fields }) => {
    // 1 asks for stock that was given, that is, whose source is anything but a purchase. Every
    // other value asks for what was bought.
    const isGiven = Number(fields.type) === 1
    const lots = grants.filter(
      ({ company_id, kind, source }) =>
        company_id === company.id && kind === 'stock' && (source !== '购买') === isGiven,
    )
    // Somebody with several lots is listed once, at their first, and the row's `id` is that lot's,
    // not the person's.
    const people = lots
      .filter(({ client_id }, place) => lots.findIndex((other) => other.client_id === client_id) === place)
      .map(({ id, client_id }) => {
        const { avatar_img, true_name, mobile } = memberById(client_id)
        return { id, avatar_img, true_name, mobile }
      })
    const { name = '', page = 1 } = fields
    // The line break keeps a search from matching the end of a name together with the start of a
    // number. Found rows come whole, the full list by page.
    const found = people.filter(({ true_name, mobile }) => `${true_name}\n${mobile}`.includes(name.trim()))
    return { data: name ? found : pageOf(found, page) }
  },
}
