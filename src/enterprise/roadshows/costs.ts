/*
 * Lists roadshow fees on two pages that share their request, `costs`, and their drawing, `draw`.
 * Fees that the company pays itself are only shown. Advanced ones also have buttons: `download`
 * fetches the letter and opens it, and `confirm` sends back a picture of it under the fee's id.
 */
import { nowhere } from '../../common/change'
import { askCompany, changeCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { orDash } from '../../common/text/amounts'
import { dirs, fileInfo } from '../../common/text/file_names'
import { phone } from '../../platform/current'
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr } from '../../ui/lists/list'
import type { Row } from '../../ui/look/rows'
import { choosePictures, keepPicture } from '../../ui/media/pictures'
import { fetchFile } from '../save_file'

/** What a roadshow costs the company, and whether the organisation has it. */
interface Cost {
  id: number | string
  title?: string
  enterprise_cost: number | string
  /** 1 once it is paid. */
  contract_completion: number | string
  /** Path of the letter that confirms an advanced fee; there may be none. */
  contract_url?: string | null
}

/**
 * The number may come as text, so '1' counts as paid too.
 */
const isPaid = ({ contract_completion }: Cost) => Number(contract_completion) === 1
const draw = (cost: Cost): Row => ({
  icon: toned('bill-o', isPaid(cost) ? 'grey' : 'gold'),
  title: cost.title || '路演费用',
  lines: [
    isPaid(cost) ? toned('费用已缴纳', 'green') : toned('等待栖梧平台确认', 'gold'),
    `本次路演费用：${orDash(cost.enterprise_cost)}元`,
  ],
})

/** Fees that the company pays itself are 0, those that are advanced 1. */
const costs = (page: Page, type_id: 0 | 1) => ({
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => askCompany(page, 'EnterpriseCostConfirmation/index', { type_id }, { base: 'vbqwDomain' }),
  refused: page.showAlert,
  foot: { empty: refusalOr('暂无路演费用') },
})

export const ownCosts = listPage<Cost>((page) => ({ title: '自付费用确认', ...costs(page, 0), row: draw }))

/** The company downloads a letter, signs it and sends a picture of it. */
export const advancedCosts = listPage<Cost>((page) => ({
  title: '垫付费用确认',
  ...costs(page, 1),
  // A fee without a letter keeps its button 下载, but a tap on it does nothing.
  row: (cost) => ({
    ...draw(cost),
    buttons: [
      { text: '下载', tap: () => cost.contract_url && download(page, cost.contract_url) },
      { text: '上传', tap: () => confirm(page, cost) },
    ],
  }),
}))

/**
 * The letter counts as fetched only if the status is 200 and the stored file can be read and is
 * not empty. Otherwise the reason from `fetchFile` is told, or a general text if there is none.
 * The file opens after the alert has been answered, and a failure to open it is told as well.
 */
async function download(page: Page, path: string) {
  const { showAlert, toast } = page
  const { filename, refusal, status } = await fetchFile(page, `${settings.img_urls}/${path}`, dirs().doc)
  const content = status === 200 && (await phone.files.read(filename))
  if (!content) return toast(refusal ?? '下载失败，请重试')
  const name = fileInfo(filename).file
  await showAlert(`下载完成！${name}`)
  await phone.openFile(name, content).catch((error: Error) => showAlert(error.message))
}

async function confirm(page: Page, { id }: Cost) {
  const { showAlert, toast } = page
  // An error while choosing is told and becomes an empty list, so `photo` is undefined and the
  // function ends below without a request.
  const [photo] = await choosePictures(page, false, { sheet: '选择图片上传头像', gallery: '从相册中选择' }).catch(
    (error: Error) => {
      toast(`读取拍照文件错误：${error.message}`)
      return []
    },
  )
  // Without a photo nothing is kept, and without a kept picture nothing is sent.
  const picture = photo && (await keepPicture(page, photo, { folder: dirs().doc, failed: 'alert' }))
  if (!picture) return
  const reply = await changeCompany(
    page,
    'EnterpriseCostConfirmation/create',
    { id },
    {
      token: 'address',
      files: [['enterprise_confirmation', picture]],
      changed: nowhere, // it shows only what the organisation has decided
      // The message may already begin with these words, as in '上传失败：413'. They are taken off first
      // so that they don't appear twice.
      tell: (msg) => showAlert(`上传失败：${msg.replace('上传失败：', '')}`),
      done: () => showAlert('上传成功'),
    },
  )
  if (reply) toast(reply.msg)
}
