import * as dayGraphs from './dayGraphs'
import * as restCalories from './restCalories'
import * as sleepGraphs from './sleepGraphs'
import * as sleepSummaries from './sleepSummaries'
import * as summaries from './summaries'
import * as termGraphs from './termGraphs'

/**
 * What can be drawn of stored days. No operation changes what it is given. Only the graphs of one day and the calories at
 * rest are asked for; nobody needs the summaries and the graphs of a term yet.
 */
export const ActivityGraphDataUtil = {
  ...summaries,
  ...sleepSummaries,
  ...dayGraphs,
  ...sleepGraphs,
  ...termGraphs,
  ...restCalories,
}
