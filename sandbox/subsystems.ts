/** Everything that the subsystems answer. A new file is entered here. */
import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { account } from './account'
import type { Calls } from './calls'
import { cashOrders } from './cash_orders'
import { services } from './services'
import { tabs } from './tabs'
import { wallet } from './wallet'

export const calls: Calls = {
  ...services,
  ...account,
  ...tabs,
  ...wallet,
  ...cashOrders,
}

/** By the setting that names the address. One without an entry accepts its socket and stays silent. */
export const sockets: Partial<Record<'new_ws' | 'ws0' | 'ws1', (socket: WebSocket, request: IncomingMessage) => void>> =
  {}
