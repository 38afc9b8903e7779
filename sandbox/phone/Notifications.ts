/*
 * Keeps the notices on display in one map, keyed by id, and lets the app change it through named
 * actions. A page's call arrives in `call`, which looks the action up in a table, runs it and
 * reports success. Other code of the phone can use `show`, `remove` and `removeAll` directly, and
 * `list` hands out a fresh array.
 */
import type { NativeCall, NativeService } from './NativeService'

export interface Notification {
  readonly id: string
  readonly title: string | null
  readonly message: string
  /** Another one with the same id has another number. */
  readonly number: number
}
type Act = (...args: never[]) => void

/** What the phone itself shows above the app; for those of its screens that aren't built, a notice says so. */
export class Notifications implements NativeService {
  private readonly shown = new Map<string, Notification>()
  /**
   * Goes on counting even after `removeAll`, so a number never comes back.
   */
  private count = 0

  private readonly actions: Readonly<Record<string, Act>> = {
    pushNotification: (id: string, title: string | null, message: string) => this.show(id, title, message),
    deleteNotification: (id: string) => this.remove(id),
    deleteAllNotification: () => this.removeAll(),
    // Does nothing, but has to be here: without an entry `call` would answer with a failure.
    requestAuthorization() {},
    changeNotificationMessage: (message: string) => this.show('background', null, message),
    showNotificationSetting: () => this.standFor('the settings for notices of other apps'),
    showAppNotificationSetting: () => this.standFor('the settings for notices of this app'),
    promptReview: () => this.standFor('the store’s question what you think of the app'),
    openAppStore: () => this.standFor('the app’s page in the store'),
  }

  get list(): Notification[] {
    return [...this.shown.values()]
  }

  remove(id: string): void {
    this.shown.delete(id)
  }

  removeAll(): void {
    this.shown.clear()
  }

  call({ action, args, succeed, fail }: NativeCall): void {
    // Inherited names such as "toString" must not pass for actions.
    if (!Object.hasOwn(this.actions, action)) return fail(`There is no action "${action}"`)
    this.actions[action](...(args as never[]))
    succeed()
  }

  show(id: string, title: string | null, message: string): void {
    // Showing id "0" twice leaves one entry, with the later text and a higher number; it keeps its
    // place in the list.
    this.shown.set(id, { id, title, message, number: ++this.count })
  }

  private standFor(what: string): void {
    this.show('phone', 'Phone', `Here would be ${what}.`)
  }
}
