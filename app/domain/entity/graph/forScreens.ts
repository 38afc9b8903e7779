// What screens with activity graphs need of this folder's helpers. Everything else takes its dates from `base/dates.ts`.
export { clockDate, clockNow } from './clockDate'
export { DateUtil } from './DateUtil'
export { DateType } from './HalcyxConstants'
export { HalcyxDate } from './HalcyxDate'
