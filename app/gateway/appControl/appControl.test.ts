/*
 * Tests how pages and the phone's shell talk to each other, mostly against a simulated phone. The
 * first tests open the app's own addresses and check which callback hears what; a table then feeds
 * bare answers to the callbacks without that phone. The last test sends notices on two phones, one
 * of them Android, and compares the lists that they show. Calls go through `page.run` wherever a
 * simulated phone has to answer them.
 */
import { join } from 'node:path'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { NotificationSubject } from '@/domain/manager/notification/NotificationSubject'
import { withDatabase } from '@sandbox/phone/database/withDatabase'
import { Phone } from '@sandbox/phone/Phone'
import { ApplicationUtilityServiceImplement } from './ApplicationUtilityServiceImplement'
import { AppNotificationComponentServiceImplement } from './AppNotificationComponentServiceImplement'
import { AuthDeeplinkComponentServiceImplement } from './AuthDeeplinkComponentServiceImplement'
import { AuthDeeplinkResultsType as Result } from './AuthDeeplinkResultsType'
import { LinkApplicationSettingsComponentServiceImplement } from './LinkApplicationSettingsComponentServiceImplement'

const { its } = withDatabase()
const login = new AuthDeeplinkComponentServiceImplement()
const link = new LinkApplicationSettingsComponentServiceImplement()

/** Gathers what a callback hears, each time one thing more. */
function listen() {
  // A queue: what is told before anybody asks waits here, and `next` takes the oldest first.
  const heard: unknown[][] = []
  const next = async () => {
    // An empty queue has length 0, which is falsy, so the wait goes on until something is heard.
    await vi.waitUntil(() => heard.length)
    return heard.shift()
  }
  return { tell: (...values: unknown[]) => void heard.push(values), next }
}

test('somebody returns from the log-in and from another service, each to whom it concerns', async () => {
  const [ofLogin, ofLink] = [listen(), listen()]
  its.page.run(() => login.setDeeplink(ofLogin.tell))
  its.page.run(() => link.linkedApp(ofLink.tell))
  // Both kicks are taken first, as the shell notices a return only after them.
  expect(await ofLogin.next()).toEqual([{}, Result.KICK_SUCCESS])
  expect(await ofLink.next()).toEqual([Result.KICK_SUCCESS, null, null, 0])

  // The link returns first although the log-in began to wait first, so the address decides who is
  // told. `c%2F1` arrives decoded as `c/1`, and the `sid` as a number.
  its.phone.links.open('orvanta://link?code=c%2F1&state=s1&sid=7')
  expect(await ofLink.next()).toEqual([Result.RETURN_SUCCESS, 's1', 'c/1', 7])
  its.phone.links.open('orvanta://login?code=c2&state=s2')
  expect(await ofLogin.next()).toEqual([{ code: 'c2', state: 's2' }, Result.RETURN_SUCCESS])
})

test('who turns back or no longer waits gets no code', async () => {
  const { tell, next } = listen()
  its.page.run(() => login.setDeeplink(tell))
  await next()
  its.phone.links.open('orvanta://login?error=access_denied&state=s')
  // A refusal gives the empty object: not even the state comes along.
  expect(await next()).toEqual([{}, Result.SYSTEM_ERROR])

  its.page.run(() => login.setDeeplink(tell))
  await next()
  its.page.run(() => login.clearDeeplink(tell))
  expect(await next()).toEqual([{}, Result.KICK_SUCCESS])
  its.phone.links.open('orvanta://login?code=c&state=s')
  // The second wait shares the queue, so that its kick can prove the silence of the log-in: a
  // return told to the cleared callback would be heard in its place.
  its.page.run(() => link.linkedApp(tell))
  expect(await next()).toEqual([Result.KICK_SUCCESS, null, null, 0])
})

// `async: true` marks a return for those who wait, but clearing knows only kicks. So the same OK
// is `RETURN_SUCCESS` for `set` and `KICK_SUCCESS` for `clear`. The status must be in capitals,
// and no answer at all is a failed kick.
test.each([
  { answer: { async: false, status: 'ok' }, set: Result.KICK_ERROR, clear: Result.KICK_ERROR },
  { answer: { status: 'OK' }, set: Result.KICK_SUCCESS, clear: Result.KICK_SUCCESS },
  { answer: { async: true, status: 'OK' }, set: Result.RETURN_SUCCESS, clear: Result.KICK_SUCCESS },
  { answer: { async: true }, set: Result.RETURN_ERROR, clear: Result.KICK_ERROR },
  { answer: undefined, set: Result.KICK_ERROR, clear: Result.KICK_ERROR },
])('$answer is understood', ({ answer, set, clear }) => {
  // Answers within the call itself, so all three results are there, in order, when they are
  // compared.
  vi.stubGlobal('nativeShell', { platform: 'iOS', exec: (success: (value: unknown) => void) => success(answer) })
  onTestFinished(() => void vi.unstubAllGlobals())
  const tell = vi.fn()
  login.setDeeplink(tell)
  // This callback gets the result first; it is moved to second place, where the comparison reads
  // it.
  link.linkedApp((result) => tell({}, result))
  login.clearDeeplink(tell)
  expect(tell.mock.calls.map(([, result]) => result as Result)).toEqual([set, set, clear])
})

/**
 * Kept outside the test so that the phone is turned off even when an expectation fails.
 */
let android: Phone | undefined
afterEach(() => {
  android?.turnOff()
  android = undefined
})

test('the phone shows a notice for each subject, and Android’s lasting one', async () => {
  // The second phone needs a database file of its own beside the first one's.
  android = new Phone({ database: join(its.folder, 'android.sqlite'), platform: 'Android' })
  for (const phone of [its.phone, android]) {
    const page = phone.openPage('main')
    const [notifications, utility] = page.run(() => [
      new AppNotificationServiceImplement(new AppNotificationComponentServiceImplement()),
      new ApplicationUtilityServiceImplement(),
    ])
    const push = (subject: NotificationSubject, message: string) =>
      page.run(() =>
        notifications.pushNotification(Object.assign(notifications.makeNotificationContent(subject), { message })),
      )
    push(NotificationSubject.FirmwareUpdate, 'Old')
    // The same subject again: only this message may remain in the list.
    push(NotificationSubject.FirmwareUpdate, 'New firmware')
    push(NotificationSubject.ActivityGoalProgress, 'Half way')
    push(NotificationSubject.AndroidBackgroundStatus, 'At work')
    const firmware = { id: '0', title: null, message: 'New firmware' }
    const lasting = phone === android ? [{ message: 'At work' }] : []
    // On arrays `toMatchObject` also compares the length, so a notice too many fails here.
    expect(phone.notifications.list).toMatchObject([firmware, { id: '3' }, ...lasting])

    // Both pages share them.
    phone.openPage('background').run(() => notifications.deleteNotification(NotificationSubject.FirmwareUpdate))
    expect(phone.notifications.list).toMatchObject([{ id: '3' }, ...lasting])
    page.run(() => notifications.deleteAllNotification())
    page.run(() => notifications.showNotificationSetting())
    // With all notices deleted, asking for the setting leaves one entry on Android and none on the
    // other phone.
    expect(phone.notifications.list).toHaveLength(phone === android ? 1 : 0)
    page.run(() => utility.openAppStore())
    expect(phone.notifications.list).toMatchObject([{ message: expect.stringContaining('store') }])
  }
})
