import { beforeEach } from 'vitest'
import { Registry, type Module, type Services } from '@/base/registry'
import healthPlatform from '@/domain/data/health/module'
import { data } from '@/domain/data/module'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { gateway } from '@/gateway/module'
import { withWebManager } from './withWebManager'

/** The same, and the services that bring the web's and the phone's data together, for who is signed in. */
export function withDataServices(options?: Parameters<typeof withWebManager>[0], ...modules: Module[]) {
  const given = withWebManager(options)
  const { its, web, datastore, main } = given
  let registry: Registry
  beforeEach(async () => {
    const person = { getUserId: () => web.user, getWeekdayId: () => WeekdayId.MONDAY }
    const settings = person as Services['ApplicationSettingCallService']
    registry = new Registry(gateway, data, healthPlatform, ...modules)
      .put('datastoreComponentService', datastore)
      .put('webManagerService', web.manager)
      .put('ApplicationSettingCallService', settings)
    await main(datastore.setLastLoginUserId, web.user)
  })

  const get = <Name extends keyof Services>(name: Name): Services[Name] => registry.get(name)
  /** The phone knows by this which page is asking. */
  const asMain = <Result>(act: () => Result): Result => its.page.run(act)
  return { ...given, get, asMain }
}
