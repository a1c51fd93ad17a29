import type { Member } from '../world/members'

/** A member as the app keeps them, in `my_data`. */
export const userRecord = ({
  isVerified,
  sex,
  password: _,
  payPassword: _pay,
  openid: _openid,
  ...member
}: Member) => ({
  ...member,
  is_real_name: isVerified ? '1' : '0',
  sex: sex === 'man' ? 0 : 1,
})
