import { StringUtil } from './StringUtil'

export class ObjectUtil {
  static convertKeyToSnake(value: unknown): unknown {
    return convertKeys(value, StringUtil.toSnakeCase, false)
  }

  static convertKeysToCamel(value: unknown): unknown {
    return convertKeys(value, StringUtil.toCamelCase, true)
  }

  static isDefined<Value>(this: void, value: Value): value is NonNullable<Value> {
    return !ObjectUtil.isUndefined(value)
  }

  /** Null counts as undefined; 0, false, NaN and the empty text don't. */
  static isUndefined(this: void, value: unknown): value is null | undefined {
    return value === null || value === undefined
  }
}

/** Lists lose their absent elements and one level of nesting on the way. */
function convertKeys(value: unknown, convert: (key: string) => string, keepsFunctions: boolean): unknown {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) {
    return value.flatMap((element) => convertKeys(element, convert, keepsFunctions) ?? [])
  }
  const members: [string, unknown][] = []
  // Inherited members come along.
  for (const key in value) {
    const member = (value as Record<string, unknown>)[key]
    if (keepsFunctions || typeof member !== 'function') {
      members.push([convert(key), convertKeys(member, convert, keepsFunctions)])
    }
  }
  return Object.fromEntries(members)
}
