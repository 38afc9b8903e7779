/*
 * Puts the export and import operations for the phone's health store together in one class, and
 * makes that class known to the registry's types.
 */
import { joined } from '@/base/joined'
import { healthExports } from './healthExports'
import { healthImports } from './healthImports'
import { HealthPlatformAccess } from './HealthPlatformAccess'

declare module '@/base/registry' {
  interface Services {
    healthPlatformService: HealthPlatformServiceImplement
  }
}

const operationsOf = (access: HealthPlatformAccess) => ({ ...healthExports(access), ...healthImports(access) })

/** The link to the phone's health store, for the user who signed in last. */
export class HealthPlatformServiceImplement extends joined(HealthPlatformAccess, operationsOf) {
  /**
   * Has to keep the order of the constructor's arguments.
   */
  static readonly inject = [
    'datastoreComponentService',
    'webManagerService',
    'mealDataService',
    'healthComponentService',
    'browserStorageService',
  ] as const
}
