/** The shell answers a call at once, which is the kick, and again when somebody returns from outside. */
export enum AuthDeeplinkResultsType {
  KICK_SUCCESS = 0,
  RETURN_SUCCESS = 1,
  KICK_ERROR = 2,
  RETURN_ERROR = 3,
  /** The call failed, or nothing came back that could be used. */
  SYSTEM_ERROR = 4,
}
