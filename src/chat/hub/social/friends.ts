/** The member's friends. */
import { directoryOf, entriesIn, merged, numbersIn } from '../../directory'
import type { FriendEntry } from '../../friends'
import { FRIEND } from '../../sides'
import type { Hub } from '../core/hub'
import { type Frame, isDone } from '../server/frames'
import { takeAnswers } from './answers'

/** The server gives the friends that `fids` doesn't name: those that the phone doesn't have yet. */
export const askFriends = (
  { send, shown }: Hub,
  fids: unknown = numbersIn(shown.friends, 'fid', ''),
  more: { u_type?: number } = {},
) => send({ act: 'chat_friends', fids, ...more })

export function friendActs(hub: Hub) {
  const { acts, hear, page, send, shown } = hub
  const friendWith = (ftk: string) => entriesIn(shown.friends).find((entry) => entry.ftk === ftk)
  const hideRow = (ftk: string) => hub.talks.changeRow(FRIEND, ftk, () => ({ ftk, is_del: 1 }))

  /** Gives the server's number of the friendship. */
  function remove(ftk: string) {
    const friend = friendWith(ftk)
    const without = Object.entries(shown.friends).map(([letter, all]) => [letter, all.filter((one) => one !== friend)])
    hub.setFriends(Object.fromEntries(without))
    return friend?.fid ?? ''
  }

  /** The other side may have ended the friendship: then the conversation is hidden as well. */
  function askWhetherGone({ ftk }: Frame) {
    const all = { act: 'chat_friends', fids: 0 }
    const answered = (reply: Frame) => {
      acts.chat_friends(reply, all)
      if (isDone(reply) && !friendWith(ftk)) hideRow(ftk)
    }
    send(all, { answered })
  }

  takeAnswers(hub, {
    chat_friends: {
      tells: 'never',
      done({ data }, { fids, u_type }) {
        const friends = directoryOf<FriendEntry>(data)
        // To a question that names no friends the server answers with all of them.
        const isWhole = data && (fids === 0 || fids === '') && !u_type
        hub.setFriends(isWhole ? friends : merged(shown.friends, friends, 'ftk'))
      },
    },
    del_friends: {
      done(_reply, { ftk }) {
        remove(ftk)
        hideRow(ftk)
      },
      refused: askWhetherGone,
    },
    edit_fmark: {
      done(_reply, { ftk, mark }) {
        hub.talks.changeRow(FRIEND, ftk, (row) => ({ ...row, mark_name: mark }))
        // Under its new name it may belong to another letter.
        askFriends(hub, remove(ftk), { u_type: 1 })
      },
      refused: () => askFriends(hub, 0),
    },
    is_friends: { tells: 'refusals', to: ['html-common-chat-card_detail'] },
  })

  /** Opens the room of a friend; the page that asks for it has closed other rooms. */
  hear('chat_f', ({ ftk }) => {
    const friend = friendWith(ftk)
    if (friend) page.after(100, () => page.openPage(FRIEND.room.path, { d: friend, is_send_score: 0 }))
  })
}
