/*
 * Checks the joined subsystems: calls and pages from the folders turn up, `join` throws and names
 * both files when two have the same call, and whatever is listed under `changes` has a call behind
 * it.
 */
import { expect, test } from 'vitest'
import { join } from './server/subsystem'
import { subsystems } from './subsystems'

test('every folder is found, and no two answer the same', () => {
  // The array makes the whole name one key.
  expect(subsystems.calls).toHaveProperty(['sappUrl/tavoapp/NewLogin/doLogin'])
  expect(subsystems.pages).toHaveProperty(['sappUrl3/tavoapp/PageAssets/index'])

  const calls = { 'sappUrl/demo/News/index': () => {} }
  expect(() => join({ './tabs/a.ts': { calls }, './chat/b.ts': { calls } })).toThrow(
    './tabs/a.ts and ./chat/b.ts both have sappUrl/demo/News/index',
  )
})

test('what is listed as changing something is a call that somebody answers', () => {
  expect(Object.keys(subsystems.changes).filter((name) => !subsystems.calls[name])).toEqual([])
})
