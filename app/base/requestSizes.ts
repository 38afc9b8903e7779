/** How much one request asks for. */
export const RequestSize = {
  /** Workouts with everything that belongs to them, by their ids. The web takes no more. */
  WORKOUTS: 10,
  /** New or changed workouts that are fetched and stored before the next ones. More would run out of time and memory. */
  STORED_WORKOUTS: 20,
  /** Weights, meals and the like in a page of the web. */
  RECORDS: 100,
  /** Measurements of a day in a page of the web. */
  PULSES: 30,
  GOALS: 40,
} as const

/** How long somebody waits for an answer, in milliseconds. Requests to the web end by `ServerSettings.TIME_OUT`. */
export const Patience = {
  /** For the next reply of the watch. */
  WATCH: 120_000,
  /** For the end of what the phone was told to stop. */
  WATCH_CANCEL: 10_000,
  /** Ten thousand workouts can be deleted in one request. */
  DELETION: 120_000,
  /** For what a start of the app would like to have, but can do without. */
  START: 5000,
  /** A step may wait for several answers of the web. An end of the synchronisation that hasn't come by then was lost. */
  SYNC_END: 180_000,
  /** For a session with the map service. Pictures wait for it, and can do without. */
  MAP_SESSION: 10_000,
  /** For a still map, or the address of a place. The route is there already. */
  MAP: 10_000,
} as const
