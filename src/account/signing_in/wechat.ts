import { random } from '../../common/text/random'
import { phone } from '../../platform/current'

/** Asks WeChat who the member is. Nothing when that fails: the member has been told why. */
export async function authorizeByWeChat(tell: (text: string) => unknown) {
  try {
    const services = await phone.signInServices()
    if (!services.includes('weixin')) return void tell('您还未安装微信')
    const state = random()
    const answer = await phone.authorize('weixin', { scope: 'snsapi_userinfo', state })
    // Another state belongs to somebody else's sign-in.
    if (answer.state !== state || !answer.userInfo) return void tell('微信登录失败，请重试')
    return answer.userInfo as { openid: string; nickname?: string }
  } catch (failure) {
    tell((failure as Error).message)
  }
}
