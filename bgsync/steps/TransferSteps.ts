/*
 * Builds one lookup object from the injected services, so that a step can be reached by its name.
 */
import type { Services } from '@/base/registry'
import { firmwareStage, steps, type StepName } from './stages'

declare module '@/base/registry' {
  interface Services {
    transferSteps: TransferSteps
  }
}

const names: StepName[] = [...steps, firmwareStage.step].map(({ service }) => service)

/** The services of all steps, by their names. */
export class TransferSteps {
  /**
   * The constructor pairs names and services by position, so injection has to follow this same
   * list.
   */
  static readonly inject = names
  readonly all: Pick<Services, StepName>

  constructor(...services: object[]) {
    this.all = Object.fromEntries(names.map((name, index) => [name, services[index]])) as unknown as this['all']
  }
}
