/*
 * Checks the history of synchronisations from the phone's database to the finished rows, and what
 * happens when that database fails. Records are stored first, then `init` reads them within the
 * page, and the service is asked for its rows and its dialog flag.
 */
import { expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { SyncPhaseCode } from '@/domain/entity/backgroundSync/SyncPhaseCode'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { PFDateTimeFormat, TimeStyle } from '@/domain/entity/constant/settings'
import { withApp } from '@sandbox/withApp'

const { its, datastore, main, web, of, press } = withApp()
const service = () => of.registry.get('syncInfoUseCaseService')
const read = () => its.page.run(() => service().init())

/**
 * Fields that aren't given keep the defaults of the data class; the first test relies on a record
 * without a result code being a success.
 */
async function keep(result: Partial<SyncResultInformationData>): Promise<void> {
  await main(datastore.setSyncResultInfo, web.user, Object.assign(new SyncResultInformationData(), result))
}

test('the last twenty synchronisations stand in the user’s own writing, newest first', async () => {
  for (let day = 1; day <= 22; day++) {
    const syncEndDatetime = parseDate(`2024-03-${String(day).padStart(2, '0')}T15:05:00-04:00`)
    await keep({ syncEndDatetime })
    // A cancelled run for each day shows that such records are left out before the limit counts:
    // 22 successes and one failure remain, of which 20 are shown.
    await keep({ syncEndDatetime, syncResultCode: SyncResultCode.CANCEL })
  }
  await keep({
    syncEndDatetime: parseDate('2024-03-23T09:05:00+09:00'),
    syncResultCode: SyncResultCode.UNSYNCHRONIZED,
    errorPhaseCode: SyncPhaseCode.UPLOAD_WORKOUT,
    errorCode: '50-9000-0001',
  })
  const settings = of.registry.get('ApplicationSettingCallService')
  // Replaced before reading, because the texts are made during `init` and not when the rows are
  // fetched.
  settings.getDateTimeFormat = () => PFDateTimeFormat.DMY_SLASH
  settings.getTimeStyle = () => TimeStyle.TWELVE_TENSE
  await read()
  const rows = service().getSyncData()!
  expect(rows).toHaveLength(20)
  // 15:05 at -04:00 and 09:05 at +09:00 keep their own clock time, whatever the zone of the
  // machine.
  expect(rows.slice(0, 2)).toEqual([
    {
      date: '23/03/2024',
      time: '9:05 am',
      result: 'sync-failure',
      status: 'STR_SYNCINFO-033',
      reason: 'STR_SYNCINFO-051',
      error: '50-9000-0001',
    },
    { date: '22/03/2024', time: '3:05 pm', result: 'sync-success', status: 'STR_SYNCINFO-030', reason: '', error: '' },
  ])
})

test('a history that can’t be read says so, and stays until that is read', async () => {
  vi.spyOn(its.phone.datastore, 'call').mockImplementation(({ fail }) => fail('{"errorCode":9437185}'))
  await read()
  // Already true here, as `init` ends without waiting for the user to close the dialog.
  expect(service().isShowDlg()).toBe(true)
  await press('OK')
  expect([service().isShowDlg(), service().getSyncData()]).toEqual([false, null])
})
