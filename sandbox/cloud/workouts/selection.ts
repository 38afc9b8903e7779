/*
 * Turns a search into an SQL condition and the values bound to it. One table holds, for each
 * member, the check and the condition, so a new member needs an entry there and nowhere else in
 * select. readSearch builds such a search from a query string, and readChoice hands its own to
 * select.
 */
import { isNumber, isText, readDay, readNumber } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest } from '@sandbox/cloud/resource'

/**
 * An empty list passes, since every() holds for no items.
 */
const isListOf = (isItem: (item: unknown) => boolean) => (value: unknown) => Array.isArray(value) && value.every(isItem)
export const isIds = isListOf((id) => /^[0-9a-f]{16}$/.test(String(id)))

/** What each member of a search must be like, and how it selects. */
const conditions = {
  ids: [isIds, 'id IN (SELECT value FROM json_each(@ids))'],
  exclude_ids: [isIds, 'id NOT IN (SELECT value FROM json_each(@exclude_ids))'],
  event: [isNumber, 'event = @event'],
  // Days and times mean the clock that the user saw.
  from: [isText, "start_datetime >= rtrim(@from, 'Z')"],
  to: [isText, "start_datetime <= rtrim(@to, 'Z') || '~'"],
  search_word: [isText, 'instr(lower(name), lower(@search_word))'],
  distance_from: [isNumber, 'distance >= @distance_from'],
  distance_to: [isNumber, 'distance <= @distance_to'],
  time_from: [isNumber, 'measure_time >= @time_from'],
  time_to: [isNumber, 'measure_time <= @time_to'],
  race_type: [isListOf(isNumber), 'type IN (SELECT value FROM json_each(@race_type))'],
} as const satisfies Record<string, readonly [(value: unknown) => boolean, string]>

export type Search = { readonly [Name in keyof typeof conditions]?: unknown }

export interface Selection {
  /** For "… WHERE user = @user AND ${sql}". */
  readonly sql: string
  /**
   * The caller must add user before binding.
   */
  readonly values: Readonly<Record<string, unknown>>
}

/** Without any condition it selects everything. */
export function select(search: Search): Selection {
  // Walks the table, not the search, so members it doesn't know are dropped before they reach the
  // SQL.
  const names = (Object.keys(conditions) as (keyof Search)[]).filter((name) => search[name] !== undefined)
  if (!names.every((name) => conditions[name][0](search[name]))) throw new Refusal(400, 'validation_error')
  // SQLite can't bind an array, so a list travels as one JSON text that json_each takes apart
  // again.
  const values = names.map((name) => [name, Array.isArray(search[name]) ? JSON.stringify(search[name]) : search[name]])
  return {
    sql: ['1', ...names.map((name) => conditions[name][1])].join(' AND '),
    values: Object.fromEntries(values) as Selection['values'],
  }
}

const mostIds = 20

/** The search of a list. Who names the workouts gets them whatever else is asked. */
export function readSearch(request: CloudRequest): Search {
  // getAll() gives an empty list for an absent name, and that would select nothing; undefined
  // leaves the condition out.
  const all = (name: string) => (request.query.has(name) ? request.query.getAll(name) : undefined)
  const ids = all('ids')
  if (ids && ids.length > mostIds) throw new Refusal(400, 'validation_error')
  if (ids) return { ids }
  const number = (name: string) => readNumber(request, name) ?? undefined
  // Null has to become undefined here, because select leaves out only undefined. A day serves as a
  // bound for times: 2023-01-03 as the end takes in 23:50 of that day.
  return {
    from: readDay(request, 'from') ?? undefined,
    to: readDay(request, 'to') ?? undefined,
    search_word: request.query.get('search_word') ?? undefined,
    distance_from: number('distance_from'),
    distance_to: number('distance_to'),
    time_from: number('time_from'),
    time_to: number('time_to'),
    race_type: all('race_type')?.map(Number),
  }
}
