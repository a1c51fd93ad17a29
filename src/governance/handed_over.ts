import type { Page } from '../common/page'

/** What the opener handed over: directly, or inside one parameter `extras`, as the directors' powers do. */
export function handedOver<T extends object>({ extras }: Page): Partial<T> {
  const { extras: nested, ...direct } = extras<T & { extras?: T }>()
  return { ...direct, ...nested } as Partial<T>
}
