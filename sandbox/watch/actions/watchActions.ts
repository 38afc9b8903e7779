/*
 * Finds the action that a call names and runs it with what the watch knows. Tables for every model
 * are searched first, then those of the model's abilities, and the first one with the name wins.
 */
import type { Ability } from '@sandbox/watch/catalogue'
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { measurement, simpleActivity, totals } from './activity'
import type { Actions, Asked } from './Asked'
import { companion } from './companion'
import { goals, identity } from './identity'
import { settings } from './settings'
import { workouts } from './workouts'

const always: Actions = { ...identity, ...workouts, ...settings, ...totals }
const byAbility: Readonly<Record<Ability, Actions>> = { simpleActivity, target: goals, measurement, companion }

/** The last answer of a call. A model knows nothing of what it can't do. */
export async function askWatch(asked: Asked, name: string, args: readonly unknown[]): Promise<unknown> {
  const able = [always, ...asked.model.abilities.map((ability) => byAbility[ability])]
  // Own members only, so that a name such as toString isn't found on the prototype.
  const actions = able.find((some) => Object.hasOwn(some, name))
  if (!actions) throw new LinkError(linkCode.unknownClass)
  return actions[name](asked, ...(args as never[]))
}
