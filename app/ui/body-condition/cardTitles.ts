import { TrendsCardID } from '@/domain/entity/constant/screens'

/** The keys of their names. */
export const cardTitles: Readonly<Record<TrendsCardID, string>> = {
  [TrendsCardID.WEIGHT]: 'STR_TRENDS-030',
  [TrendsCardID.FAT]: 'STR_TRENDS-050',
  [TrendsCardID.VO2MAX]: 'STR_TRENDS-070',
  [TrendsCardID.SUMMARY]: 'STR_TRENDS-100',
  [TrendsCardID.ACTIVITY_STEPS]: 'STR_DAILY_ACTIVITY-004',
  [TrendsCardID.ACTIVITY_EXERCISES]: 'STR_DAILY_ACTIVITY-050',
  [TrendsCardID.ACTIVITY_CALORIES]: 'STR_DAILY_ACTIVITY-008',
  [TrendsCardID.ACTIVITY_SLEEPS]: 'STR_DAILY_ACTIVITY-100',
  [TrendsCardID.ACTIVITY_MINDS]: 'STR_DAILY_ACTIVITY-110',
}
