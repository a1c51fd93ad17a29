/** The two roles that serve companies. Their centres do the same, each with a server of its own. */
import { settings } from '../../common/shared/settings'
import { BROKERS, CREDIT_MANAGERS } from '../exams/tracks'

export interface Centre {
  track: number
  name: string
  /** Its pages lie in this folder. */
  folder: 'jjr' | 'xygls'
  tone: 'blue' | 'green'
  /** The base address of its calls, and their controller. */
  base: () => string
  controller: string
  /** The field of the standing that holds the level. */
  level: 'agent_level' | 'service_level'
  /** The page with the member's own place among them. */
  identity?: string
  /** The list of the companies that the member serves. */
  clients?: string
  hasNews?: boolean
}

export const brokers: Centre = {
  track: BROKERS,
  name: '经纪人',
  folder: 'jjr',
  tone: 'blue',
  base: () => settings.sappUrl3,
  controller: 'vbhyapp/AgentInfo',
  level: 'agent_level',
  identity: 'html/common/customer_service/jjr_service',
  clients: 'html/common/service_system/agent/service_firm',
}

export const creditManagers: Centre = {
  track: CREDIT_MANAGERS,
  name: '信用管理师',
  folder: 'xygls',
  tone: 'green',
  base: () => settings.sappUrl4,
  controller: 'tpmapp/TpmServiceInfo',
  level: 'service_level',
  hasNews: true,
}

export const centreCall = ({ base, controller }: Centre, action: string) => `${base()}/${controller}/${action}`

/** The place is the server's number. */
const LEVELS = ['实习', '初级', '中级', '高级']
/** The server knows no level of theirs. */
export const NO_LEVEL = 4

export const levelName = (level: number, { name }: Centre) => (level in LEVELS ? LEVELS[level] + name : '')

/** Each level is examined for the next one only. */
export function whyNoExam(level: number, { name }: Centre) {
  if (!(level in LEVELS)) return `您没有${name}身份，不可参与考试`
  const next = LEVELS[level + 1]
  return next ? `您当前是${LEVELS[level]}${name}，只可参与${next}认证考试` : `您已是${LEVELS[level]}${name}，无需考试`
}
