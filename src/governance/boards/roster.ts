/** The organs whose members are picked one by one. Who may do that, and whether they are asked first, is up to each page. */
import { computed, shallowRef } from 'vue'
import { type ChangeOptions, unlessYes } from '../../common/change'
import { askCompany, changeCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { entriesOf, type Reply } from '../../common/server/reply'
import { type ListSource, useOpenedList } from '../../ui/lists/list'
import { asShown } from '../as_shown'
import type { Colleague } from '../colleague'
import { OFFICES } from '../organs'

export interface OrganMember extends Colleague {
  id: number | string
  level?: number | string
}

export interface Organ {
  controller: string
  /** Names of the offices for a new member; an empty one is never offered. */
  offered: readonly string[]
  /** Their names in the list. */
  listed: readonly string[]
  /** What the server calls its being established. */
  finished?: string
  /** On the older server, which takes the token of a deletion in the address. */
  older?: boolean
}

export const BOARD: Organ = {
  controller: 'EnterpriseDirector',
  offered: OFFICES.directors.offered,
  listed: OFFICES.directors.forming,
  finished: 'director_finish',
}
export const SUPERVISORS: Organ = {
  controller: 'EnterpriseSupervisor',
  offered: OFFICES.supervisors.offered,
  listed: OFFICES.supervisors.forming,
  finished: 'supervisor_finish',
}
/** They are appointed, not confirmed. */
export const EXECUTIVES: Organ = {
  controller: 'EnterpriseExecutive',
  offered: OFFICES.executives.offered,
  listed: OFFICES.executives.offered,
  older: true,
}

/** Pages hand an organ on by its name. */
export const organNamed = (title?: string) => ({ 董事会: BOARD, 监事会: SUPERVISORS })[title ?? ''] ?? EXECUTIVES

const baseOf = ({ older }: Organ) => (older ? 'website_url' : 'sappUrl')

/** Gives the reply when they are out. `changed` shows who is left, also when somebody else was faster. */
export const removeMember = (page: Page, organ: Organ, { id }: OrganMember, changed: ChangeOptions['changed']) =>
  changeCompany(
    page,
    `${organ.controller}/delete`,
    { id },
    { base: baseOf(organ), token: organ.older ? 'address' : 'field', changed, rereads: true },
  )

/** The same, but asks first. */
export const removeIfSure = async (page: Page, organ: Organ, member: OrganMember, changed: ChangeOptions['changed']) =>
  (await page.showConfirm(`${member.staff_name ?? ''}\n点击确定可将该用户删除`.trim(), {
    title: '删除成员',
    yes: '确定',
    no: '取消',
  })) && removeMember(page, organ, member, changed)

/** Who is in an organ, and how far it is. */
export function useRoster(page: Page, organ: Organ, says?: ListSource<OrganMember>['says']) {
  const { controller, finished = '' } = organ
  /** What the server says beside the members. */
  const about = shallowRef<Partial<Reply>>({})
  const ask = () => askCompany(page, `${controller}/index`, {}, { base: baseOf(organ) })
  const list = useOpenedList<OrganMember>(page, {
    ask,
    rows(reply) {
      about.value = reply
      return reply.ok ? (reply.data ?? []) : undefined
    },
    fullPage: Number.POSITIVE_INFINITY,
    says,
  })
  /** Only those whom the member sees: somebody else may have changed them. */
  async function confirmMembers() {
    const isSame = await asShown<Partial<Reply>>(page, {
      ask,
      shown: about.value,
      read: (reply) => reply,
      part: ({ data }) => entriesOf<OrganMember>(data).map(({ id, level }) => [id, level]),
      show(now) {
        about.value = now
        list.rows.value = entriesOf(now.data)
      },
    })
    if (!isSame) return
    const changed = unlessYes(list.askFirstPage)
    // The button rests until the page shows it: the next tap would be about the state before.
    if (await changeCompany(page, `${controller}/finish`, {}, { changed, rereads: true })) await list.askFirstPage()
  }
  const isState = (state: 0 | 1) => computed(() => `${about.value[finished]}` === `${state}`)

  return {
    list,
    about,
    isForming: isState(0),
    isEstablished: isState(1),
    /** For a member who has been deleted. */
    takeOut(member: OrganMember) {
      list.rows.value = list.rows.value.filter(({ id }) => id !== member.id)
    },
    confirmMembers,
  }
}
