import { DateTime, instantText } from './dates'
import { listen } from './events'
import { door } from './redraw'

/**
 * What the phone's native shell puts into both pages as `nativeShell`, before their own scripts run. `sandbox/phone/` does
 * all that the app asks of it. What the calls themselves don't show:
 * - **Pages**: both come from one address that browsers call secure, not from files. Storage hangs on it, so it stays the
 *   same for ever, and the servers let it in.
 * - **Start**: "deviceready" on the document starts the main page, once every service can be called.
 * - **Second page**: `initializeSync` of "BackgroundSync" loads `background.html`, unseen beside the first, whose services
 *   can be called from the beginning. It gets its commands as messages to its own window, and reports as
 *   `bgsync/resultChannel.ts` says. When it dies, it is loaded anew, and the run that dies with it is told to have ended.
 * - **Answers** come after the call has returned, in their order, and none to a page that is gone.
 * - **Database**: a page that writes waits while the other has a transaction open; what a page leaves open when it goes is
 *   taken back. "endTransaction" also comes, and is answered, when none is open. What the web knows by an id is there
 *   once, and gets its former number when it is stored again. A stored track makes the kept pictures of its route old:
 *   they go. What is null in a record is null when it is read again. What goes wrong between phone and watch the shell
 *   itself stores, for `getBLEInternalErrorInfo`.
 * - **Outside**: `window.open` shows pages in a browser of the shell's, which `openBrowser` and its callers explain.
 *   Whoever opens an address of the app comes back into it, as "AppControlBridge" is told. When the app isn't listening
 *   there, as after it was closed, the shell holds the last return for each of its two addresses until the app listens
 *   or "AUTH_CLEAR_CALLBACK" comes. A return is handed over once, and ends the listening.
 */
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
