/*
 * Plays the linking of fitness services from the tap on a row to the changed flag, against a
 * simulated phone and cloud. `tap` gives the address that the browser would open, `agree` consents
 * there and gives the address leading back to the app, and opening that one on the phone should
 * complete the link. The tests then vary this path: a restart in between, foreign or repeated
 * returns, another user, refused codes and a web that fails. Both the rows and the requests in the
 * cloud's journal are checked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openModals } from '@/base/modals'
import { changeLanguage } from '@/base/translation'
import {
  DatastoreError,
  type DatastoreComponentServiceError,
} from '@/domain/entity/error/DatastoreComponentServiceError'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { MessageDialog } from '@/domain/usecase/shared/dialog/MessageDialogs'
import { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { LinkApplicationSettingsComponentServiceImplement } from '@/gateway/appControl/LinkApplicationSettingsComponentServiceImplement'
import { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { LinkApplicationSettingUseCaseServiceImplement } from './LinkApplicationSettingUseCaseServiceImplement'
import { dialogOfServices } from './linkFailures'

const { its, web } = withWebManager()
const open = vi.fn<(address: string, target: string) => void>()
let services: LinkApplicationSettingUseCaseServiceImplement

// The stubs must stand before the service is made and used. Open modals are shared by the whole
// module, so leftovers of an earlier test are closed first.
beforeEach(async () => {
  vi.clearAllMocks()
  vi.stubGlobal('window', { open })
  vi.stubGlobal('localStorage', its.phone.webStorage)
  openModals.forEach((modal) => modal.close())
  await changeLanguage('en')
  services = make()
  // Loads the addresses of the services; without them a tap would merely ask for the list again.
  await run(() => services.initLinkedAppList())
})

const make = () =>
  new LinkApplicationSettingUseCaseServiceImplement(
    web.manager,
    { getUserId: () => web.user },
    new LinkApplicationSettingsComponentServiceImplement(),
    new ModalDialogServiceImplement(),
    new BrowserStorageServiceImplement(),
  )
const run = <Answer>(act: () => Answer): Answer => its.page.run(act)
const dialogs = () => openModals.map(({ values }) => values as MessageDialog)
const linked = () =>
  services
    .enumerateLinkApplication1()
    .filter((row) => row.linkedFlag)
    .map((row) => row.view)
const requests = (method: string) =>
  web.cloud.journal.filter((asked) => asked.startsWith(method) && asked.includes('external_cooperations'))

/** Taps a row, and gives the address of the page that the phone's browser shows then. */
async function tap(view: string): Promise<string> {
  // An earlier call would end the wait below at once and give the address of the wrong row.
  open.mockClear()
  run(() => services.locate(view))
  await vi.waitUntil(() => open.mock.calls.length)
  return open.mock.calls[0][0]
}

/** Agrees on that page, and gives the address of the app to which it leads. */
async function agree(address: string): Promise<string> {
  const visitor = new Visitor()
  await visitor.open(address)
  return visitor.send({})
}

test('a service is linked on its own page, and unlinked once the user has said so twice', async () => {
  const address = await tap('traning-peaks')
  const state = address.split('&state=')[1]
  // The state is Base64 of a JSON text. Its random `uuid` ties the return to this attempt, and 5
  // is the service's id.
  expect(JSON.parse(atob(state))).toEqual({
    uuid: expect.stringMatching(/^[0-9a-f]{32}$/),
    system: 'halcyx-sp',
    service: 5,
  })
  expect(services.getPermissionBackKeyFlag()).toBe(false)
  its.phone.links.open(await agree(address))
  await vi.waitUntil(() => linked().length)
  expect(linked()).toEqual(['traning-peaks'])

  // The row is linked by now, so the same tap asks a question instead of opening the browser.
  run(() => services.locate('traning-peaks'))
  expect(services.getPermissionBackKeyFlag()).toBe(true)
  // The second button cancels: the back key is free again and no DELETE has gone out. The first
  // button, used below, unlinks.
  dialogs()[0].buttons[1].act()
  expect([services.getPermissionBackKeyFlag(), requests('DELETE')]).toEqual([false, []])
  run(() => services.locate('traning-peaks'))
  run(dialogs()[0].buttons[0].act)
  await vi.waitUntil(() => !linked().length)
  // The flag was cleared by the app itself; reading the list anew shows that the cloud has dropped
  // the link too.
  await run(() => services.initLinkedAppList())
  expect([linked(), dialogs()]).toEqual([[], []])
})

