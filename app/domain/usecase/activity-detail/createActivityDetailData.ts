/*
 * Puts together all that the screens draw of one term. The sums are made first, because the graphs
 * of a day and those of a longer period both build on them; the kind of term then decides which of
 * the two is created.
 */
import type { ActivityDao } from './ActivityDao'
import type { ActivityDetailData, ActivityMode } from './ActivityDetailData'
import { createDay } from './dayData'
import { createPeriod } from './periodData'
import { ActivityDetailDispModeType as Mode, OLD_DATE, type Term } from './terms'
import { goalsOf, totalsOf } from './totals'

const modeTexts: Readonly<Record<Mode, ActivityMode>> = {
  [Mode.DISP_MODE_DAY]: 'day',
  [Mode.DISP_MODE_WEEK]: 'week',
  [Mode.DISP_MODE_MONTH]: 'month',
  [Mode.DISP_MODE_CUSTOM]: 'custom',
}

/** The days of the data run from the newest to the oldest, those of the graphs the other way. */
export function createActivityDetailData(dao: ActivityDao, term: Term): ActivityDetailData {
  const totals = totalsOf(dao)
  const isDay = term.mode === Mode.DISP_MODE_DAY
  // Days are compared as ISO text. A week from 2011-12-26 is cut to begin at 2012-01-01.
  const startDate = term.from < OLD_DATE ? OLD_DATE : term.from
  return {
    startDate,
    mode: modeTexts[term.mode],
    totalData: totals,
    goalData: goalsOf(dao.goal),
    isMerged: isDay && Boolean(dao.days[0].isMerged),
    ...(isDay ? createDay(dao, totals) : createPeriod(dao, term, startDate, totals)),
  }
}
