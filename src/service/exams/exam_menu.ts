/**
 * What every role offers for its exams: the fee, the exams themselves, scores and certificates. Each page shows the entries
 * in its own way.
 */
import { ref, shallowRef } from 'vue'
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import type { Entry } from '../../ui/menus/block'
import { type ExamType, PLANNERS, type Track, trainCall } from './tracks'

/** Stands for an exam that is still on its way. */
const COMING: ExamType = { id: '', type_name: '' }

/**
 * The exams of a track, in their order; stand-ins while they are unknown, so that the menu keeps its places. Asks for them
 * at once, or when `load` is called.
 */
export function useExamTypes({ ask, onAskAgain, toast }: Page, track: Track, { atOnce = true } = {}) {
  const types = shallowRef<ExamType[]>(iconsOf(track).map(() => COMING))
  const isMissed = ref(false)
  async function load() {
    isMissed.value = false
    const reply = await ask(trainCall('index'), { type: track })
    if (reply) types.value = reply.ok ? entriesOf(reply.data) : []
    if (reply && !reply.ok) toast(reply.msg)
    isMissed.value = !reply
  }
  if (atOnce) {
    void load()
    onAskAgain(load)
  }
  return { types, isMissed, load }
}

const exams = (name: string) => `html/common/examination/${name}`

export const feeEntry = (track: Track, types: readonly ExamType[]): Entry => ({
  text: '缴费通道',
  icon: 'balance-o',
  tone: 'gold',
  to: exams('pay/index'),
  extras: { type: track, msg: types.filter((type) => type !== COMING) },
})

export const scoresEntry = (track: Track, text = '成绩及证书查看'): Entry => ({
  text,
  icon: 'certificate',
  tone: 'green',
  to: exams('see_certificate'),
  extras: { type: track, is_pass: 0, _id: 0 },
})

/** `entrance` is the page that leads to the papers. */
export const examEntry = (track: Track, type: ExamType, icon: string, entrance = 'index'): Entry => ({
  text: type.type_name,
  isComing: type === COMING,
  icon,
  tone: 'blue',
  to: exams(entrance),
  extras: { _id: type.id, name: type.type_name, type: track },
})

/** Of the exams for juniors, intermediates and seniors. Planners have one before these, for investors. */
export const ICONS = ['medal-o', 'award-o', 'diamond-o']
const iconsOf = (track: Track) => (+track === PLANNERS ? ['user-o', ...ICONS] : ICONS)

/** The whole menu of those pages that let every member take every exam. */
export const examMenu = (track: Track, types: readonly ExamType[]): Entry[] => [
  feeEntry(track, types),
  ...types.map((type, place) => examEntry(track, type, iconsOf(track)[place] ?? 'medal-o')),
  scoresEntry(track),
]
