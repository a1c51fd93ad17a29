/** People of the market group, each of whom can be given one post at the meeting, once and for good. */
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { type Person, person } from '../../ui/people/person'
import { newCommitteeCall } from './director'

/**
 * Serves twice: as the group whose people are listed, and as the base for the numbers of the
 * posts.
 */
const MARKET_GROUP = 2
/** Their numbers follow on that of the market group. */
const POSTS = ['主持', '音控', '接待', '安保', '摄影', '场务']

interface Assignable extends Person {
  id: number
}

/**
 * Each row's button runs `assign`: pick a post, confirm, send. After a change the list starts
 * over.
 */
export const assignment = listPage<Assignable>((page) => {
  const { ask, change, extras, fire, onBack, showAlert, showConfirm, showSheet, startOver } = page
  // The opener reloads whenever this page is left, also if nobody was assigned.
  onBack(() => fire('opener', 'reload'))

  async function assign({ id, true_name = '' }: Assignable) {
    const post = await showSheet(POSTS, { title: '分配' })
    // Below zero no post was picked.
    if (post < 0) return
    const question = [
      '同一名组员只能分配到一个小组，且分配成功后不能再更换小组，确定要把',
      toned(true_name, 'red'),
      '分配到',
      toned(POSTS[post], 'red'),
      '小组吗？',
    ]
    if (!(await showConfirm(question, { title: '温馨提示', yes: '确认', no: '取消' }))) return
    // Posts count on from 3: 主持 at place 0 gives 2 + 1 + 0 = 3, 场务 at place 5 gives 8. A new post
    // must therefore go at the end.
    const choice = { id, type_id: MARKET_GROUP + 1 + post }
    await change(newCommitteeCall('selectMember'), choice, {
      changed: startOver,
      rereads: true,
      // An alert waits for a tap, so the outcome of a choice that can't be undone isn't missed.
      tell: (msg) => showAlert(msg, { button: '确定' }),
      done: (msg) => showAlert(msg, { title: '分配成功', button: '确定' }),
    })
  }

  return {
    title: '分配会务组成员',
    ask: () => ask(newCommitteeCall('teamInfo'), { type_id: MARKET_GROUP, id: extras<{ view_id: number }>().view_id }),
    fullPage: Number.POSITIVE_INFINITY,
    says: refusals,
    row: (it) => person(it, { buttons: [{ text: '分配', tap: () => assign(it) }] }),
    foot: { end: '' },
  }
})
