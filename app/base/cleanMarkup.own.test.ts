// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { cleanMarkup } from './cleanMarkup'

// A tag that isn't allowed leaves its text behind, as the link does with "here", but script and
// style go with their content.
test.each([
  ['<b>Run</b><br>today', '<b>Run</b><br>today'],
  ['<img src="x" onerror="alert(1)">', '<img src="x">'],
  ['<a href="https://elsewhere.example/">here</a>', 'here'],
  ['<map><area href="https://elsewhere.example/"></map><b style="position: fixed">all</b>', '<b>all</b>'],
  ['a<script>alert(1)</script><style>*{}</style><iframe src="x"></iframe>', 'a'],
])('%s', (markup, clean) => {
  expect(cleanMarkup(markup)).toBe(clean)
})
