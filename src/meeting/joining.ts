import type { ChangeOptions } from '../common/change'
import type { Page } from '../common/page'
import { settings } from '../common/shared/settings'

const RULE = '一旦申请成为该筹委会市场组组员，存续期至会议结束后一个月截止，在存续期内不能再次发出组员申请。'

/** A member asks to be taken into a director's market group, unless they think better of it. */
export async function applyToJoin(
  { change, showAlert, showConfirm }: Page,
  director_id: unknown,
  how: Pick<ChangeOptions, 'changed' | 'done'>,
) {
  if (!(await showConfirm(RULE, { title: '温馨提示', yes: '确认', no: '取消' }))) return
  const url = `${settings.sappUrl}/mczjapp/NewMczjDirectorConfirm/applyMember`
  return change(url, { id: director_id }, { tell: showAlert, rereads: true, seenIn: '筹委会信息', ...how })
}
