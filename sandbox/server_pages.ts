/** What stands on the pages that the server draws itself. */
import type { ServerPages } from './server_page'

export const serverPages: ServerPages = {}
