import { exec } from '@/base/shell'

const nothing = (): void => {}

/** For services of the phone whose answers nobody needs. */
export const order =
  (service: string) =>
  (action: string, ...args: unknown[]): void =>
    exec(nothing, nothing, service, action, args)
