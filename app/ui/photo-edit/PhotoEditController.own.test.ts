/*
 * Tests the controller of the photo screen with fakes for its surroundings, except for the back
 * key service, which is real. The fake picker leaves its promise open and puts give and refuse
 * into answerPicker, so the test decides when and how it answers; each new request replaces that
 * pair. The controller is made and mounted before each test, which already asks for the first
 * photo. Timers are faked, so time passes only when a test advances it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MediaComponentServiceError, MediaError } from '@/domain/entity/error/MediaComponentServiceError'
import type { PhotoEditUseCaseServiceImplement } from '@/domain/usecase/photo-edit/PhotoEditUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { PhotoEditController } from './PhotoEditController'

// Only a browser can draw.
vi.mock('./PhotoCanvas', () => ({
  PhotoCanvas: class {
    showPhoto = async () => {}
    compose = () => 'data:image/jpeg;base64,'
    close() {}
  },
}))

const { USER_CANCEL, PERMISSION_DENIAL, READ_SYSTEM_ERROR, PHOTO_READ_DISC_FULL } = MediaError
const [pop, requestReview] = [vi.fn(), vi.fn()]
const dialogs: (() => void)[] = []
let answerPicker: { give: (address: string) => void; refuse: (code: MediaError) => void }
let screen: PhotoEditController

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  // A bare EventTarget is enough to carry the 'resume' event that the last test sends.
  vi.stubGlobal('document', new EventTarget())
  vi.stubGlobal('nativeShell', { platform: 'iOS' })
  dialogs.length = 0
  const useCase = {
    createFrames: async () => [],
    requestGetLocalImage: () =>
      new Promise((give, reject) => {
        answerPicker = { give, refuse: (code) => reject(new MediaComponentServiceError(code)) }
      }),
    sharePhoto: () => new Promise((resolve) => setTimeout(() => resolve(true), 30_000)),
  } as unknown as PhotoEditUseCaseServiceImplement
  screen = new PhotoEditController(
    useCase,
    { isMultiSportsSummary: () => false, cancel: async () => {} },
    { requestReview },
    {
      // Shows nothing and keeps the close callback, which a test calls in place of the user.
      errorDialogOpen: (_: unknown, close: () => void) => dialogs.push(close),
    } as unknown as ModalDialogServiceImplement,
    { pop } as unknown as ViewHistoryUseCaseServiceImplement,
    new BackKeyService(),
    () => [] as never,
  )
  screen.mounted()
})
afterEach(() => vi.useRealTimers())
/**
 * Advancing by 0 ms lets pending promise callbacks run without time passing.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)

test.each<[code: MediaError, isTold: boolean]>([
  [USER_CANCEL, false],
  [PERMISSION_DENIAL, false],
  [READ_SYSTEM_ERROR, true],
  [PHOTO_READ_DISC_FULL, true],
])('without a first photo (%i) the screen is left, with another one missing it stays', async (code, isTold) => {
  const fail = async () => {
    answerPicker.refuse(code)
    await settle()
    expect(dialogs.length).toBe(isTold ? 1 : 0)
    // Takes the callback out, so the count starts at 0 for the next failure. Without a dialog
    // there is nothing to call.
    dialogs.pop()?.()
    await settle()
  }
  await fail()
  expect(pop).toHaveBeenCalledTimes(1)

  void screen.changePhoto()
  answerPicker.give('photo')
  await settle()
  // Has to come before fail(), because this request supplies the refuse that fail() uses.
  void screen.changePhoto()
  await fail()
  expect(pop).toHaveBeenCalledTimes(1)
  expect([screen.isLoading, screen.hasPhoto]).toEqual([false, true])
})

test('a picker that never answers can be left after ten seconds, and opened again', async () => {
  screen.back()
  expect(pop).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(10_000)
  // Taken before the next request replaces the pair. Refusing with it is a late answer of the
  // first picker, which must neither leave the screen nor disturb the second one.
  const { refuse } = answerPicker
  void screen.changePhoto()
  refuse(USER_CANCEL)
  await settle()
  expect(pop).not.toHaveBeenCalled()
  answerPicker.give('photo')
  await settle()
  expect(screen.hasPhoto).toBe(true)
  screen.back()
  expect(pop).toHaveBeenCalledTimes(1)
})

test.each(['iOS', 'Android'])('who has taken time to post it may be asked for a review, on %s', async (platform) => {
  vi.stubGlobal('nativeShell', { platform })
  const comeBack = () => document.dispatchEvent(new Event('resume'))
  answerPicker.give('photo')
  await settle()
  void screen.post()
  // Sharing takes 30,000 ms here, so 1 ms is still missing when the user comes back.
  await vi.advanceTimersByTimeAsync(29_999)
  comeBack()
  expect(requestReview).not.toHaveBeenCalled()
  void screen.post()
  await vi.advanceTimersByTimeAsync(30_000)
  comeBack()
  comeBack()
  // By now 59,999 ms have passed, enough for both posts. On Android the two returns in a row bring
  // one request, not two.
  expect(requestReview.mock.calls.length).toBe(platform === 'iOS' ? 2 : 1)
})