test('a service is linked also where the phone has no room left for notes', async () => {
  // The note for a restart can't be written, yet the `uuid` held in memory is enough while the app
  // stays open.
  vi.spyOn(its.phone.webStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  its.phone.links.open(await agree(await tap('strava')))
  await vi.waitUntil(() => linked().length)
  expect(linked()).toEqual(['strava'])
})

test('a consent outlives the app that the phone closes behind the browser', async () => {
  const address = await agree(await tap('strava'))
  // The page is gone before the address arrives, so the return has to wait on the phone until the
  // new instance listens.
  its.phone.links.pageGone('main')
  its.phone.links.open(address)
  // A new instance has an empty `createdUUID` and must take the attempt from the browser storage.
  services = make()
  run(() => services.goOnAfterRestart())
  await vi.waitUntil(() => linked().length)
  expect(linked()).toEqual(['strava'])
  // Nobody else is awaited.
  services = make()
  // The first return erased the stored note, so this instance finds nothing to wait for.
  run(() => services.goOnAfterRestart())
  expect(services['createdUUID']).toBe('')
})

test('a return that belongs to nobody leaves whoever is out awaited, who is linked once', async () => {
  const former = await agree(await tap('runkeeper'))
  const address = await agree(await tap('strava'))
  // These are the return of a superseded attempt, a state the app never wrote, and a refusal
  // without any state.
  for (const other of [former, address.replace(/state=.*/, 'state=%7B%7D'), 'orvanta://link?error=access_denied']) {
    its.phone.links.open(other)
    // A foreign return uses up the listener. The next address may come only once the service
    // listens again.
    await vi.waitUntil(() => its.phone.links['waiting'].has('link'))
  }
  its.phone.links.open(address)
  await vi.waitUntil(() => linked().length)
  // `createdUUID` was emptied by the first return, so the same address sent twice makes one PUT.
  its.phone.links.open(address)
  expect([linked(), requests('PUT').length, dialogs()]).toEqual([['strava'], 1, []])
})

test('whoever consents after somebody else has logged in links nothing to that account', async () => {
  const address = await agree(await tap('strava'))
  const put = vi.spyOn(web.manager, 'updateExternalCooperation')
  // `listen` remembered the user who went out; a different id at the return makes it drop the
  // consent.
  vi.spyOn(services['settings'], 'getUserId').mockReturnValue('somebody else')
  its.phone.links.open(address)
  await run(() => services.initLinkedAppList())
  expect(put).not.toHaveBeenCalled()
})

test('who came back too late to a closed app can link the service the next time', async () => {
  const late = await agree(await tap('strava'))
  its.phone.links.pageGone('main')
  its.phone.links.open(late)
  // Wipes the stored note, so the new instance doesn't know of the attempt whose late return still
  // waits on the phone.
  its.phone.webStorage.setItem('com.velmora.orvanta.browser-storage.link-outing', 'null')
  services = make()
  await run(() => services.initLinkedAppList())
  its.phone.links.open(await agree(await tap('strava')))
  // Waiting for a dialog as well lets a failure show in the comparison below instead of in a
  // timeout.
  await vi.waitUntil(() => linked().length || dialogs().length)
  expect([linked(), dialogs()]).toEqual([['strava'], []])
})

test('a phone that keeps listening for older attempts neither links twice nor complains', async () => {
  const calls: ((answer: object) => void)[] = []
  // Collects the callbacks instead of calling a phone, so that the test can answer old ones at
  // will.
  vi.stubGlobal('nativeShell', { platform: 'iOS', exec: (success: (answer: object) => void) => calls.push(success) })
  const put = vi.spyOn(web.manager, 'updateExternalCooperation').mockImplementation(() => {})
  for (const view of ['runkeeper', 'strava']) {
    services.locate(view)
    // This first answer reports that listening has begun, and only then does the service open the
    // browser.
    calls.at(-1)!({ async: false, status: 'OK' })
  }
  const state = open.mock.calls.at(-1)![0].split('&state=')[1]
  // Four answers, all with the state of 'strava': the listener of 'runkeeper' fails on its older
  // `uuid`, the other one links once, and the repeats find `createdUUID` empty.
  for (const answer of [...calls, ...calls]) answer({ async: true, status: 'OK', code: 'c', state })
  expect(put.mock.calls.map(([, code, link]) => [code, link.serviceId])).toEqual([['c', 2]])
})

test('who turns back on the other page is told nothing and may yet agree; a refused code is told with its own', async () => {
  const address = await tap('strava')
  its.phone.links.open('orvanta://link?error=access_denied')
  // After the refusal the service listens again with the same `uuid`, so a consent from the first
  // address still counts.
  its.phone.links.open(await agree(address))
  await vi.waitUntil(() => linked().length)
  const again = await agree(await tap('runkeeper'))
  expect(dialogs()).toEqual([])
  // The state stays genuine, so the return is accepted and it is the cloud that refuses the code.
  its.phone.links.open(again.replace(/code=[^&]+/, 'code=guessed'))
  await vi.waitUntil(() => dialogs().length)
  expect(dialogs()[0].code).toBe('60-0140-1001')
  expect([linked(), services.loadingFlag]).toEqual([['strava'], false])
})

test('without the list the rows stay as they were known, or say nothing until a tap can ask for it again', async () => {
  its.phone.links.open(await agree(await tap('strava')))
  await vi.waitUntil(() => linked().length)
  const fail = async () => {
    web.cloud.faults.answer('/external_cooperations/', new Refusal(503, 'system_maintenance'))
    await run(() => services.initLinkedAppList())
    expect(dialogs()[0].code).toMatch(/^61-0140-7002/)
  }
  await fail()
  expect(linked()).toEqual(['strava'])

  services = make()
  await fail()
  // Undefined means not known yet, as opposed to false for a service known to be unlinked.
  expect(services.enumerateLinkApplication1().map((row) => row.linkedFlag)).toEqual(Array(4).fill(undefined))
  open.mockClear()
  // Without an address the tap loads the list instead, which shows the link made earlier; no
  // browser opens.
  run(() => services.locate('strava'))
  await vi.waitUntil(() => linked().length)
  expect(open).not.toHaveBeenCalled()
})

test('other screens get the plain list, or what to tell', async () => {
  const links = await run(() => services.getLinkedAppList())
  expect(links.map(({ serviceId, cooperationSetting }) => [serviceId, cooperationSetting])).toContainEqual([2, null])
  web.cloud.isReachable = false
  // The failure goes to the caller as an `ErrorObject`. No dialog opens, because only the
  // service's own actions report failures themselves.
  await expect(run(() => services.getLinkedAppList())).rejects.toEqual({
    dialog: ['EMSG_WEB_COM', 'GMSG_CHECK_NETWORK_CONNECTION'],
    code: String(WebErrorCode.TIME_OUT_ERROR),
  })
  expect([services.loadingFlag, dialogs()]).toEqual([false, []])
  const full = { errorCode: DatastoreError.DB_DISC_FULL_ERROR } as DatastoreComponentServiceError
  // With no web error given, the datastore's code decides the message.
  expect(services.errorCheck(full, null).dialog).toEqual(['EMSG_DB_READ', 'EMSG_MEMORY_ALLOCATION'])
})

// Codes without a message of their own, and a missing code, end in 'EMSG_WEB_OTHER_ERROR'.
test.each<[number | undefined, message: string]>([
  [WebErrorCode.COMMON_STRAVA_SERVICE_UNAVAILABLE, 'EMSG_MAINTENANCE'],
  [WebErrorCode.GATEWAY_TIMEOUT, 'EMSG_WEB_NOT_RESPOND'],
  [WebErrorCode.COMMON_STRAVA_INTERNAL_SERVER_ERROR, 'EMSG_WEB_NOT_RESPOND'],
  [WebErrorCode.POST_MEALS_USER_NOT_FOUND, 'EMSG_WEB_USER_NOT_EXIST'],
  [HealthError.NETWORK_ERROR, 'EMSG_WEB_OTHER_ERROR'],
  [undefined, 'EMSG_WEB_OTHER_ERROR'],
])('failure %j is told as %s', (code, message) => {
  expect(dialogOfServices(code)[0]).toBe(message)
})
