/** Figures of the whole platform, for those who keep them. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { orDash } from '../../common/text/amounts'
import { line } from '../../ui/look/rows'

/** As the server has it in `field`, between its name and its unit. */
export type FigureField = readonly [name: string, field: string, unit: string]

/** Unknown ones, and those that the reply leaves out, are "—". */
export const linesOf = (reply: Record<string, unknown> | null | undefined, figures: readonly FigureField[]) =>
  figures.map(([name, field, unit]) => line(name, orDash(reply?.[field] as string) + unit))

/** The path of a page of the mobile office, such as `mall_project`. */
export const officePage = (name: string) => `html/common/mobile_office/${name}`

/** Asks for them. The server takes other callers for web pages, which it answers with HTML. */
export const askOffice = ({ ask }: Page, action: string, fields: object = {}, { wait = true } = {}) =>
  ask(`${settings.sappUrl3}/tavoapp/MoveOffice/${action}`, { ...fields, is_ajax: 1 }, { wait })
