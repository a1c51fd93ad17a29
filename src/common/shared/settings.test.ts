import { expect, test } from 'vitest'
import own from '../../../docs/settings.json'
import sample from '../../../public/settings.json'
import { fillSettings, pageOrigins, settings } from './settings'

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
  fillSettings({ sappUrl: api, mcshop_url: '', cfshop_url: '', img_urls: '', trub_url: '', phone: {}, ...more }, api)
  expect([...pageOrigins()]).toEqual(trusted)
})

test('the settings for nginx are those of the sample, with what the API answers below api/', () => {
  const filled = (raw: object, address: string) => {
    fillSettings(raw, address)
    return { ...settings, phone: {} }
  }
  const { pop_title_url, ...rest } = own
  expect(pop_title_url).toBe(sample.pop_title_url)
  expect(filled({ ...rest, pop_title_url: `api/${pop_title_url}` }, 'https://app.test/')).toEqual(
    filled(sample, 'https://app.test/api/'),
  )
})
