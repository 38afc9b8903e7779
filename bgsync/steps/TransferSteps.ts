import { stepServices } from './stepServices'
import type { Steps } from './TransferStep'

declare module '@/base/registry' {
  interface Services {
    transferSteps: TransferSteps
  }
}

const names = Object.keys(stepServices) as (keyof typeof stepServices)[]

/** Every step that there is. */
export class TransferSteps {
  static readonly inject = names
  readonly all: Partial<Steps>

  constructor(...services: object[]) {
    this.all = Object.fromEntries(names.map((name, index) => [name, services[index]]))
  }
}
