import { stepServices } from './stepServices'
import type { Steps } from './TransferStep'

declare module '@/base/registry' {
  interface Services {
    transferSteps: TransferSteps
  }
}

const names = Object.keys(stepServices) as (keyof typeof stepServices)[]

/** Every step of the runs. */
export class TransferSteps {
  static readonly inject = names
  readonly all: Steps

  constructor(...services: object[]) {
    this.all = Object.fromEntries(names.map((name, index) => [name, services[index]])) as unknown as Steps
  }
}
