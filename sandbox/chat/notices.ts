/** Notices of the platform that go to every member's chat. */
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { each } from '../server/calls'
import type { Member } from '../world/members'

const TEXT = `<p>尊敬的会员：</p><p>节日期间客服照常值班，在线时间为每日 9:00 至 18:00。您也可以留言，我们会在次日回复。</p>
  <p><img src="/${photo('值班安排')}"></p><p>祝您节日愉快！</p>`

const notices = [
  { id: 1, type_id: 1, title: '元旦期间客服值班安排', days: 1 },
  { id: 2, type_id: 1, title: '新版会员协议说明', days: 9 },
  { id: 3, type_id: 1, title: '防范冒充客服诈骗的提醒', days: 26 },
].map(({ id, title, type_id, days }) => ({
  id,
  content: { type_id, title, content: TEXT, push_time: daysAgo(days, 9 + id), url: '', theme_photo: photo(title) },
}))

/** What one says, as it is forwarded. */
export const noticeAbout = (title: string) => notices.find(({ content }) => content.title === title)?.content

/** Each member gets them once. */
const unseen = each(() => [...notices].reverse())
export const noticesFor = (member: Member) => unseen(member).splice(0)
