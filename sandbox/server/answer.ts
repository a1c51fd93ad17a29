/** Turns a request of the app into a call of a subsystem, and what comes of it into a reply. */
import { Refusal } from '../basics/refusal'
import type { Calls, Sent } from './calls'
import { memberOf } from './sessions'

export async function answer(calls: Calls, name: string, reading: Sent | Promise<Sent>) {
  const call = Object.hasOwn(calls, name) ? calls[name] : undefined
  if (!call) {
    const msg = `沙盒没有这个接口：${name}${elsewhere(calls, name)}`
    console.log(msg)
    return { err_code: 404, msg }
  }
  try {
    const sent = await reading
    const given = await call({
      ...sent,
      get member() {
        return memberOf(sent.fields.public_tk)
      },
      get visitor() {
        return sent.fields.public_tk ? memberOf(sent.fields.public_tk) : undefined
      },
    })
    return { err_code: 0, msg: '', ...given }
  } catch (error) {
    if (error instanceof Refusal) return { ...error.more, err_code: error.err_code, msg: error.message }
    console.error(`${name} failed:`, error)
    return { err_code: 500, msg: `沙盒出错：${name}：${error}` }
  }
}

/** The same path under another base address is a likely slip. */
function elsewhere(calls: Calls, name: string) {
  const path = name.slice(name.indexOf('/'))
  const others = Object.keys(calls).filter(
    (other) => other.endsWith(path) && other.length - path.length === other.indexOf('/'),
  )
  return others.length ? `（有 ${others.join('、')}）` : ''
}
