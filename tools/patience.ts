/**
 * Milliseconds until a test gives up. They are there for what never ends: on a busy machine everything takes many times as
 * long, and none of it is wrong. What must be quick is measured in bench/.
 */
export const patience = {
  /** With what it waits for. */
  event: 30_000,
  /** With what a browser is to show. */
  screen: 120_000,
  test: 120_000,
  /** With one that breaks call after call, or goes a long way in the browser. */
  longTest: 900_000,
}
