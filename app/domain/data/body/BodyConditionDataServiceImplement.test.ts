/*
 * Checks which failures may stop the import of body conditions, with phone, web and database
 * simulated. The steps build on one weight of 61 measured at the start: a failure of the health
 * store is swallowed, one of the web and one of the database reject, and the last import, without
 * a fault, still brings the weight in.
 */
import { expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { DashboardDAOErrorAt, DashboardDAOWebReason } from '@/domain/entity/error/DashboardDAOException'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withDataServices } from '@sandbox/cloud/withDataServices'

const { its, web, datastore, main, get, asMain } = withDataServices()

const importAll = () => asMain(() => get('bodyConditionDataService').importBodyConditionFromHealthPlatform())
const trail = '<- importBodyConditionFromHealthPlatform'

test('what others have measured is brought in; only the health store itself may fail at it', async () => {
  await asMain(() => get('healthPlatformUseCase').beginCooperation(true))
  its.phone.health.measure('weight', 61, DateTime.local())
  // The import resolves all the same; the empty list shows that the failure did occur.
  its.phone.health.failNext(HealthError.DATA_ACCESS_ERROR)
  await importAll()
  const weights = () => main(datastore.getBodyConditionWeightList, web.user, null, null)
  expect(await weights()).toEqual([])

  web.cloud.faults.answer('GET', new Refusal(400, 'validation_error'))
  await expect(importAll()).rejects.toMatchObject({
    at: DashboardDAOErrorAt.WEB_ACCESS,
    reason: DashboardDAOWebReason.INVALID_DATA,
    developerInformation: `[WEB_ACCESS, INVALID_DATA] ${trail}`,
  })

  // The third argument is the failure callback; the two before it are skipped.
  const broken = vi
    .spyOn(datastore, 'getHealthCooperationStatus')
    .mockImplementation((...[, , failure]) => failure?.(new DatastoreComponentServiceError()))
  await expect(importAll()).rejects.toMatchObject({
    at: DashboardDAOErrorAt.DB_ACCESS_READ,
    developerInformation: `[DB_ACCESS, UNDEFINED] ${trail}`,
  })
  // Without this the last import would run into the same database failure.
  broken.mockRestore()

  await importAll()
  expect(await weights()).toMatchObject([{ bodyWeight: 61 }])
})
