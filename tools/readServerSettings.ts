/*
 * Reads the server settings of a release from a JSON file, and ends the process with one line if
 * the file can't be read or lacks a value. The local settings are the pattern: whatever has a
 * place in them must be given.
 */
import { readFileSync } from 'node:fs'
import type { ServerSettingsValues } from '../app/base/ServerSettings.ts'
import { localServerSettings } from '../sandbox/cloud/serverSettings.ts'
import { stop } from './prepare.mjs'

/** Each value's place, such as "Store.iOS". */
const placesIn = (settings: object | null, path = ''): string[] =>
  Object.entries(settings ?? {}).flatMap(([name, value]: [string, unknown]) =>
    typeof value === 'object' ? placesIn(value, `${path}${name}.`) : [path + name],
  )

/**
 * `Map.` counts only at the beginning of a place, WANTS_PROOF_KEY anywhere in it.
 */
const isOptional = (place: string): boolean => /^Map\.|WANTS_PROOF_KEY/.test(place)

/** The servers of a release. Whoever has forgotten one reads its name and no stack trace. */
export function readServerSettings(file: string): ServerSettingsValues {
  const settings = read(file)
  const given = placesIn(settings)
  // A null counts as lacking, since `placesIn` yields no place for it.
  const lacks = placesIn(localServerSettings('')).filter((place) => !isOptional(place) && !given.includes(place))
  if (lacks.length) stop(`${file} lacks ${lacks.join(', ')}: see app/base/ServerSettings.ts.`)
  return settings
}

function read(file: string): ServerSettingsValues {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as ServerSettingsValues
  } catch (error) {
    return stop(`The file with the servers can't be read: ${(error as Error).message}`)
  }
}
