import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'

/** For work whose end is the same to its caller, whether it has failed or not: null, or what went wrong. */
export const failureOf = (work: Promise<void>): Promise<SyncUsecaseError | null> =>
  work.then(
    () => null,
    (error: SyncUsecaseError) => error,
  )
