import { inject, onBeforeUnmount, onMounted, provide, type InjectionKey } from 'vue'
import { pageLocation, type Parameters } from '@/base/location'
import { door, onDrawn } from '@/base/redraw'
import type { Registry } from '@/base/registry'
import { rootScope, Scope } from '@/base/Scope'

export const registryKey: InjectionKey<Registry> = Symbol('registry')
const scopeKey: InjectionKey<Scope> = Symbol('scope')

/** What a controller may have to hear of its screen or element. */
interface Lifecycle {
  /** Its elements stand on the page. */
  mounted?(): void
  ended?(): void
}

/** A new controller with its services. What follows the class goes to the constructor after them. */
export const useController: Registry['make'] = (Class, ...own) => {
  const controller = inject(registryKey)!.make(Class, ...own)
  const screen = controller as Lifecycle
  onMounted(() => screen.mounted?.())
  onBeforeUnmount(() => screen.ended?.())
  return controller
}

/** This component's own scope: what happens in the components inside it goes up through it. Call it once. */
export function useScope(): Scope {
  const scope = new Scope(inject(scopeKey, rootScope))
  provide(scopeKey, scope)
  onBeforeUnmount(() => scope.end())
  return scope
}

/** The route's parameters as they are now; they stay so for this screen. */
export const useParameters = (): Parameters => ({ ...pageLocation.screen?.parameters })

/** Acts when a drawing finds another value than the one before, and once at the beginning. */
export function onChanged<Value>(read: () => Value, act: (value: Value) => void): void {
  let known: Value | undefined
  const compare = (): void => {
    const value = read()
    if (value === known) return
    known = value
    door(act)(value)
  }
  const stop = onDrawn(compare)
  onBeforeUnmount(stop)
  compare()
}
