/*
 * Checks which origins learn the session, which addresses move to the pages' host, and that two
 * settings files agree. Every case fills the one shared `settings`, where an address left out
 * keeps its earlier value.
 */
import { expect, test } from 'vitest'
import own from '../../../docs/settings.json'
import sample from '../../../public/settings.json'
import { drawnFrom, fillSettings, pageOrigins, settings } from './settings'

const api = 'https://api.test'

test.each([
  [
    'pages with a host of their own',
    { phone: { pages: 'https://pages.test' }, img_url: `${api}/files/` },
    ['https://pages.test'],
  ],
  ['pages where the calls go', { img_url: 'https://files.test/' }, [api]],
  ['pages where members put files as well', { img_url: `${api}/files/` }, []],
])('who may learn the session: %s', (_what, more, trusted) => {
  // The empty addresses overwrite what earlier cases left; `more` comes last so that its values
  // win.
  fillSettings({ sappUrl: api, mcshop_url: '', cfshop_url: '', img_urls: '', trub_url: '', phone: {}, ...more }, api)
  expect([...pageOrigins()]).toEqual(trusted)
})

// The whole origin has to match: what stands before "@" is no host, and port 8443 makes another
// origin.
test.each([
  [`${api}/page?a=%2F1#b`, 'https://pages.test/page?a=%2F1#b'],
  [`${api}//else.test/login`, 'https://pages.test//else.test/login'],
  ['https://pages.test@api.test/files/7.svg', 'https://pages.test/files/7.svg'],
  ['https://api.test./files/7.svg', 'https://pages.test/files/7.svg'],
  ['https://api.test:8443/page', 'https://api.test:8443/page'],
  ['https://else.test/page', 'https://else.test/page'],
])('the page %s is drawn from %s', (address, drawn) => {
  fillSettings({ sappUrl: api, phone: { pages: 'https://pages.test/' } }, api)
  expect(drawnFrom(address)).toBe(drawn)
})

test('the settings for nginx are those of the sample, with what the API answers below api/', () => {
  // Gives a copy, because the next call fills the same object again.
  const filled = (raw: object, address: string) => {
    fillSettings(raw, address)
    return { ...settings, phone: {} }
  }
  // Both files write this one alike, so it gets its `api/` below.
  const { pop_title_url, ...rest } = own
  expect(pop_title_url).toBe(sample.pop_title_url)
  expect(filled({ ...rest, pop_title_url: `api/${pop_title_url}` }, 'https://app.test/')).toEqual(
    filled(sample, 'https://app.test/api/'),
  )
})
