export { CardDisplayStatus as TrendCardDisplayStatus } from './CardDisplayStatus'
