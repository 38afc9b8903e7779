/** Fitness services of other houses to which an account can be linked. */
export enum CooperationServiceId {
  MAP_MY_FITNESS = 0,
  RUN_KEEPER = 1,
  STRAVA = 2,
  /** Among the accounts to be linked the web calls it 5. */
  TRAINING_PEAKS = 3,
}
