export { clockText, dayText } from '@/filter/timeFilters'
