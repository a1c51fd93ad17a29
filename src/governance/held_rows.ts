import { usePress } from '../chat/press'

/**
 * Listeners for a list whose rows can be held down: `const held = useHeldRows(() => members.value, remove)`, then
 * `<Card rows v-bind="held">` around its `DataRow`s.
 */
export const useHeldRows = <R>(rows: () => readonly R[], act: (row: R) => unknown) =>
  usePress((target) => {
    const row = target.closest('[role=listitem]')
    const place = [...(row?.parentElement?.querySelectorAll(':scope > [role=listitem]') ?? [])].indexOf(row as Element)
    const held = rows()[place]
    if (held) void act(held)
  })
