/*
 * Shows what a company has to prepare, offers the agreements for download, and leads on to the
 * step that the server names. The step is asked for as soon as the page is set up; its reply stays
 * in `reached`, where the link at the top reads it. Other pages send `reload` when the step may
 * have changed.
 */
import { ref } from 'vue'
import { askCompany } from '../../common/company'
import { once, orTell } from '../../common/flow'
import { pictureUrl } from '../../common/pictures/picture_address'
import type { Reply } from '../../common/server/reply'
import { throughRenewal } from '../../common/server/unsent'
import { toned } from '../../platform/tone'
import { downloadAndOpen } from '../../ui/media/download'
import { fixed } from '../../ui/menus/fixed_page'
import { pageOf, stepBy } from './steps'

const NEEDS = [
  '1.需填写企业联系人基本的信息。',
  '2.需上传营业执照、公司章程、栖梧服务股东会决议。',
  '3.需上传的文件财务报表、负债明细表。',
  '4.需要缴纳铂金版信用保证金1万元和金钻版信用保证金3万元。',
  '5.需下载并签署上传的文件。',
]

/** To be signed. */
const TEMPLATES: [code: string, name: string, edition?: string][] = [
  ['JRJJ', '金融居间服务框架协议'],
  ['XYGLB', '信用管理居间服务协议', '铂金版'],
  ['XYGLJ', '信用管理居间服务协议', '金钻版'],
  ['SSJJ', '三师居间服务协议'],
  ['GQJZ', '股权捐赠协议'],
  ['GQZS', '债转股服务合同'],
  ['QYLY', '企业路演专项金使用规定'],
  ['LMRZ', '联盟融资居间服务协议'],
]

/** What a company needs for its membership, and the way to the step that it has reached. */
export const materials = fixed((page) => {
  const { on, openPage, reload, toast } = page
  on('reload', reload)

  /** Its `data` is the number of the step. */
  const reached = ref<Reply>()
  const [ask] = once(async () => {
    // A refusal is kept as well, because `next` tells its message.
    reached.value = (await askCompany(page, 'NewServiceApply/limitView')) ?? undefined
  })
  void ask()
  // A second lost answer ends here and leaves the page as it is.
  async function next() {
    if (!reached.value) await ask() // the connection was lost
    if (!reached.value) return
    // With `data` '3' this is the agreements; 9 has no step, so the message is told instead.
    const step = stepBy(reached.value.data)
    if (step) openPage(pageOf(step))
    else toast(reached.value.msg)
  }

  // `name` becomes the file's name. The edition is part of it, as two agreements share the same
  // title.
  const [download] = once(async (code: string, name: string) => {
    // A function and not a running call, so that `throughRenewal` decides when it is made.
    const load = () => askCompany(page, `NewServiceApply/export/type/${code}`, {}, { wait: true })
    const reply = await orTell(throughRenewal(load), toast)
    if (reply) await downloadAndOpen(page, pictureUrl(reply.url), name)
  })

  return {
    title: '资料准备',
    link: { text: '下一步', tap: next },
    blocks: [
      { heading: '会员申请需准备资料', text: NEEDS.join('\n') },
      {
        rows: TEMPLATES.map(([code, name, edition], place) => ({
          title: `(${place + 1})《${name}》`,
          badge: edition && toned(edition, 'gold'),
          buttons: [{ text: '下载', tap: () => download(code, edition ? `${name}<${edition}>` : name) }],
        })),
      },
    ],
  }
})
