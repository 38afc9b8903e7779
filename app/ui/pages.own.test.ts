// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { findPage } from './pages'

test('each page is found by its file name alone', () => {
  // The slice takes off './' and '.vue': './a/b.vue' becomes 'a/b', the form findPage() returns.
  const pages = Object.keys(import.meta.glob(['./**/[a-z]*.vue', '!./launch/*'])).map((file) => file.slice(2, -4))
  expect(pages.map((page) => findPage(page.split('/').at(-1)!))).toEqual(pages)
})
