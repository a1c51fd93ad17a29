/** The member's groups. */
import { type Directory, directoryOf, entriesIn } from '../../directory'
import type { Conversation, Group } from '../../records'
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

  /** Conversations of groups that the member is no longer in are hidden. */
  function keep(groups: Directory<Group>) {
    hub.setGroups(groups)
    const keys = new Set(entriesIn(groups).map(({ gtk }) => `${gtk}`))
    for (const { gtk, is_del } of hub.talks.rows(GROUP)) if (!is_del && !keys.has(`${gtk}`)) hideRow(gtk)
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
