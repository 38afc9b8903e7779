/*
 * Runs the activity upload screen against a simulated phone, watch and web, and checks the
 * dialogs, the navigation, the requests that were sent and the upload flags in the watch's memory.
 * A test pairs a watch, usually fills its memory and queues its faults, and only then makes the
 * screen, because the reading starts without a further call. After that it presses dialog buttons
 * and waits for the return to the watch page. The variable screen and the list opened are shared
 * between the helpers.
 */
import { expect, test, vi } from 'vitest'
import { Deferred } from '@/base/Deferred'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { Refusal } from '@sandbox/cloud/Refusal'
import { keep } from '@sandbox/watch/memory'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { WatchActivityUploadController } from './WatchActivityUploadController'

const { its, web, run, get, of, shown, press, pair, opened } = withPairedWatch()

let screen: WatchActivityUploadController
/**
 * Looked up at each call, so it is the memory of the watch that is chosen at that moment.
 */
const memory = () => its.phone.watches.chosen.watch
const link = () => its.phone.watches.link
const fault = (fault: (typeof its.phone.watches.link.faults)[number]) => link().faults.push(fault)
const uploadedOf = (records: readonly { readonly flag: UploadFlagDefine }[]) =>
  records.filter(({ flag }) => flag === UploadFlagDefine.UPLOADED).length

async function open(name: string): Promise<void> {
  await pair(name)
  its.phone.watches.fill('week')
  screen = run(() => of.registry.make(WatchActivityUploadController))
}
/**
 * Demands exactly one navigation and no dialog left, then a closed connection. opened keeps
 * growing, so a test that returns twice has to empty it in between.
 */
async function expectReturn(): Promise<void> {
  await vi.waitFor(() => expect([opened, shown()]).toEqual([['/watch'], []]))
  const { pairingId } = its.phone.watches.chosen.model
  await vi.waitFor(() => expect(link().connections.has(pairingId)).toBe(false))
}

const sent = () => web.cloud.journal.filter((request) => request.includes('simplified_activities')).length
const expectDays = (count: number) =>
  vi.waitFor(() => expect([screen.dataList.length, screen.isWorking, shown()]).toEqual([count, false, []]))

test('days are shown and uploaded together; one that the watch has begun anew is shown once', async () => {
  await open('RK-620')
  await expectDays(8)
  expect(screen.dataList[0].step).toBeGreaterThan(screen.dataList[0].calorie)
  run(screen.back)
  await expectReturn()

  // Emptied because expectReturn would otherwise count the first return too.
  opened.length = 0
  const [first, ...rest] = memory().simpleDays
  memory().simpleDays = rest.slice(0, 3)
  // Two records now stand for one day: rest[1] as it was, and a copy of it with the hours of the
  // first day. Hence three rows below, but four records sent and flagged.
  keep(memory().simpleDays, { ...rest[1], hours: first.hours })
  screen = run(() => of.registry.make(WatchActivityUploadController))
  await expectDays(3)
  const steps = first.hours.reduce((sum, { step }) => sum + step, 0)
  expect(screen.dataList.map(({ step }) => step)).toContain(steps)
  run(() => void screen.upload())
  // Going back during the upload must not cut it short; the success dialog still follows.
  run(screen.back)
  expect(await press('OK')).toEqual(['Your activity has been uploaded'])
  await expectReturn()
  expect([sent(), uploadedOf(memory().simpleDays)]).toEqual([4, 4])
})

const away = { times: 3, effect: { fail: 3101 } } as const

// The last column is the number of days that carry the uploaded flag in the end.
test.each<[what: string, happen: () => void, says: string, done: number]>([
  [
    'the web refuses a day',
    () => {
      // The first request is held, and the refusal is queued once that request has arrived. So the
      // first day goes through, the second is refused, and one day is flagged.
      const refusal = web.cloud.faults.hold('simplified_activities')
      void refusal.isReady.then(() => {
        web.cloud.faults.answer('simplified_activities', new Refusal(503, 'system_maintenance'))
        refusal.release()
      })
    },
    'The service is down for maintenance',
    1,
  ],
  [
    'servers wait for each other',
    () => web.cloud.faults.answer('simplified_activities', new Refusal(504, 'gateway_timeout')),
    'The service isn’t answering',
    0,
  ],
  [
    'the watch goes away',
    () => fault({ action: 'updateActivityDataUploadFlag', skip: 2, ...away }),
    'The watch couldn’t note the upload',
    2,
  ],
])('when %s the user is told and can go on', async (_, happen, says, done) => {
  await open('RK-620')
  await expectDays(8)
  happen()
  run(() => void screen.upload())
  expect(await press('OK')).toContain(says)
  await expectReturn()
  expect(uploadedOf(memory().simpleDays)).toBe(done)
})

test.each(['RK-620', 'RK-750'])('a %s without anything new says so', async (name) => {
  await pair(name)
  screen = run(() => of.registry.make(WatchActivityUploadController))
  expect(await press('OK')).toEqual(['The watch has nothing new'])
  await expectReturn()
})

