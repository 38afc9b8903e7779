/*
 * Sets a system error apart by its name and fatal flag.
 */
import { SystemError } from './SystemError'

export class FatalError extends SystemError {
  override name = 'FatalError'
  override isFatal = true
}
