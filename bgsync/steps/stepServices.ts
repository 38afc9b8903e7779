import type { StepName } from './stages'
import type { Steps } from './TransferStep'

/** The steps by their names. A run goes on without those that aren't here, and says that it left something behind. */
export const stepServices = {} satisfies { readonly [Name in StepName]?: new (...given: never[]) => Steps[Name] }
