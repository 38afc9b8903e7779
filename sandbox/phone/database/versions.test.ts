/*
 * Checks that a database file with the former tables is brought up to date when it is opened. The
 * test writes such a file by hand in place of the phone's own, turns the phone on and asks through
 * the ordinary actions what has become of the rows.
 */
import { join } from 'node:path'
import Sqlite from 'better-sqlite3'
import { expect, test } from 'vitest'
import { withDatabase } from './withDatabase'

const { its, call, read, turnOn } = withDatabase()

/** As they were before files had a version: nights and measurements could be there twice. */
const formerTable = (name: string) => `
  CREATE TABLE ${name} (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user TEXT NOT NULL,
    body TEXT NOT NULL,
    resource_id TEXT AS (nullif(body ->> 'id', '')) STORED,
    started TEXT AS (substr(body ->> 'startDatetime', 1, 19)) STORED,
    ended TEXT AS (substr(body ->> 'endDatetime', 1, 19)) STORED,
    UNIQUE (resource_id, user)
  );
  CREATE INDEX ${name}_start ON ${name} (user, started);`
const formerParts = `
  CREATE TABLE pulse_part (
    owner INTEGER NOT NULL REFERENCES pulse ON DELETE CASCADE, name TEXT NOT NULL, body, PRIMARY KEY (owner, name)
  );
  CREATE TABLE device_value (name TEXT PRIMARY KEY, value) WITHOUT ROWID;`

test('a file from before there were versions opens with all that is in it, each night and measurement once', async () => {
  its.phone.reinstallApp()
  its.phone.turnOff()
  // This is the path that `turnOn` gives the phone, so the phone opens what is written here. It is
  // turned off before and the connection closed after, so that the two don't hold the file
  // together.
  const former = new Sqlite(join(its.folder, 'phone.sqlite'))
  former.exec(formerTable('sleep') + formerTable('pulse') + formerParts)
  const night = { startDatetime: '2024-05-01T23:00:00+09:00', endDatetime: '2024-05-02T06:30:00+09:00', durationL4: 40 }
  // The nap ends with the night but starts later, so it is a sleep of its own on the same day of
  // waking up.
  const nap = { ...night, startDatetime: '2024-05-02T05:00:00+09:00' }
  const store = (table: string, record: object) =>
    former.prepare(`INSERT INTO ${table} (user, body) VALUES ('runner', ?)`).run(JSON.stringify(record))
  for (const table of ['sleep', 'pulse']) {
    // Ids run from 1 to 5 in each table: 1 and 2 are the night, 3 to 5 the nap.
    for (const record of [{ ...night, id: 'known to the web' }, night, nap, nap, nap]) store(table, record)
  }
  // Sleep 5 goes, so the last nap is 4 among the sleeps but 5 among the pulses.
  former.exec(`DELETE FROM sleep WHERE id = 5; INSERT INTO device_value VALUES ('lastLoginUserId', '"runner"');`)
  for (const owner of [1, 2, 5]) former.prepare(`INSERT INTO pulse_part VALUES (?, 'DeviceInfo', '{}')`).run(owner)
  former.close()
  await turnOn()

  expect(await call('getLastLoginUserId')).toBe('runner')
  // The night stays as 1, which the web knows, and the nap as 4, the last one; 40 and 40 make 80.
  expect(await call('getSleepDailyInfoList', 'runner', '2024-05-02', '2024-05-02')).toMatchObject([
    { durationL4: 80, sleepItems: [{ sleepId: 1, id: 'known to the web' }, { sleepId: 4 }] },
  ])
  expect(await read('getPulseInfoList', 'runner', null, '2024-05-01', '2024-05-02')).toHaveLength(2)
  // Pulse 2 gave way to 1, and its part went with it.
  expect(await Promise.all([1, 2, 5].map((id) => call('getPulseDeviceInfo', id)))).toEqual(['{}', null, '{}'])
  // What was deleted may still be spoken of by its id.
  expect(await call('registerSleepInfo', 'runner', '{"startDatetime":"2024-05-03T01:00:00+09:00"}')).toBe(6)
})
