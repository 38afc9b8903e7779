/** A fitness service of somebody else to which the web sends new workouts once the user has linked it. */
export interface LinkedApplication {
  readonly view: string
  /** The key of its name. */
  readonly str: string
  /** By which the web knows it. */
  readonly serviceId: number
  /** Absent until the web has told it. */
  linkedFlag?: boolean
  /** Where the user allows the link; the web tells it. */
  url: string
}

/** A service that is linked on its own pages. */
export interface OtherApplication {
  readonly view: string
  readonly str: string
  /** The key of its address. */
  readonly address: string
}

const linked = (view: string, str: string, serviceId: number): LinkedApplication => ({
  view,
  str,
  serviceId,
  url: '',
})

export const linkedApplications = (): LinkedApplication[] => [
  linked('map-my-fitness', 'STR_LINK_APPLICATION-004', 0),
  linked('runkeeper', 'STR_LINK_APPLICATION-005', 1),
  linked('strava', 'STR_LINK_APPLICATION-006', 2),
  linked('traning-peaks', 'STR_LINK_APPLICATION-026', 5),
]

const other = (view: string, str: string, address: string): OtherApplication => ({ view, str, address })

export const otherApplications: readonly OtherApplication[] = [
  other('my-sports', 'STR_LINK_APPLICATION-007', 'URL_LINK_APPLICATION-000'),
  other('fitness-syncer', 'STR_LINK_APPLICATION-008', 'URL_LINK_APPLICATION-001'),
  other('tapiriik', 'STR_LINK_APPLICATION-009', 'URL_LINK_APPLICATION-002'),
  other('bee-minder', 'STR_LINK_APPLICATION-010', 'URL_LINK_APPLICATION-003'),
  other('sport-tracks', 'STR_LINK_APPLICATION-011', 'URL_LINK_APPLICATION-004'),
  other('tatta', 'STR_LINK_APPLICATION-014', 'URL_LINK_APPLICATION-005'),
]
