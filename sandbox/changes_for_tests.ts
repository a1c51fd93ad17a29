/** Tells the tests of the app which calls change something, because they may not import the local server. */
import type { TestProject } from 'vitest/node'
import type { Changes } from './server/calls'
import { subsystems } from './subsystems'

declare module 'vitest' {
  interface ProvidedContext {
    changes: Changes
  }
}

export default ({ provide }: TestProject) => provide('changes', subsystems.changes)
