/** Tells the tests of the app which calls change something, because they may not import the local server. */
import type { TestProject } from 'vitest/node'
import { subsystems } from './subsystems'

export default ({ provide }: TestProject) => provide('changes', subsystems.changes)
