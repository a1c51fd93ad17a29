/** One conversation of the service chat: what the server says, what the phone keeps, what goes out. */
import { ref } from 'vue'
import { pick } from '../../chat/records'
import { toLines } from '../../chat/room/look'
import { useMessages } from '../../chat/room/messages'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf, hasCode } from '../../common/reply'
import { getStorage } from '../../common/storage'
import { phone } from '../../platform/current'
import { connect, type Frame } from './connection'
import { type Contact, conversationWith, OWN, RECEIVED, type ServiceRecord } from './store'

const TEXT = 1
const CLIP = 3
/** What the server says in answer to the member. Refusals of these are told. */
const ANSWERS = ['connect', 'get_msg', 'send_msg', 'send_redbag', 'rob_redbag', 'give_mark', 'send_mark']

export type Conversation = ReturnType<typeof useConversation>

/** `tellsAll`: whatever the server refuses with code 1 is told, not only answers. */
export function useConversation(page: Page, contact: Contact, tellsAll = false) {
  const { toast } = page
  const { messages: stored, changeRow } = conversationWith(contact)
  const messages = useMessages(stored, { soon: page.soon, size: 31, isHidden: (record) => !record })
  const to = { friends_client_id: contact.friends_client_id, platform_id: 1 }
  const draft = ref('')
  /** What was sent and not answered yet, oldest first. */
  let sent: Frame[] = []

  // ---------------------------------------------------------------- in

  const acts: Record<string, (frame: Frame) => unknown> = {
    connect: () => line.send({ act: 'get_msg', ...to }),
    get_msg({ data }) {
      const known = new Set(stored.slice(-100).map(identityOf))
      const missed = entriesOf<ServiceRecord>(data).filter((message) => !known.has(identityOf(message)))
      keep(RECEIVED, ...missed)
    },
    send_msg: (frame) => keep(OWN, frame as Frame & ServiceRecord),
    send_redbag: (frame) => keep(OWN, frame as Frame & ServiceRecord),
    recv_msg: receive,
    recv_send_redbag: receive,
    one_unread_msg: ({ data }) => page.fire('opener', 'one_unread_msg', { datas: JSON.stringify(data) }),
  }

  function receive(frame: Frame) {
    if (`${frame.client_id}` === `${to.friends_client_id}`) keep(RECEIVED, frame as Frame & ServiceRecord)
  }

  function keep(is_self: number, ...news: ServiceRecord[]) {
    const last = news.at(-1)
    if (last) changeRow(pick(last, 'content content_type'))
    const records = news.map((one) => ({ ...pick(one, 'id content content_type create_time source_id'), is_self }))
    const isLate = ({ content_type }: Partial<ServiceRecord>) => phone.system === 'ios' && Number(content_type) === CLIP
    add(...(records.filter((record) => !isLate(record)) as ServiceRecord[]))
    for (const clip of records.filter(isLate) as ServiceRecord[])
      void download(clip.content).then((content) => add({ ...clip, content }))
  }
  function add(...records: ServiceRecord[]) {
    if (records.length) stored.push(...records)
    messages.newer()
  }

  const line = connect(page, to.friends_client_id, {
    heard(frame) {
      const isRefused = frame.err_code != null && !hasCode(frame, 0)
      const isAnswer = ANSWERS.includes(frame.act)
      const answered = sent.find(({ act }) => act === frame.act)
      sent = sent.filter((one) => one !== answered)
      if (frame.act === 'connect' && hasCode(frame, 300)) return void renew()
      if (isRefused && (isAnswer || (tellsAll && hasCode(frame, 1)))) toast(frame.msg)
      if (!isRefused && Object.hasOwn(acts, frame.act)) acts[frame.act](frame)
    },
    /** Texts may have arrived all the same: the member decides. */
    lost() {
      const texts = sent
        .filter(({ content_type }) => Number(content_type) === TEXT)
        .map(({ content }) => toLines(content))
      sent = []
      if (!texts.length) return
      draft.value = [...texts, draft.value].filter(Boolean).join('\n')
      toast('连接断开')
    },
  })

  /** The session has run out: the room begins again with a new one. */
  async function renew() {
    const old = getStorage('public_tk')
    await page.renewSession()
    if (getStorage('public_tk') !== old) page.reload()
  }

  changeRow({ un_read: 0 })
  page.ended.addEventListener('abort', () => page.fire('opener', 'reload'))

  // ---------------------------------------------------------------- out

  function isConnected() {
    if (!line.isOpen) toast('当前数据有误，不能发送消息')
    return line.isOpen
  }
  function send(frame: Frame) {
    if (!isConnected()) return false
    sent.push(frame)
    return line.send(frame)
  }

  return {
    to,
    acts,
    stored,
    messages,
    draft,
    keep,
    /** Tells the member when it isn't so. */
    isConnected,
    /** False when the connection is down, which the member is told. */
    send,
    /** The same, but nothing while the answer to an earlier one is still to come. */
    sendOnce: (frame: Frame) => !sent.some(({ act }) => act === frame.act) && send(frame),
    /** Nothing shows before the server has it. */
    say(kind: 1 | 2 | 3, content: string) {
      const isSent = send({ act: 'send_msg', content_type: `${kind}`, content, ...to, socket_type: 1 })
      if (!isSent && kind === TEXT) draft.value = toLines(content)
    },
  }
}

/** What a message has that the server sends again, because it doesn't know that it arrived. Clips may lie elsewhere now. */
const identityOf = (message?: ServiceRecord) =>
  JSON.stringify([message?.id, Number(message?.content_type) === CLIP || message?.content])

/** iPhones play clips from files only. Gives where it lies now; what can't be fetched stays where it was. */
async function download(name: string) {
  const path = `_downloads/video/${name.split('/').at(-1)}`
  try {
    const answer = await phone.call({ url: pictureUrl(name) })
    if (answer.status !== 200) return name
    await phone.files.write(path, await answer.blob())
    return path
  } catch {
    return name
  }
}
