import 'vitest'

declare module 'vitest' {
  interface ProvidedContext {
    /** The calls that change something, each with its fields, as `sandbox/changes_for_tests.ts` hands them over. */
    changes: Record<string, string>
  }
}
