import * as measuredDay from './measuredDay'
import * as numberLists from './numberLists'
import * as pulseTimes from './pulseTimes'
import * as storedDay from './storedDay'

/** From the measurements of the watch to the record of a day, and from there to what graphs take. */
export const ActivityTrendUtil = { ...measuredDay, ...storedDay, ...pulseTimes, ...numberLists }
