import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/ticket/index': () => unbuilt('电子券'),
  'html/common/ticket/all_ticket': () => unbuilt('电子券'),
  'html/common/ticket/detail': () => unbuilt('我的电子券'),
  'html/common/ticket/app_ticket': () => unbuilt('电子券'),
  'html/common/ticket/app_ticket_detail': () => unbuilt('电子券'),
}
