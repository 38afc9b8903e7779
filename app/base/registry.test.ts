/*
 * Checks how a `Registry` builds objects from the names in their static `inject` lists, and how it
 * fails. The module declaration adds four names to `Services`, so the small classes below go
 * through the type checks of real services. Each test makes registries of its own, so no instance
 * passes from one test to the next. The last function is checked by the compiler alone.
 */
import { expect, test } from 'vitest'
import { defineModule, Registry } from './registry'

declare module './registry' {
  interface Services {
    testClock: Clock
    testDiary: Diary
    testFirst: First
    testSecond: Second
  }
}

class Clock {
  private readonly hour = 7
  read = () => this.hour
}
class Diary {
  static readonly inject = ['testClock'] as const
  constructor(private readonly clock: Clock) {}
  write = () => `at ${this.clock.read()}`
}
/**
 * This class and the next need each other, so neither constructor can ever be reached through the
 * registry.
 */
class First {
  static readonly inject = ['testSecond'] as const
  constructor(readonly second: Second) {}
}
class Second {
  static readonly inject = ['testFirst'] as const
  constructor(readonly first: First) {}
}
/**
 * `day` has no injected name, so whoever calls `make` has to give it, after the services.
 */
class Page {
  static readonly inject = ['testDiary', 'testClock'] as const
  constructor(
    readonly diary: Diary,
    readonly clock: Clock,
    readonly day: string,
  ) {}
}

const clocks = defineModule('clocks', { services: { testClock: Clock } })
const diaries = defineModule('diaries', { needs: [clocks], services: { testDiary: Diary } })
const circle = defineModule('circle', { services: { testFirst: First, testSecond: Second } })

test('a service is made once with what it needs, a controller anew with what its caller gives', () => {
  const registry = new Registry(diaries)
  expect(registry.get('testDiary').write()).toBe('at 7')
  expect(registry.get('testDiary')).toBe(registry.get('testDiary'))
  const page = registry.make(Page, 'Monday')
  expect(page).toMatchObject({ diary: registry.get('testDiary'), day: 'Monday' })
  expect(registry.make(Page, 'Monday')).not.toBe(page)
})

test('a missing service and a circle name the path that led there', () => {
  const withoutClock = defineModule('without', { services: { testDiary: Diary } })
  // The path begins with "Page" because `construct` notes a controller's class name just as it
  // notes a service's.
  expect(() => new Registry(withoutClock).make(Page, '')).toThrow('"testClock": Page -> testDiary -> testClock')
  // The second "testFirst" is caught while the first is still under way; otherwise the calls would
  // never end.
  expect(() => new Registry(circle).get('testFirst')).toThrow('in a circle: testFirst -> testSecond -> testFirst')
})

test('one name stands for one class', () => {
  class OtherClock extends Clock {}
  // Even a subclass counts as another class, since `load` compares identity.
  const other = defineModule('other', { services: { testClock: OtherClock } })
  expect(() => new Registry(clocks, other)).toThrow(
    'other registers "testClock" as OtherClock, but it is Clock already',
  )
  expect(() => new Registry(clocks, defineModule('again', { services: { testClock: Clock } }))).not.toThrow()
})

/** Never runs: it fails to compile as soon as one of the mistakes compiles. */
export function mistakes(registry: Registry): void {
  // The unknown name yields a type that no `Clock` parameter accepts.
  class WrongName {
    static readonly inject = ['testClick'] as const
    constructor(readonly clock: Clock) {}
  }
  class WrongOrder {
    static readonly inject = ['testClock', 'testDiary'] as const
    constructor(
      readonly diary: Diary,
      readonly clock: Clock,
    ) {}
  }
  // Without `inject` no services are passed, so `clock` stays unfilled.
  class Undeclared {
    constructor(readonly clock: Clock) {}
  }
  // @ts-expect-error
  registry.make(WrongName)
  // @ts-expect-error
  registry.make(WrongOrder)
  // @ts-expect-error
  registry.make(Page)
  // @ts-expect-error
  defineModule('wrong', { services: { testDiary: Clock } })
  // @ts-expect-error
  defineModule('wrong', { services: { testClock: Undeclared } })
  // @ts-expect-error
  defineModule('wrong', { services: { unheardOf: Clock } })
}
