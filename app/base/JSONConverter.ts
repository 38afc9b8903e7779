import { Base64 } from './Base64'
import { DateTime, recordText } from './dates'

type Fields = Record<string, unknown>

/** A record as it came: its text, or what stood there in a text that was read already. */
export type Json = string | object | null

/** Puts another value in a member's place; undefined drops the member. */
export type Receiver = (name: string, value: unknown) => unknown

/** Records cross to the phone and back as JSON text. Absent and null members stay apart on the way. */
export class JSONConverter {
  static toJSON(value: unknown): string {
    return JSON.stringify(value, function (this: Fields, name, plain: unknown) {
      // Dates have a `toJSON` of their own that runs first and writes another form, so look at the member itself.
      const member = this[name]
      if (DateTime.isDateTime(member)) return recordText(member)
      return JSONConverter.getTypeName(member) === 'ArrayBuffer' ? Base64.fromArrayBuffer(member as ArrayBuffer) : plain
    })
  }

  static toObject<Target extends object>(
    target: Target,
    json: Json,
    receiver?: Receiver,
    binaryValueKeys: readonly string[] = [],
    innerObjects: Readonly<Record<string, object>> = {},
  ): Target | null {
    const plain = parsed(json)
    if (plain === null) return null
    if (!receiver && !binaryValueKeys.length && !Object.keys(innerObjects).length) return copyMembers(target, plain)
    const receive: Receiver = (name, value) => {
      if (Object.hasOwn(innerObjects, name)) return value === null ? null : copyMembers(innerObjects[name], value)
      if (binaryValueKeys.includes(name)) return value === null ? null : Base64.toArrayBuffer(value as string)
      return receiver ? receiver(name, value) : value
    }
    return copyMembers(target, receiveMembers(plain, receive))
  }

  static toListObject<Item>(json: Json, converter: (json: Json) => Item | null): Item[] {
    const list = parsed(json)
    if (list === null) return []
    if (!Array.isArray(list)) throw new TypeError('Expected a list')
    return list.map((item) => converter(item as Json)).filter((item) => item !== null)
  }

  /** By name and not by class: a buffer may come from another frame. */
  static getTypeName(value: unknown): string {
    return Object.prototype.toString.call(value).slice('[object '.length, -1)
  }
}

const parsed = (json: Json): unknown => (typeof json === 'string' ? JSON.parse(json) : (json ?? null))

/** Innermost first: an outer member sees what its inner ones have become. */
function receiveMembers(value: unknown, receive: Receiver): unknown {
  if (typeof value !== 'object' || value === null) return value
  const holder = value as Fields
  for (const name of Object.keys(holder)) {
    const received = receive(name, receiveMembers(holder[name], receive))
    if (received === undefined) delete holder[name]
    else setMember(holder, name, received)
  }
  return holder
}

function copyMembers<Target extends object>(target: Target, source: unknown): Target {
  for (const [name, value] of Object.entries(source as Fields)) setMember(target as Fields, name, value)
  return target
}

/** A member called "__proto__" in a text from outside must not become the record's type. */
function setMember(target: Fields, name: string, value: unknown): void {
  if (name === '__proto__') {
    Object.defineProperty(target, name, { value, enumerable: true, configurable: true, writable: true })
  } else target[name] = value
}
