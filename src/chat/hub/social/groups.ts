/** The member's groups. */
import { type Directory, directoryOf, entriesIn } from '../../directory'
import { type Conversation, type Group, pick } from '../../records'
import { GROUP } from '../../sides'
import type { Hub } from '../core/hub'
import { isDone } from '../server/frames'
import { type Answer, takeAnswers } from './answers'

export const askGroups = ({ send }: Hub) => send({ act: 'groups' })

export function groupActs(hub: Hub) {
  const ask = () => askGroups(hub)
  const changeRow = (gtk: string, fields: Partial<Conversation>) =>
    hub.talks.changeRow(GROUP, gtk, (row) => ({ ...row, ...fields }))
  const hideRow = (gtk?: string) => changeRow(`${gtk}`, { is_del: 1 })

  /**
   * Conversations of groups that the member is no longer in are hidden. The others are called what their owners call
   * them by now, and have their latest notice.
   */
  function keep(groups: Directory<Group>) {
    hub.setGroups(groups)
    const all = new Map(entriesIn(groups).map((group) => [`${group.gtk}`, group]))
    for (const row of hub.talks.rows(GROUP)) {
      const group = all.get(`${row.gtk}`)
      const now = group ? pick(group, 'group_name group_img group_notice') : { is_del: 1 }
      if (!row.is_del && JSON.stringify({ ...row, ...now }) !== JSON.stringify(row)) changeRow(`${row.gtk}`, now)
    }
  }
  /** Groups count whatever else the answer says; that there are none only counts when it is no refusal. */
  hub.acts.groups = (reply) => {
    const groups = directoryOf<Group>(reply.data)
    if (reply.data && (isDone(reply) || entriesIn(groups).length)) keep(groups)
  }

  const left: Answer = {
    done(_reply, { gtk }) {
      hideRow(gtk)
      ask()
    },
    refused: ask,
  }
  takeAnswers(hub, {
    create_group: { done: ask },
    edit_ginfo: {
      done(_reply, { act: _act, gtk, ...changed }) {
        changeRow(gtk, changed as Partial<Conversation>)
        ask()
      },
      refused: ask,
    },
    edit_gmark: { refused: ask },
    edit_gnotice: { done: (_reply, { gtk, notice }) => changeRow(gtk, { group_notice: notice }), refused: ask },
    exit_group: left,
    dismiss_group: left,
  })
}
