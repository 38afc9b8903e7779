/*
 * Checks the text helpers through a table of method name, arguments and result, and tests absent
 * texts and random identifiers apart.
 */
import { expect, test } from 'vitest'
import { StringUtil } from './StringUtil'

// A separator with nothing behind it stays, as in "user_". "UserID" first becomes "userID", then
// each capital gets its own underscore: "user_i_d".
test.each<[keyof typeof StringUtil, string[], unknown]>([
  ['toCamelCase', ['user_id'], 'userId'],
  ['toCamelCase', ['User-Name'], 'userName'],
  ['toCamelCase', ['user_'], 'user_'],
  ['toSnakeCase', ['userId'], 'user_id'],
  ['toSnakeCase', ['user_id'], 'user_id'],
  ['toSnakeCase', ['UserID'], 'user_i_d'],
  ['isBlank', [' \t\n'], true],
  ['isNotBlank', [' a '], true],
  ['startsWith', ['abc', 'ab'], true],
  ['startsWith', ['abc', ''], false],
  ['startsWith', ['ab', 'abc'], false],
  ['replaceCommaByPeriod', ['1,234,5'], '1.234,5'],
  ['toCapitalize', ['walk'], 'Walk'],
  ['removeEllipsis', ['Loading...'], 'Loading'],
  ['removeEllipsis', ['...'], ''],
])('%s of %j', (name, args, expected) => {
  expect((StringUtil[name] as (...args: string[]) => unknown)(...args)).toBe(expected)
})

test('an absent text stays absent', () => {
  expect(StringUtil.toCapitalize(null)).toBeNull()
  expect(StringUtil.removeEllipsis(undefined)).toBeUndefined()
  expect(StringUtil.isBlank(null)).toBe(true)
})

test('identifiers are of version 4 and differ', () => {
  const ids = Array.from({ length: 100 }, () => StringUtil.uuid())
  // The third group begins with the version, 4, and the fourth with 8, 9, a or b.
  for (const id of ids) expect(id).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  expect(new Set(ids).size).toBe(100)
})
