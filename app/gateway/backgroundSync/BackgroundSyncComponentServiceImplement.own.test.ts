/*
 * Checks which listener hears which report of the background runner, and how a failure's text
 * becomes separate error layers. Before each test a fake shell is installed that answers nothing
 * by itself but keeps the two callbacks of the latest `exec`. A test therefore has to register a
 * listener first, and then plays the runner by calling `succeed` or `fail` with text.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Answer } from '@/base/shell'
import { BackgroundSyncComponentServiceError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { BackgroundSyncComponentServiceImplement } from './BackgroundSyncComponentServiceImplement'

/** The runner's last question, and the ways to answer it. */
let succeed: Answer
let fail: Answer
let heard: unknown[][]

beforeEach(() => {
  heard = []
  globalThis.nativeShell = {
    platform: 'iOS',
    // Service, action and arguments are left out here, so these tests say nothing about what the
    // runner is asked.
    exec: (success, failure) => {
      succeed = success
      fail = failure
    },
  }
})

/**
 * The label takes the first place in each entry and moves the arguments up by one: the web layer,
 * third argument of an error callback, is found at `heard[1][3]`.
 */
const note =
  (who: string) =>
  (...given: unknown[]) =>
    void heard.push([who, ...given])
const bridge = new BackgroundSyncComponentServiceImplement()
const listenTo = {
  background: () => bridge.setBackgroundSyncEventCallback(note('progress'), note('event'), note('error')),
  activity: () => bridge.setActivitySyncEventCallback(note('progress'), note('event'), note('error')),
  firmware: () => bridge.setFWUpdateEventCallback(note('progress'), note('error')),
}

// The rows with 0, -1 and null mark the borders: 0 and -1 are real progress, while null lets an
// activity report fall through to its event type.
test.each<[kind: keyof typeof listenTo, report: string, heard: unknown[][]]>([
  ['background', '{"progress":40,"status":2,"eventType":2}', [['progress', { progress: 40, status: 2 }]]],
  ['background', '{"progress":null}', [['progress', { progress: null, status: undefined }]]],
  ['background', '{"eventType":2}', [['event', 2]]],
  ['background', '{"workoutData":17}', []],
  ['activity', '{"progress":0}', [['progress', 0]]],
  ['activity', '{"progress":null,"eventType":2}', [['event', 2]]],
  ['firmware', '{"fwUpdatePhaseType":0,"progress":-1}', [['progress', -1, 0, undefined]]],
  ['firmware', '{"progress":50}', []],
  ['activity', 'what?', [['error', null, null, null, null]]],
])('%s hears of %s', (kind, report, expected) => {
  listenTo[kind]()
  succeed(report)
  expect(heard).toEqual(expected)
})

test('a failure comes back with its layers as they were on the other page', () => {
  listenTo.background()
  fail('{"syncError":{"errorCode":2},"webError":null,"more":1}')
  fail(`{"webError":{"errorCode":${WebErrorCode.TIME_OUT_ERROR}}}`)
  fail('{}')
  fail('what?')
  expect(heard[0]).toEqual(['error', null, null, null, new BackgroundSyncComponentServiceError(2)])
  expect(heard[1][3]).toMatchObject({ errorCode: WebErrorCode.TIME_OUT_ERROR, extendedErrorCode: null })
  expect(heard.slice(2)).toEqual([
    ['error', null, null, null, null],
    ['error', null, null, null, null],
  ])
})
