/** The synchronisations that the runner tells apart, as the main page's actions call them. */
export type Kind = 'BackgroundSync' | 'AutoAGPSSync' | 'ActivitySync'

/** As the background page calls them. */
interface Names {
  readonly category: string
  readonly notify: string
  readonly error: string
  readonly end: string
  readonly progress: string
}

export const kinds: Readonly<Record<Kind, Names>> = {
  BackgroundSync: {
    category: 'backgroundSync',
    notify: 'backgroundSyncNotify',
    error: 'backgroundSyncError',
    end: 'endBackgroundSync',
    progress: 'backgroundSyncProgress',
  },
  AutoAGPSSync: {
    category: 'autoAGPSSync',
    notify: 'autoAGPSSyncNotify',
    error: 'autoAGPSSyncError',
    end: 'endAGPSSync',
    progress: 'autoAGPSSyncProgress',
  },
  ActivitySync: {
    category: 'activitySync',
    notify: 'activitySyncNotify',
    error: 'activitySyncError',
    end: 'endActivitySync',
    progress: 'activitySyncProgress',
  },
}

/** A table with the same entries for each of them. */
export const ofEachKind = <Entry>(
  entries: (kind: Kind, names: Names) => Readonly<Record<string, Entry>>,
): Readonly<Record<string, Entry>> =>
  Object.assign({}, ...(Object.keys(kinds) as Kind[]).map((kind) => entries(kind, kinds[kind])))
