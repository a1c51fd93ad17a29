/** The first code that runs: it asks for the disk and the settings while the rest of the app still comes. */
import { haveThePhone } from './platform/browser/one_window'
import { drawStill } from './platform/browser/still_screen'
import { noDisk, openDisk } from './platform/storage/disk'

async function start() {
  const [disk, settings, { startPhone }] = await Promise.all([
    openDisk(haveThePhone(async () => window.pageHost.store.saved())).catch(() => noDisk),
    fetch('./settings.json', { cache: 'no-store' }).then((answer) => answer.json()),
    import('./start'),
  ])
  await startPhone(disk, settings)
}

start().catch(async (error) => {
  console.error('The app could not start.', error)
  await drawStill({
    title: '暂时无法启动',
    note: '没有连接到服务器，请检查网络后重试。',
    button: '重试',
    busy: '正在重试…',
  })
  location.reload()
})
