/*
 * Dissolves a group that holds messages sent over both chats and checks what is left: the
 * messages, still under the group's name, and the requests that have nothing to do with it.
 */
import { EventEmitter } from 'node:events'
import { expect, test } from 'vitest'
import type { WebSocket } from 'ws'
import { missedRows, sayToGroup, written } from '../direct_chat/post'
import { groupBy, waitingFor } from '../world/friends'
import { li, wang } from '../world/members'
import { groupActs } from './groups'
import { messageActs } from './messages'
import { peopleActs } from './people'
import { writeToGroup } from './post'

test('a dissolved group takes nobody else away, nor what was said in it', () => {
  // This line never emits "pong", so collect gets no confirmation and the letters go on waiting.
  const line = Object.assign(new EventEmitter(), { ping() {} }) as unknown as WebSocket
  const group = groupBy('G1')
  writeToGroup(wang, group, { content_type: 1, content: '大家好' })
  sayToGroup(wang, group, 'recv_msg', written(1, '大家好'))
  groupActs.dismiss_group({ member: wang, line, fields: { gtk: 'G1' } })

  expect(messageActs.all_msg({ member: li, line, fields: {} })).toMatchObject({
    gdata: [{ gtk: 'G1', group_name: '理财交流群', data: [{ content: '大家好' }] }],
  })
  expect(missedRows(li).count_groups).toMatchObject([{ group_name: '理财交流群', un_read: 1 }])
  // Who wanted to join it waits no more.
  expect(peopleActs.new_friends({ member: wang, line, fields: {} })).toMatchObject({ f_lst: [{}, {}], m_lst: [] })
  // The two requests for friendship remain; the one to join the group is gone.
  expect(waitingFor(wang)).toHaveLength(2)
})