/** What was measured and slept: all of it, and what is uploaded. */
const measured = () => [memory().measurements, memory().sleeps].map((records) => [records.length, uploadedOf(records)])

test('a watch that measures all day long is uploaded by itself, the nights last', async () => {
  await open('RK-750')
  // Set right after the screen is made, since progress begins without a tap.
  const progress = vi.spyOn(get('modalDialogService'), 'setChangeProgressValue')
  await vi.waitFor(() => expect(progress).toHaveBeenLastCalledWith(100))
  expect(screen.dataList).toEqual([])
  run(screen.back)
  // The closing dialog is still open, so going back has led nowhere yet.
  expect(opened).toEqual([])
  expect(await press('OK')).toEqual(['Your activity has been uploaded'])
  await expectReturn()
  const [[days, uploadedDays], [nights, uploadedNights]] = measured()
  // The two lower bounds keep the comparison from passing with zero records on both sides.
  expect([uploadedDays, uploadedNights, days > 100, nights > 5]).toEqual([days, nights, true, true])
  const rates = progress.mock.calls.map(([rate]) => rate)
  // Equal to its own sorted copy, so progress may pause but not fall.
  expect(rates).toEqual(rates.toSorted((a, b) => a - b))
  expect(rates).toContain(90)
})

/**
 * wait prepares the moment and returns a promise for it. It is called before the screen is made,
 * or the moment could pass unnoticed.
 */
const cancelled: [moment: string, wait: () => Promise<unknown>][] = [
  [
    'the watch is asked',
    () => {
      fault({ action: 'getMeasurementSummaryLightData', skip: 1, effect: 'silence' })
      // A fault leaves the list when it strikes, so an empty list means that the silent request
      // has been made.
      return vi.waitFor(() => expect(link().faults).toEqual([]))
    },
  ],
  ['the web takes its time', () => web.cloud.faults.hold('devicedata/pulses').isReady],
]
test.each(cancelled)('a cancel while %s leads back at once', async (_, wait) => {
  await pair('RK-750')
  its.phone.watches.fill('week')
  const moment = wait()
  screen = run(() => of.registry.make(WatchActivityUploadController))
  await moment
  await press('Cancel')
  await expectReturn()
  expect(measured()[1][1]).toBe(0)
})

test('a cancel waits until the watch has heard what the web has', async () => {
  await pair('RK-750')
  its.phone.watches.fill('week')
  // Bound before the spy replaces call; otherwise the mock would end up calling itself.
  const call = link().call.bind(link())
  const marking = new Deferred<() => void>()
  vi.spyOn(link(), 'call').mockImplementation((asked) => {
    // The flag request is kept back and handed to the test, which lets it go with mark().
    if (asked.action.endsWith('UploadFlag')) marking.resolve(() => call(asked))
    else call(asked)
  })
  screen = run(() => of.registry.make(WatchActivityUploadController))
  const mark = await marking.promise
  await press('Cancel')
  // The dialog stays, but without buttons, until the watch has been told.
  expect(shown()).toMatchObject([{ buttons: [] }])
  mark()
  await expectReturn()
  expect(measured()[0][1]).toBe(1)
})

test('an hour whose summary was damaged on its way is read anew', async () => {
  await pair('RK-750')
  its.phone.watches.fill('week')
  // The answer counts as succeeded, so only its content can show the damage.
  const effect = { answer: '{"byteData":"AAAA"}', succeeded: true }
  fault({ action: 'getMeasurementSummaryLightData', skip: 3, effect })
  screen = run(() => of.registry.make(WatchActivityUploadController))
  expect(await press('OK')).toEqual(['Your activity has been uploaded'])
  await expectReturn()
  expect(web.cloud.look('SELECT start_date FROM pulse')).toHaveLength(measured()[0][0])
})

test('measurements that nobody can read are not offered again, those without a summary are, and a failure is told', async () => {
  await pair('RK-750')
  its.phone.watches.fill('week')
  // Two refusals in a row: the record is sent, sent once more, and then given up.
  for (const refusal of Array(2).fill(new Refusal(400, 'parse_error')))
    web.cloud.faults.answer('devicedata/pulses', refusal)
  fault({ action: 'getMeasurementSummaryLightData', skip: 3, effect: { answer: '{}', succeeded: true } })
  fault({ action: 'getSleepSummaryData', skip: 1, ...away })
  screen = run(() => of.registry.make(WatchActivityUploadController))
  expect(await press('OK')).toEqual([expect.stringContaining('Some of what your watch recorded couldn’t be uploaded')])
  expect(await press('OK')).toContain('The connection to the watch was lost')
  await expectReturn()
  const [[days, uploaded], [, nights]] = measured()
  const sent = web.cloud.journal.filter((request) => request.includes('devicedata/pulses')).length
  // The record without a summary isn't sent, which leaves days - 1, and the refused one goes out
  // twice, which makes days requests again. It is flagged although refused, so days - 1 are
  // flagged. One night got through before the watch went away.
  expect([sent, uploaded, nights]).toEqual([days, days - 1, 1])
})
