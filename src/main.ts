/** The first code that runs: it asks for the disk and the settings while the rest of the app still comes. */
import './platform/browser/older_browsers'
import { haveThePhone } from './platform/browser/one_window'
import { drawOpening, drawStill } from './platform/browser/still_screen'
import { ServiceFailure } from './platform/host'
import { ownDisk } from './platform/storage/own_disk'

/** How long settings and code may take, in ms. */
const PATIENCE = 15_000
/** For the rest of the page and its looks a browser would wait for good. */
const LOOKS_PATIENCE = 20_000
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

/** A gateway may answer in their place, also in JSON. */
async function readSettings() {
  const answer = await fetch('./settings.json', { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) })
  const settings = await answer.json()
  if (!answer.ok || typeof settings?.sappUrl !== 'string') throw new Error('There are no settings.')
  return settings
}

/** It may still come, on a slow network. */
async function waitForCode() {
  const late = setTimeout(() => opening.tell('网络很慢，还在打开…', startAnew), PATIENCE)
  return import('./start').finally(() => clearTimeout(late))
}

/**
 * By way of a page that first fetches anew what the browser may have kept in place of our code. The time keeps it from
 * finding a portal's page there, which it may have kept as well.
 */
function startAnew() {
  stop() // what has stalled would hold all of the browser's connections
  location.replace(`./again.html${location.search || '?'}&${Date.now()}`)
}

/** Puts them on. Some that failed are asked for later: the member can use the app meanwhile. */
async function waitForLooks() {
  const late = setTimeout(startAnew, LOOKS_PATIENCE)
  if (document.readyState === 'loading') await new Promise((go) => addEventListener('DOMContentLoaded', go))
  const looks = document.querySelector<HTMLLinkElement>('[rel=stylesheet][media=print]')
  if (looks && !looks.sheet)
    await new Promise((go) => {
      for (const event of ['load', 'error']) looks.addEventListener(event, go)
      addEventListener('load', go) // it had failed before
    })
  clearTimeout(late)
  if (looks) looks.media = 'all' // while the app is written they come with its code
}

async function start() {
  const all = [waitForDisk(), readSettings(), waitForCode(), waitForLooks()] as const
  const [disk, settings, { startPhone }] = await Promise.all(all)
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
  startAnew()
})
