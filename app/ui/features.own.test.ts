// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { Registry, type Module } from '@/base/registry'
import { app } from '@/module'

type Controller = Parameters<Registry['make']>[0] & {
  readonly feature?: Module
  readonly inject?: readonly never[]
}

/**
 * Eager loading gives the modules themselves, so the list is complete before test.each() needs it.
 */
const files = import.meta.glob<Record<string, unknown>>('./**/*Controller.ts', { eager: true })
const controllers = Object.values(files)
  .flatMap((exported) => Object.entries(exported))
  .filter((pair): pair is [string, Controller] => typeof pair[1] === 'function' && 'inject' in pair[1])

test.each(controllers)('%s finds its services whichever screen comes first', (_, Class) => {
  vi.stubGlobal('nativeShell', { platform: 'iOS', exec: () => {} })
  // A new registry for each controller holds just the app and that controller's feature, so a
  // service brought in by another screen can't hide a missing one.
  const registry = new Registry(app, ...(Class.feature ? [Class.feature] : []))
  for (const name of Class.inject ?? []) expect(registry.get(name)).toBeDefined()
})
