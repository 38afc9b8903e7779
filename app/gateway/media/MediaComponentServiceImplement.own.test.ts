import { afterEach, expect, test, vi } from 'vitest'
import type { Answer } from '@/base/shell'
import { MediaError } from '@/domain/entity/error/MediaComponentServiceError'
import { MediaComponentServiceImplement } from './MediaComponentServiceImplement'

const media = new MediaComponentServiceImplement()
const ask = {
  access: () => media.requestAuthorization({ read: true, write: true }),
  pick: () => media.getPicture({ quality: 50, targetWidth: 1920, targetHeight: 1920, correctOrientation: true }),
  save: () => media.saveImage('data:,', 'Orvanta'),
}
const codeOf = (asked: Promise<unknown>) =>
  asked.then(
    () => null,
    ({ errorCode }: { errorCode: MediaError }) => errorCode,
  )
const answerWith = (answer: (succeed: Answer, fail: Answer) => void) => vi.stubGlobal('nativeShell', { exec: answer })
afterEach(() => vi.useRealTimers())

const { PERMISSION_DENIAL, USER_CANCEL, SYSTEM_ERROR, READ_SYSTEM_ERROR, WRITE_SYSTEM_ERROR } = MediaError
const { PHOTO_READ_DISC_FULL, PHOTO_WRITE_DISC_FULL, PHOTO_READ_ILLEGAL_FILE } = MediaError
/**
 * In each of these lists the codes stand in the order access, choice, saving. An operation without
 * a code of its own for a reason gives its general one.
 */
const refused = [PERMISSION_DENIAL, PERMISSION_DENIAL, PERMISSION_DENIAL]
const full = [SYSTEM_ERROR, PHOTO_READ_DISC_FULL, PHOTO_WRITE_DISC_FULL]
const illegal = [SYSTEM_ERROR, PHOTO_READ_ILLEGAL_FILE, WRITE_SYSTEM_ERROR]
const cancelled = [SYSTEM_ERROR, USER_CANCEL, WRITE_SYSTEM_ERROR]
const unknown = [SYSTEM_ERROR, READ_SYSTEM_ERROR, WRITE_SYSTEM_ERROR]

// Phrases are found anywhere in the text, but only in the same case, so "No image selected" stays
// unknown. Where two match, permission goes before cancelling.
test.each<[failure: unknown, codes: MediaError[]]>([
  ['Permission Denial: This application is not allowed to access Photo data.', refused],
  ['requestAuthorization denied by user', refused],
  ['Open settings by user: no image selected', refused],
  ['Selection cancelled.', cancelled],
  ['no image selected', cancelled],
  ['No space left on device', full],
  ['Retrieved asset is nil', full],
  ['IOException: Unable to create bitmap! (0)', illegal],
  ['Unable to retrieve path to picture!', illegal],
  ['No image selected', unknown],
  [{ message: 'no image selected' }, unknown],
  [undefined, unknown],
])('%j is understood for access, choice and saving', async (failure, codes) => {
  answerWith((_, fail) => fail(failure))
  expect(await Promise.all([ask.access(), ask.pick(), ask.save()].map(codeOf))).toEqual(codes)
})

test('a photo that nobody says was saved counts as not saved, whatever comes later', async () => {
  vi.useFakeTimers()
  // One millisecond after the limit of 3000, so the time-out wins the race.
  answerWith((succeed) => setTimeout(succeed, 3001))
  // Handles the rejection before the clock moves, so it is never unhandled.
  const saved = codeOf(ask.save())
  await vi.advanceTimersByTimeAsync(5000)
  expect(await saved).toBe(WRITE_SYSTEM_ERROR)
})
