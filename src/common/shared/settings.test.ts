import { expect, test } from 'vitest'
import { fillSettings, pageOrigins } from './settings'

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
