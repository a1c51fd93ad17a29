/** Who wants to become a broker applies to a manager. */
import { nowhere } from '../../common/change'
import type { Page } from '../../common/page'
import type { Wording } from '../../platform/host'
import { agentCall } from './agent_call'

export interface Manager {
  hy_client_id?: number | string
  client_id: number | string
  true_name: string
  mobile: string
  avatar_img?: string
  /** When they became a manager. */
  create_time?: string
  agent_level?: number | string
  /** How many brokers they serve. */
  num?: number | string
  /** 0 to 5. */
  score?: number | string
}

/** Asks first, since an application can't be changed. True when it was accepted; the member reads the answer either way. */
export async function applyTo({ change, showAlert, showConfirm }: Page, manager: object, question: Wording) {
  if (!(await showConfirm(question, { title: '请确认信息', yes: '确定', no: '取消' }))) return false
  const how = { changed: nowhere, tell: showAlert, seenIn: '我的信息' }
  return !!(await change(agentCall('applyAgent'), { ...manager }, how))
}
