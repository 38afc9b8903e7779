import { WorkoutProductInformationData, WorkoutProductNumberNullValueList } from './WorkoutProductInformationData'

export { WorkoutProductNumberNullValueList as MultiSportsProductInfoNumberNullValueList }

/** The same for a whole session: the watch, and the heart-rate zones that were set on it. */
export class MultiSportsProductInformationData extends WorkoutProductInformationData {}
