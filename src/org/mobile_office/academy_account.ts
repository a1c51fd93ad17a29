import { webPage } from '../../ui/web_page'

/** The academy's account with the payment service: its own page, whose address the server hands out. */
export const academyAccount = webPage(({ extras }) => ({
  title: '学苑汇付天下账户',
  address: extras<{ redirect_url?: string }>().redirect_url ?? '',
}))
