/*
 * Lists medals, marks them as read, removes them and has new ones judged. Two calls lead to the
 * judge, one for all that has changed since the last time and one for a single workout marked as a
 * race; both only say what counts as new and answer with what was won. The time of the last
 * judgement is kept as a record of the user, so calling for news also moves the mark for the next
 * call.
 */
import {
  PersonalRecordDisplayOrder,
  PersonalRecordKindPriority,
  type PersonalRecordKind,
} from '@/domain/entity/constant/medalsAndPlans'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { isFlag, isOneOf, isText, readFields, readNumber, readPage, serverTime } from '@sandbox/cloud/asked'
import { changeRow, findOwn, identity, removeOwn, shown } from '@sandbox/cloud/entries/rows'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { findUserRecord, storeUserRecord } from '@sandbox/cloud/userRecords'
import { judge, type Medal } from './judge'
import { medalKinds } from './medalKinds'

const path = '/1/halcyx/users/{user}'

/** Medals for the best that somebody has done. */
export const medals: Slice = {
  schema: `CREATE TABLE medal (
    ${identity}, kind, event, read NOT NULL DEFAULT 0, workout_id, achieved_datetime,
    achieved_value, achieved_value_centisecond, time_achieved_value, time_achieved_value_centisecond,
    distance_achieved_value, swim_achieved_value, UNIQUE (user, kind)
  );`,
  resources: {
    [`GET ${path}/records/`]: findMedals,
    [`PUT ${path}/records/{id}`]: markRead,
    [`DELETE ${path}/records/{id}`]: (request) => void removeOwn(request, 'medal'),
    [`POST ${path}/calc_records_achievement/`]: judgeNews,
    [`POST ${path}/calc_records_type/`]: judgeRace,
  },
}

/**
 * The database holds read as 0 or 1, but the app is told true or false.
 */
const describe = (medal: Medal) => ({ ...shown(medal), read: medal.read === 1 })

/** On the list of medals, and where new ones are announced. */
const orders = new Map([
  [1, PersonalRecordDisplayOrder],
  [2, PersonalRecordKindPriority],
])
/**
 * The sport decides first, and the given order only among medals of the same sport. The list
 * passed in stays as it was.
 */
const sortBy = (order: Readonly<Record<PersonalRecordKind, number>>, found: readonly Medal[]): Medal[] =>
  found.toSorted((one, other) => one.event - other.event || order[one.kind] - order[other.kind])

function findMedals(request: CloudRequest) {
  const order = orders.get(readNumber(request, 'order_type') ?? 1)
  if (!order) throw new Refusal(400, 'records_unknown_order_type')
  // The order comes from tables in the code and not from a column, so all medals are read and
  // sorted before the page is cut.
  const found = request.database.prepare<unknown[], Medal>('SELECT * FROM medal WHERE user = ?').all(request.path.user)
  // Without a limit the slice runs to the end of the list.
  const [limit, offset] = readPage(request, Infinity)
  return {
    items: sortBy(order, found)
      .slice(offset, offset + limit)
      .map(describe),
  }
}

function markRead(request: CloudRequest) {
  const medal = findOwn<Medal>(request, 'medal')
  if (!medal) throw new Refusal(404, 'records_not_found')
  // A request that doesn't mention read leaves it as it is.
  const { read = medal.read } = readFields<{ read: boolean }>(request, { read: isFlag })
  return describe(changeRow(request.database, 'medal', medal.id, { read }))
}

/** The record of a user that tells when it was. */
export const lastJudgement = 'last_judgement'

/** What has come since the last time is judged. The first time there is nothing to compare it with. */
function judgeNews(request: CloudRequest) {
  const { user } = request.path
  const { database, now } = request
  const { weekday_id = WeekdayId.MONDAY } = readFields<{ weekday_id: WeekdayId }>(request, {
    weekday_id: isOneOf(WeekdayId),
  })
  const last = findUserRecord(database, user, lastJudgement) as { time: string } | null
  // The old time has to be read before this line replaces it, or nothing but the present second
  // would count as new. It is stored on the first call too, so that the second has something to
  // start from.
  storeUserRecord(database, user, lastJudgement, { time: serverTime(now) })
  // A workout changed in the same second as the last judgement is looked at again. It can't win
  // twice, since an equal value brings no gain.
  const won = last ? judge(database, { user, weekday: weekday_id, isNew: 'changed >= @news', news: last.time }) : []
  return { items: sortBy(PersonalRecordKindPriority, won).map(describe) }
}

/** A workout that its owner has just marked as a race. */
function judgeRace(request: CloudRequest) {
  const { workout_id } = readFields<{ workout_id: string }>(request, { workout_id: isText })
  if (!workout_id) throw new Refusal(400, 'validation_error')
  // Only the two running distances are judged here; the triathlon, also a race, is left to the
  // judgement of news.
  const kinds = medalKinds.filter(({ race }) => race === WorkoutType.RACE_HARF || race === WorkoutType.RACE_FULL)
  // The workout wins only if it is the fastest of all the user's races of that type. The time of
  // the last judgement isn't touched.
  const won = judge(request.database, { user: request.path.user, kinds, isNew: 'id = @news', news: workout_id })
  return { items: won.map(describe) }
}
