import { dataClassUniqueKeyConvert, type DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import type { SettingsModel } from '@/domain/entity/deviceSetting/SettingsModel'

// A list of the watch in its own order: one number at each place, and the end mark behind the last one.

const END = 255

/** Without an end mark nothing is shown. */
export function readOrder(model: SettingsModel, places: readonly DataKeyStructureInterface[]): number[] {
  const values = places.map((place) => Number(model.getValue(place)))
  return values.slice(0, Math.max(values.indexOf(END), 0))
}

/** What stands behind the end mark stays there. */
export function writeOrder(
  model: SettingsModel,
  places: readonly DataKeyStructureInterface[],
  values: readonly number[],
): void {
  const written = [...values, END].slice(0, places.length)
  written.forEach((value, place) => model.setValue(places[place], value))
}

/** A row while the list is being sorted. */
export interface SortItem {
  readonly name: string
  readonly value: number
  /** Whether the watch shows it. */
  isDisplay: boolean
}

/** What the watch shows, then what else it could show. */
export const toSort = (
  shown: readonly number[],
  offered: readonly number[],
  nameOf: (value: number) => string,
): SortItem[] =>
  [...new Set([...shown, ...offered])].map((value) => ({
    name: nameOf(value),
    value,
    isDisplay: shown.includes(value),
  }))

export const shownOf = (items: readonly SortItem[]): number[] =>
  items.filter(({ isDisplay }) => isDisplay).map(({ value }) => value)

/** The places of a list, which the set-up for a watch gives. */
export class OrderPlaces {
  private places: readonly DataKeyStructureInterface[] = []

  setScreenLineKeyList(keys: readonly string[]): this {
    this.places = keys.map(dataClassUniqueKeyConvert)
    return this
  }

  getScreeenLineKeyList(): readonly DataKeyStructureInterface[] {
    return this.places
  }
}
