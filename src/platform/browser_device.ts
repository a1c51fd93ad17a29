/*
 * Turns the in-memory device into one whose calls go through callByFetch instead of the 404 answer
 * it is created with; settings or defaults fill the rest.
 */
import { callByFetch } from './fetching'
import type { Device, PhoneSettings } from './host'
import { memoryDevice } from './memory'

/** The device that a browser window plays. */
export function browserDevice(settings: PhoneSettings): Device {
  const device = memoryDevice(async () => ({ status: 404, body: '' }))
  device.network = settings.network ?? 'wifi'
  return Object.defineProperties(device, { system: { value: settings.system ?? 'android' }, version: { value: settings.version ?? '1.0.0' }, call: { value: callByFetch } })
}
