/*
 * Checks from both sides what formatted text from outside keeps: the table gives markup that must
 * lose something, the last test an article that must come through untouched. Forbidden tags go but
 * their text stays, except that a script goes with its content; a link that isn't http or https
 * keeps only its words.
 */
import { expect, test } from 'vitest'
import { clean } from './clean'

test.each([
  ['scripts', '<p>好<script>steal()</script></p>', '<p>好</p>'],
  ['actions of a picture', '<img src="https://a.test/x.png" onerror="steal()">', '<img src="https://a.test/x.png">'],
  ['links that run code', '<a href="javascript:steal()">看</a>', '<a>看</a>'],
  ['links into the app itself', '<a href="/index.html">看</a>', '<a>看</a>'],
  [
    'styles and ids, which could cover or imitate the page',
    '<div id="box0" class="van-popup" style="position:fixed">满</div>',
    '<div>满</div>',
  ],
  ['forms, which could ask for a password', '<form action="https://a.test"><input name="password">好</form>', '好'],
])('drops %s', (_what, dirty, cleaned) => {
  expect(clean(dirty)).toBe(cleaned)
})

// The tbody is written out because an HTML parser adds a missing one, and the result would then
// differ from the input.
test('keeps what an article is made of', () => {
  const article =
    '<h2>一</h2><p><strong>年末</strong><br><a href="https://a.test/">看</a></p><table><tbody><tr><td colspan="2">1</td></tr></tbody></table>'
  expect(clean(article)).toBe(article)
})
