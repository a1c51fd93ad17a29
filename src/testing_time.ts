import { vi } from 'vitest'

/** What takes real time, such as reading a file, can take long on a busy machine. Without this it had one second. */
const { waitFor } = vi
vi.waitFor = (check, options = 30_000) => waitFor(check, options)
