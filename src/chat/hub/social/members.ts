/** Who is in a group, who can be invited, and groups that are made face to face. */
import { entriesOf } from '../../../common/server/reply'
import type { GroupMember } from '../../events'
import { type ChatRecord, type Conversation, KIND } from '../../records'
import { GROUP } from '../../sides'
import type { Hub } from '../core/hub'
import { takeAnswers } from './answers'
import { askGroups } from './groups'

/**
 * Gets the answer to `members` together with ALL_MEMBERS, so a change shows in both pages if both
 * are open.
 */
const GROUP_PAGE = 'html-common-chat-new_gdetail'
const ALL_MEMBERS = 'html-common-chat-all_gmember'
/** The same page of the direct chat, which invites over this connection, too. */
const DIRECT_GROUP_PAGE = 'html-common-chat-group_info'

export function memberActs(hub: Hub) {
  const { page, tell } = hub
  // Each key is the `act` that OPERATIONS sends.
  takeAnswers(hub, {
    members: {
      tells: 'refusals',
      waits: GROUP_PAGE,
      done({ data, is_owner }) {
        for (const id of [GROUP_PAGE, ALL_MEMBERS])
          tell(id, 'get_members', { datas: entriesOf<GroupMember>(data), is_owner })
      },
      // A refusal can mean that the member is no longer in the group. The fresh list of groups
      // then lets `keep` hide the conversation.
      refused: () => askGroups(hub),
    },
    del_member: {},
    non_member: {
      tells: 'refusals',
      to: ['html-common-chat-invitation_group'],
      payload: ({ data }) => ({ datas: data }),
    },
    invite_member: {
      tells: 'refusals',
      // The answer itself isn't used. Both pages load their data anew, since the invitation can
      // have come from either.
      done() {
        page.fire(GROUP_PAGE, 'reload')
        page.fire(DIRECT_GROUP_PAGE, '_load')
      },
    },
    member_info: {
      tells: 'refusals',
      to: ['html-common-chat-new_members', 'html-common-chat-new_gmember'],
      payload: (reply) => reply,
    },

    get_group_info: { tells: 'never', to: ['html-common-chat-face_to_addg'] },
    ftf_add_group: { tells: 'never', to: ['html-common-chat-face_to_addg'] },
    get_group_num: { tells: 'never', to: ['html-common-chat-face_to_face'] },
    ftf_bgroup: {
      tells: 'never',
      done({ data }) {
        // `content_type` comes after the spread, so it wins over one in the data. The same object
        // becomes a line of the chat and the row of the conversation, so the new group has both
        // before the list of groups is asked for again.
        const line = { ...data, content_type: KIND.met } as ChatRecord
        hub.talks.messages(GROUP, data.gtk).push(line)
        hub.talks.writeRow(GROUP, line as Conversation)
      },
      to: ['html-common-chat-face_to_face'],
    },
  })
}
