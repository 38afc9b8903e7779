import * as dayGraphs from './dayGraphs'
import * as restCalories from './restCalories'
import * as sleepGraphs from './sleepGraphs'
import * as sleepSummaries from './sleepSummaries'
import * as summaries from './summaries'
import * as termGraphs from './termGraphs'

/** Everything that screens draw of stored days. No operation changes what it is given. */
export const ActivityGraphDataUtil = {
  ...summaries,
  ...sleepSummaries,
  ...dayGraphs,
  ...sleepGraphs,
  ...termGraphs,
  ...restCalories,
}
