/*
 * Holds the texts against the code and against each other. The beginnings of the English keys make
 * up a pattern that finds quoted keys in the sources, and each find must match an English key. The
 * folders are relative, so the working directory has to contain them.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { ApplicationSettingOptions } from '@/domain/usecase/settings/ApplicationSettingOptions'
import { languages, readTexts } from '../../e2e/screens/readTexts'

const english = readTexts('en')
const keys = Object.keys(english)
/** "STR_" of "STR_MENU-000", "workout.delete." of "workout.delete.count": records have members called `workout` too. */
const beginnings = new Set(keys.flatMap((key) => key.match(/^[A-Z]+_|.*\./) ?? []))
/**
 * The closing quote must be the same as the opening one.
 */
const quotedKey = new RegExp(`(['"\`])((?:${[...beginnings].join('|').replaceAll('.', '\\.')})[^'"\`\\s]+)\\1`, 'g')

/** Whatever is put into a key while the app runs may be anything here. Keys that count on are called by what they share. */
function isKey(named: string): boolean {
  // "STR_MENU-" needs something after it, as in "STR_MENU-000"; a full name may also stand for
  // numbered keys such as "_001".
  const ending = /[-_]$/.test(named) ? '.+' : '(_\\d{3})?'
  const pattern = new RegExp(`^${named.replace(/\$\{.*?\}/g, '.+')}${ending}$`)
  return keys.some((key) => pattern.test(key))
}

test('every text that the code names is there', () => {
  const files = ['app', 'bgsync'].flatMap((folder) =>
    readdirSync(folder, { encoding: 'utf8', recursive: true }).map((file) => `${folder}/${file}`),
  )
  const sources = files.filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))
  const named = sources.flatMap((file) => [...readFileSync(file, 'utf8').matchAll(quotedKey)].map(([, , key]) => key))
  const offered = Object.values(ApplicationSettingOptions).flatMap((options) => options.map(({ label }) => label))
  // If the pattern found next to nothing, the empty list below would prove nothing.
  expect(named.length).toBeGreaterThan(keys.length / 2)
  expect([...named, ...offered].filter((key) => !isKey(key))).toEqual([])
})

test.each(languages.slice(1))('the texts of "%s" have the keys and places of the English ones', (language) => {
  // Places are sorted, since a translation may order them differently; a missing or doubled one
  // still shows.
  const placesOf = (texts: Readonly<Record<string, string>>) =>
    Object.entries(texts).map(([key, text]) => [key, ...(text.match(/\{\{.*?\}\}/g) ?? []).sort()].join(' '))
  expect(placesOf(readTexts(language))).toEqual(placesOf(english))
})
