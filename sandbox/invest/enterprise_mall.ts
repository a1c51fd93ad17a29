/** The mall in which companies trade their shares: who is in it, its rules and how a trade goes. */
import { zip } from '../../src/common/runtime/zip'
import { chapters, references, signed } from '../../src/invest/malls/trading_rules'
import { calls as projects } from '../enterprise/projects'
import { escapeHtml, svg, words } from '../pictures/drawings'
import { type Calls, pageOf } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { companies, isInMall } from '../world/companies/companies'

/**
 * Companies outside the mall are dropped before the page is cut, so pages stay full until the last
 * one. The second path shares its handler with the enterprise projects, and a change there shows
 * here too.
 */
export const calls: Calls = {
  'sappUrl2/tavoapp/EnterpriseList/index': ({ fields }) => ({
    data: pageOf(companies.filter(isInMall), fields.page).map(({ company_name }) => ({ company_name })),
  }),
  'sappUrl/tavoapp/EnterpriseProjectRelease/projectAllList': projects['EnterpriseProjectRelease/projectAllList'],
}

/**
 * The text becomes part of an XML file, where a bare < or & would make the document unreadable,
 * hence the escaping.
 */
const paragraph = (text: string) => `<w:p><w:r><w:t>${escapeHtml(text)}</w:t></w:r></w:p>`

/** Lines of text as a document for word processors, with no more in it than they need. */
async function docx(lines: string[]) {
  const head = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>'
  const format = 'http://schemas.openxmlformats.org'
  // The three parts depend on each other: the first gives the content type of word/document.xml,
  // the second points to it as the main document, and the third holds the text. Moving the
  // document means changing its path in all of them.
  const files = {
    '[Content_Types].xml': `<Types xmlns="${format}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/word/document.xml" ContentType="application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml"/></Types>`,
    '_rels/.rels': `<Relationships xmlns="${format}/package/2006/relationships"><Relationship Id="r1" Type="${format}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/></Relationships>`,
    'word/document.xml': `<w:document xmlns:w="${format}/wordprocessingml/2006/main"><w:body>${lines.map(paragraph).join('')}</w:body></w:document>`,
  }
  const packed = await zip(
    Object.entries(files).map(([name, content]) => ({ name, content: new Blob([head + content]) })),
  )
  return Buffer.from(await packed.arrayBuffer())
}

const STEPS = ['企业入会', '提交转让申请', '商城审核', '发布转让信息', '意向登记', '签订协议', '结算与过户']
/**
 * Drawn once, when the module loads. Boxes are 64 high and 110 apart: the second starts at 150,
 * and its arrow runs from 114 to 140 in the gap below the first box, which ends at 104. The first
 * step has no arrow. Seven steps make a height of 850.
 */
const process = svg(
  640,
  80 + STEPS.length * 110,
  `<rect width="640" height="100%" fill="#f4f6f8"/>${STEPS.map((step, i) => {
    const y = 40 + i * 110
    const arrow = i ? `<path d="M320 ${y - 36}v26m-8-9 8 9 8-9" fill="none" stroke="#84909b" stroke-width="3"/>` : ''
    return `${arrow}<rect x="150" y="${y}" width="340" height="64" rx="14" fill="#0f766e"/>${words(step, 320, y + 34, 26)}`
  }).join('')}`,
)

export const routes: Subsystem['routes'] = {
  'sappUrl2/static/upload/tavo/qwscjygz.docx': async (request, response) => {
    // The signature is bare text, so it is given the shape of a chapter and keeps its place
    // between the chapters and the references.
    const texts = [...chapters, { heading: '', text: signed }, references]
    // Text is split at its line breaks because a break inside a run of text would not show as a
    // new line in a word processor.
    const lines = texts.flatMap(({ heading, text }) => [heading, ...text.split('\n')])
    return send(request, response, 'qwscjygz.docx', await docx(['《栖梧商城交易规则》', ...lines]))
  },
  'img_url/static/upload/tavo/qwscywlc.jpg': (request, response) => send(request, response, 'drawn.svg', process),
}
