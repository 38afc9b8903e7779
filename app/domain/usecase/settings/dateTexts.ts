export { clockText, dayText, shortDayText } from '@/filter/timeFilters'
