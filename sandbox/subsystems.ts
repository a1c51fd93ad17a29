/**
 * Everything that the subsystems answer: whatever file in a folder exports `calls`, `pages`, `sockets` or `routes` is
 * found.
 */
import { join, type Subsystem } from './server/subsystem'

export const subsystems = join(
  import.meta.glob<Partial<Subsystem>>(['./*/**/*.ts', '!./**/*.test.ts'], { eager: true }),
)
