import { DateTime, instantText } from './dates'
import { listen } from './events'
import { door } from './redraw'

/** What the phone's native shell puts into both pages as `nativeShell`, before it raises "deviceready" on the document. */
export interface NativeShell {
  /** "iOS" or "Android". */
  readonly platform: string
  /** Of the phone's system, such as "17.5" or "14". */
  readonly osVersion?: string
  /** The app as it was installed. */
  readonly app?: AppInformation
  exec(success: Answer, failure: Answer, service: string, action: string, args: unknown[]): void
}
export interface AppInformation {
  readonly name: string
  readonly packageName: string
  /** Such as "1.0.0". */
  readonly versionNumber: string
  /** Rises with every build. */
  readonly versionCode: string
}
export type Answer = (value?: unknown) => void

declare global {
  var nativeShell: NativeShell
}

/** Calls an operation of a native service. It answers later, and as often as that operation says. */
export function exec(success: Answer, failure: Answer, service: string, action: string, args: unknown[] = []): void {
  const sent = args.map((value) => (DateTime.isDateTime(value) ? instantText(value) : value))
  nativeShell.exec(door(success), door(failure), service, action, sent)
}

/** Whether this phone runs that system, in this version or a later one. */
export const isPhone = (platform: 'iOS' | 'Android', fromVersion = 0): boolean =>
  nativeShell.platform === platform && (parseInt(nativeShell.osVersion ?? '', 10) || 0) >= fromVersion

/**
 * The phone's back key, and the app leaving and returning to the foreground. An iPhone also tells when something lies over
 * the app for a moment, such as its own switches, and when that is gone: "resign" and "active".
 */
export const onShellEvent = (
  event: 'backbutton' | 'pause' | 'resume' | 'resign' | 'active',
  act: (event: Event) => void,
): (() => void) => listen(document, event, act)
