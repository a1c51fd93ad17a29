/** The papers that several journeys hand in for a company. */
import type { Page } from '@playwright/test'
import { addPicture, front, read, see, tap } from '../phone'

export const type = (phone: Page, field: string, text: string) => front(phone).getByPlaceholder(field).fill(text)

export async function attach(phone: Page, ...tiles: string[]) {
  for (const tile of tiles) await addPicture(phone, tile)
}
/** From a sheet that offers the camera, too. */
export async function attachFromSheet(phone: Page, tile: string) {
  await tap(phone, tile)
  await addPicture(phone, phone.getByRole('button', { name: '从相册选择' }))
}

/** On the page of its certification. */
export async function certify(phone: Page) {
  await front(phone).getByPlaceholder('请选择地区').tap()
  await phone.getByRole('button', { name: '确认' }).tap()
  await attach(phone, '上传执照')
  for (const who of ['法人', '联系人']) await attach(phone, `上传${who}身份证正面`, `上传${who}身份证反面`)
  await tap(phone, '提交')
  await see(phone, '认证(审核中)')
}

/** The first four steps into the mall, until the first review. */
export async function applyForMall(phone: Page) {
  await tap(phone, '成为商城会员')
  await tap(phone, '下一步')
  await type(phone, '请输入企业联系人姓名', '王芳')
  await type(phone, '请输入企业联系人电话', '13800000001')
  await type(phone, '请输入50~100个字', '专注健康食品。'.repeat(8))
  await type(phone, '请输入100~150个字', '产品取材天然，工艺可靠。'.repeat(10))
  await attachFromSheet(phone, '上传营业执照')
  await tap(phone, '下一步')
  await attach(phone, '上传公司章程', '栖梧服务股东会决议', '财务报表', '负债明细表')
  await tap(phone, '下一步')
  await attach(phone, '融资居间服务框架协议', '信用管理居间服务协议', '三师居间服务协议')
  await tap(phone, '确定支付')
  await phone.getByRole('radio', { name: '金钻版' }).tap()
  await phone.getByRole('button', { name: '确认', exact: true }).tap()
  await see(phone, '30,000.00')
  await attachFromSheet(phone, '上传收款证明')
  await tap(phone, '提交')
  await see(phone, '(初审)待审核')
}

/** What the last review wants, on the page of the reports. */
export async function handInShares(phone: Page) {
  await see(phone, '企业总资产')
  await attach(phone, '股权捐赠协议', '债转股服务合同', '股权变更证明')
  await tap(phone, '资料确认上传')
  await read(phone)
  await see(phone, '(终审)待审核')
}
