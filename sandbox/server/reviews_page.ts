/** Where whoever tries the app plays the organisation, and decides what its members have applied for. */
import { escapeHtml } from '../pictures/drawings'
import { decide, type Review, reviews } from '../world/reviews'
import { facts, htmlPage, text } from './page_template'
import { readRequest } from './reading'
import type { Subsystem } from './subsystem'

/**
 * A ticked box sends its item's text under the shared name `failed[]`, which the POST branch reads
 * as `fields.failed`. An unticked box sends nothing.
 */
const tick = (item: string) =>
  `<label><input type="checkbox" name="failed[]" value="${escapeHtml(item)}"> ${escapeHtml(item)}</label>`

/**
 * Each review has a form of its own, so the hidden id travels with just that review's decision.
 * `known` is spread last: a fact named 申请人 or 时间 would replace the one set here.
 */
const draw = ({ id, title, applicant, facts: known, items, create_time }: Review) => `
  <form method="post">
    ${facts(title, { 申请人: applicant, 时间: create_time, ...known })}
    <input type="hidden" name="id" value="${id}">
    ${items.length ? `<section><p>不合格的资料（不勾选即全部）</p>${items.map(tick).join('')}</section>` : ''}
    <input name="reason" aria-label="退回原因" placeholder="退回原因">
    <button name="decision" value="pass">通过</button>
    <button name="decision" value="back">退回</button>
  </form>`

export const routes: Subsystem['routes'] = {
  async 'sandbox/reviews'(request, response) {
    if (request.method === 'POST') {
      const { fields } = await readRequest(request, new URL(request.url ?? '/', 'http://sandbox/'))
      // A reason means "sent back", `undefined` means passed. `||` also catches an empty reason
      // field, so sending back always carries some text.
      decide(
        fields.id,
        fields.decision === 'back' ? fields.reason || '资料不完整，请补充后重新提交' : undefined,
        fields.failed,
      )
      // With 303 the browser fetches the page anew by GET, so reloading it doesn't post the
      // decision again.
      return response.writeHead(303, { location: request.url }).end()
    }
    const content = reviews.length ? reviews.map(draw).join('') : text('没有待处理的申请', '会员提交后刷新本页。')
    response
      .setHeader('content-security-policy', "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'")
      .setHeader('content-type', 'text/html; charset=utf-8')
      .end(htmlPage('待处理的申请', `<header><i></i><h1>待处理的申请</h1></header><main>${content}</main>`))
  },
}
