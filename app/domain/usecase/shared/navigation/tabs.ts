/** The tabs at the foot of the main screens. */
export enum TabItem {
  DASHBOARD = 0,
  CALENDAR = 1,
  BODY_CONDITION = 2,
  DIETARY_RECORD = 3,
  TARGET_SETTINGS = 4,
  MY_DEVICE = 5,
}

/** The route of each tab's screen. */
export enum TabDestination {
  DASHBOARD = '/dashboard',
  CALENDAR = '/workout-calendar',
  TREND = '/body-condition',
  DIETARY_RECORD = '/weight-and-body-fat-input',
  TARGET_SETTINGS = '/target-settings',
  MY_DEVICE = '/watch',
}
