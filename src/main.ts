/** The first code that runs: it asks for the disk and the settings while the rest of the app still comes. */
import './platform/browser/older_browsers'
import { haveThePhone } from './platform/browser/one_window'
import { drawOpening, drawStill } from './platform/browser/still_screen'
import { ServiceFailure } from './platform/host'
import { ownDisk } from './platform/storage/own_disk'

/** How long the settings may take, in ms. */
const PATIENCE = 15_000
/** After so many ms without the disk it won't come: something in the browser still holds it. */
const DISK_PATIENCE = 8000

const opening = drawOpening()

async function waitForDisk() {
  const turn = haveThePhone(async () => window.pageHost.store.saved())
  const late = turn.then(() => setTimeout(() => opening.tell('请关闭此页面，再重新打开'), DISK_PATIENCE))
  const disk = await ownDisk(turn)
  clearTimeout(await late)
  return disk
}

async function start() {
  const [disk, settings, { startPhone }] = await Promise.all([
    waitForDisk(),
    fetch('./settings.json', { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) }).then((answer) =>
      answer.json(),
    ),
    import('./start'),
  ])
  if (document.readyState === 'loading') await new Promise((go) => addEventListener('DOMContentLoaded', go))
  await startPhone(disk, settings, opening.end)
}

start().catch(async (error) => {
  console.error('The app could not start.', error)
  opening.end()
  const words =
    error instanceof ServiceFailure
      ? { title: error.message, note: '保存在本机的资料暂时读不出来。请清理一些存储空间后重试。' }
      : { title: '暂时无法启动', note: '没有连接到服务器，请检查网络后重试。' }
  await drawStill({ ...words, button: '重试', busy: '正在重试…' })
  location.reload()
})
