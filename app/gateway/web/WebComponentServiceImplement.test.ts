/*
 * Runs the web component against a sandbox cloud and checks how its operations end. Faults set on
 * the cloud replace or hold back an answer, and the tests then look at which callback ran, how
 * often and with which error. A fresh server is started before each test and stopped after it, so
 * no fault outlives its test.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { Refusal } from '@sandbox/cloud/Refusal'
import { Reply } from '@sandbox/cloud/resource'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const page = (status: number) => new Reply('<html>Please log in</html>', { 'Content-Type': 'text/html' }, status)
const detail = { id: '10-0602-9901', type: 0 }

// The status is noted before the body is read, so an answer that can't be read still reports its
// 200. What was thrown goes to the console only, which leaves reason and detail null.
test.each<[string, answer: unknown, error: object]>([
  [
    'a refusal',
    new Refusal(400, 'validation_error', detail),
    { httpStatusCode: 400, reason: 'validation_error', detail },
  ],
  ['a page in place of a reason', page(502), { httpStatusCode: 502, reason: null, detail: null }],
  ['a page that calls itself a success', page(200), { httpStatusCode: 200, reason: null, detail: null }],
  ['an answer without its list', { total: 3 }, { httpStatusCode: 200, reason: null, detail: null }],
])('%s is a failure, told once and after the call', async (_, answer, error) => {
  served.cloud.faults.answer('/meals/', answer)
  const [succeed, fail] = [vi.fn(), vi.fn()]
  served.component.getMeals(served.token, served.user, null, succeed, fail)
  // The callbacks hang on a promise, so none can run before the operation returns.
  expect(fail).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(fail).toHaveBeenCalled())
  // A whole further request goes by before the count, so that a second callback of the first one
  // would show.
  await served.call(served.component.getMeals, null)
  expect(fail.mock.calls).toEqual([[{ ...error, isTimeoutErrorOccured: false }]])
  expect(succeed).not.toHaveBeenCalled()
})

test('an empty answer is no record, but does where none is wanted', async () => {
  const { cloud, call, component } = served
  cloud.faults.answer('GET /1/users/', new Reply('', {}))
  // An empty body becomes null, and reading members of null throws.
  await expect(call(component.getUserInfo)).rejects.toMatchObject({ httpStatusCode: 200, reason: null })
  cloud.faults.answer('DELETE', new Reply('', {}, 204))
  expect(await call(component.deleteMeal, 'eaten')).toBeNull()
})

test('without an answer the time runs out', async () => {
  // It needs a short time-out of its own, and its own stop, as afterEach ends only the shared
  // server.
  const { cloud, call, component, stop } = await serveComponent({ timeout: 50 })
  onTestFinished(stop)
  const silence = { httpStatusCode: -1, reason: null, detail: null, isTimeoutErrorOccured: true }
  cloud.faults.hold('/meals/')
  await expect(call(component.getMeals, null)).rejects.toEqual(silence)
  // An unreachable server gives status -1 just as a silent one does, so both count as time-outs.
  cloud.isReachable = false
  await expect(call(component.getMeals, null)).rejects.toEqual(silence)
})

test('the log tells how a request went, and nothing of the user', async () => {
  const log = vi.spyOn(console, 'log')
  onTestFinished(() => log.mockRestore())
  const { call, component } = served
  const { emailAddress } = await call(component.getUserInfo)
  const logged = log.mock.calls.flat().join('\n')
  // Matches only a size from 100 to 999 logged directly before the status, so it depends on the
  // member order in httpPromiseValueLog.
  expect(logged).toMatch(/"size":\d{3},"status":200/)
  expect(logged).not.toContain(emailAddress)
})

test('what a callback throws reaches no other callback', async () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => {})
  onTestFinished(() => report.mockRestore())
  const fail = vi.fn()
  const broken = new Error('broken screen')
  // The success and error handlers stand side by side in one then, so this error skips the error
  // callback and reaches the catch behind them.
  const succeed = () => {
    throw broken
  }
  served.component.getMeals(served.token, served.user, null, succeed, fail)
  await vi.waitFor(() => expect(report).toHaveBeenCalledWith(expect.any(String), broken))
  expect(fail).not.toHaveBeenCalled()
})

test('the reason of a failure is found in bytes too', async () => {
  // The error callback resolves the promise. Detail stays null because only the code is taken out
  // of bytes.
  const error = new Promise((resolve) => served.component.getAGPSData('wrong', () => {}, resolve))
  expect(await error).toMatchObject({ httpStatusCode: 401, reason: 'access_token_verification_failed', detail: null })
})
