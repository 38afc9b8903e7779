import { isoDay, localDate } from '@/base/dates'
import type { ActivityDataServiceImplement } from '@/domain/data/days/ActivityDataServiceImplement'
import { DateMaxMinValue } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { MapMessage } from '@/domain/usecase/map/MapDataDefinitions'
import type { MapUseCaseServiceImplement } from '@/domain/usecase/map/MapUseCaseServiceImplement'
import type { Track } from '@/domain/usecase/map/routeData'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { readActivity, type CalendarActivityData } from './CalendarActivityData'
import { rowOfSession, rowOfWorkout, type CalendarWorkoutData } from './CalendarWorkoutData'

declare module '@/base/registry' {
  interface Services {
    workoutCalendarUseCaseService: WorkoutCalendarUseCaseServiceImplement
  }
}

/** The most points of a track that a small map needs. */
const GPS_INFO_LEVEL = 100

/** What somebody did on which day. Days are "2024-06-09", by the clock where a workout began. */
export class WorkoutCalendarUseCaseServiceImplement {
  static readonly inject = [
    'datastoreComponentService',
    'webManagerService',
    'activityDataService',
    'mapUseCaseService',
  ] as const
  /** The day to come back to. */
  lastShowDay: string | null = null
  private userId = ''
  private days = new Map<string, CalendarWorkoutData[]>()
  /** Of the day selected last, what the web may know a track of. Each selection has a queue of its own. */
  private withoutTrack: CalendarWorkoutData[] = []

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly webManager: WebManagerServiceImplement,
    private readonly activities: ActivityDataServiceImplement,
    private readonly maps: MapUseCaseServiceImplement,
  ) {}

  /** Nobody sees another user's days. */
  setUserId(userId: string): void {
    if (userId === this.userId) return
    this.userId = userId
    this.days = new Map()
    this.lastShowDay = null
  }

  /**
   * Reads the days from one to another: somebody with ten thousand workouts doesn't wait for all of them. What can't be
   * read leaves no workouts.
   */
  async getWorkoutIDListWithTerm(from: string, to: string): Promise<void> {
    const rows = await this.readRows(from, to).catch((reason) => {
      console.warn('Days of the calendar stay empty', reason)
      return []
    })
    for (const day of this.days.keys()) if (day >= from && day <= to) this.days.delete(day)
    for (const row of rows) {
      const day = isoDay(row.startTime)
      const others = this.days.get(day)
      if (others) others.push(row)
      else this.days.set(day, [row])
    }
  }

  private async readRows(from: string, to: string): Promise<CalendarWorkoutData[]> {
    const { getWorkoutInfoList, getMultiSportsInfoList } = this.datastore
    const [workouts, sessions] = await Promise.all([
      ask(getWorkoutInfoList, this.userId, { from, to }),
      ask(getMultiSportsInfoList, this.userId, { from, to }),
    ])
    return [...workouts.map(rowOfWorkout), ...sessions.map(rowOfSession)]
  }

  /** In all sports, or in one. */
  getWorkouts(day: string, event = WorkoutEvent.UN_DEFINE): readonly CalendarWorkoutData[] {
    const rows = this.days.get(day) ?? []
    return event === WorkoutEvent.UN_DEFINE ? rows : rows.filter((row) => row.workoutKind === event)
  }

  /** From morning to evening, each with the track that the phone has of it. */
  async getWorkoutInfoListSelectDate(day: string): Promise<readonly CalendarWorkoutData[]> {
    const withoutTrack: CalendarWorkoutData[] = (this.withoutTrack = [])
    const found = await this.readRows(day, day).catch(() => [])
    const rows = found.toSorted((one, other) => one.startTime.toMillis() - other.startTime.toMillis())
    for (const row of rows) {
      row.gpsData ??= (await this.maps.getWorkoutGpsSummaryData(row.workoutId, row.workoutKind)) ?? undefined
      if (row.gpsData || row.manualFlag || !row.resourceId) continue
      row.noTrack = MapMessage.TO_COME
      withoutTrack.push(row)
    }
    return rows
  }

  /** Fetches the missing tracks of the selected day, until another one is selected. */
  async getGPSDataFromWeb(): Promise<void> {
    const rows = this.withoutTrack
    for (const row of rows) {
      if (rows !== this.withoutTrack) return
      try {
        const track = await this.fetchTrack(row)
        if (track?.gpsLatitude && track.gpsLongitude) row.gpsData = track
        row.noTrack = undefined
      } catch (reason) {
        console.warn('A track is missing', reason)
        row.noTrack = MapMessage.NO_NETWORK
      }
    }
  }

  cancelWebCommunication(): void {
    this.withoutTrack = []
  }

  /** It is also kept for the next time. */
  private async fetchTrack({ workoutId, workoutKind, resourceId }: CalendarWorkoutData): Promise<Track | null> {
    const condition = { ids: [resourceId!], limit: 1, containsGPS: true, gpsInfoLevel: GPS_INFO_LEVEL }
    const { getWorkouts, getMultiSportsWorkouts } = this.webManager
    const { setWorkoutGpsSummaryData, setMultiSportsGpsSummaryData } = this.datastore
    if (workoutKind === WorkoutEvent.MULTI_SPORTS) {
      const [session] = await ask(getMultiSportsWorkouts, this.userId, condition)
      const track = session?.gpsData
      if (track?.gpsLatitude) setMultiSportsGpsSummaryData(workoutId, track)
      return track ?? null
    }
    const [workout] = await ask(getWorkouts, this.userId, workoutKind, condition)
    const track = workout?.gpsData
    if (track?.gpsLatitude) setWorkoutGpsSummaryData(workoutId, track)
    return track ?? null
  }

  /** Null for a day of which nothing is known, or none can be. */
  async getActivityData(day: string): Promise<CalendarActivityData | null> {
    if (day < DateMaxMinValue.MIN_DATE || localDate(day)!.toMillis() > Date.now()) return null
    const summary = await this.activities.getSummary(localDate(day)!)
    return summary && readActivity(summary)
  }
}
