/*
 * Merges one key with its texts from the command line, or many from a JSON file, into the locale
 * tables. Every text is checked first, then all tables are changed in memory. Writing comes last,
 * so a conflict in the fourth table still leaves the first three files untouched.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { stop } from './prepare.mjs'

const languages = ['en', 'fr-CA', 'ja', 'zh-TW']
const usage = `Adds texts to the tables of all four languages, in their order.

  node tools/addText.mjs KEY "English" "français" "日本語" "繁體中文"
  node tools/addText.mjs texts.json    { "KEY": ["English", "français", "日本語", "繁體中文"], … }

A text that is there already and says something else stays, unless --replace is given.`

const given = process.argv.slice(2).filter((word) => word !== '--replace')
/**
 * True when the filter above took a word out; the 2 stands for node and the script.
 */
const replaces = given.length < process.argv.length - 2
const [first, ...words] = given
if (!first || first.startsWith('-')) stop(usage)
const texts = Object.entries(words.length ? { [first]: words } : JSON.parse(readFileSync(first, 'utf8')))

/**
 * Sorted, because languages may need another word order. Texts without places all give "undefined"
 * and so match.
 */
const places = (text) => String(text.match(/\{\{.*?\}\}/g)?.toSorted())
for (const [key, all] of texts) {
  const fits = Array.isArray(all) && all.length === languages.length && all.every((text) => typeof text === 'string')
  if (!fits) stop(`${key} needs a text in each of ${languages.join(', ')}.\n\n${usage}`)
  if (all.some((text) => places(text) !== places(all[0]))) stop(`${key} has other {{places}} in one language.`)
}

const tables = languages.map((language, index) => {
  const file = `resource/i18n/${language}/locale.json`
  const table = JSON.parse(readFileSync(file, 'utf8'))
  for (const [key, all] of texts) {
    // Adding the same text again is no conflict.
    const stands = Object.hasOwn(table, key) && table[key] !== all[index]
    if (stands && !replaces) stop(`${key} says "${table[key]}" in ${file}. Nothing was written; --replace changes it.`)
    table[key] = all[index]
  }
  return [file, Object.fromEntries(Object.entries(table).toSorted(([one], [other]) => (one < other ? -1 : 1)))]
})
for (const [file, table] of tables) writeFileSync(file, `${JSON.stringify(table, null, 2)}\n`)
