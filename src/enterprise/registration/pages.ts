/*
 * Maps the paths of the registration screens to imports that run when called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/register/index': () => import('./brokers').then((all) => all.brokers),
  'html/vbqw/register/info': () => import('./Registration.vue'),
  'html/vbqw/register/uploading': () => import('./StockholderProof.vue'),
}
