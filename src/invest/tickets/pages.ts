/*
 * Ties the paths of the ticket pages to their components, each of which is loaded only when its
 * function is called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/ticket/index': () => import('./TicketsHome.vue'),
  'html/common/ticket/all_ticket': () => import('./AllTickets.vue'),
  'html/common/ticket/detail': () => import('./TicketDetail.vue'),
  'html/common/ticket/app_ticket': () => import('./OfferedTickets.vue'),
  'html/common/ticket/app_ticket_detail': () => import('./ExchangePage.vue'),
}
