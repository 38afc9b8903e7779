import { readFileSync } from 'node:fs'

export const languages = ['en', 'fr-CA', 'ja', 'zh-TW'] as const

/** A language's table, from key to text. */
export const readTexts = (language: string): Readonly<Record<string, string>> =>
  JSON.parse(readFileSync(`resource/i18n/${language}/locale.json`, 'utf8')) as Record<string, string>
