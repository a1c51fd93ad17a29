import type { Page } from '../common/page'
import type { Asked } from '../common/server/reply'
import { settings } from '../common/shared/settings'

const RULE = '一旦申请成为该筹委会市场组组员，存续期至会议结束后一个月截止，在存续期内不能再次发出组员申请。'

/** A member asks to be taken into a director's market group. Gives nothing when they think better of it. */
export async function applyToJoin({ ask, showConfirm }: Page, director_id: unknown): Asked {
  if (!(await showConfirm(RULE, { title: '温馨提示', yes: '确认', no: '取消' }))) return
  return ask(`${settings.sappUrl}/mczjapp/NewMczjDirectorConfirm/applyMember`, { id: director_id }, { wait: true })
}
