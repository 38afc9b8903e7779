/** The screen for which a workout's map was drawn. */
export enum CachedMapType {
  DASHBOARD = 'map_dashboard',
  LIST = 'map_list',
  CALENDAR = 'map_calendar',
}
