/** Friends, requests and groups: passes on what pages ask for, and does what follows from the answers. */
import type { ToHub } from '../../events'
import type { Hub } from '../core/hub'
import { friendActs } from './friends'
import { groupActs } from './groups'
import { memberActs } from './members'
import { OPERATIONS } from './operations'
import { requestActs } from './requests'

export function socialActs(hub: Hub) {
  for (const [event, { act, fields, asker, title }] of Object.entries(OPERATIONS)) {
    hub.hear(event as keyof ToHub, (given) =>
      hub.send({ act, ...(fields as ((given: unknown) => object) | undefined)?.(given) }, { asker, title }),
    )
  }
  friendActs(hub)
  groupActs(hub)
  memberActs(hub)
  return requestActs(hub)
}
