/*
 * Keeps a user's body fat and weight by day on the server and reads VO2max values from there. Each
 * operation pairs a function that sends the request with one that turns the answer into a domain
 * object. Answers call the measured number value for all three kinds, so the requests rename
 * bodyFat or bodyWeight to it and the readers rename it back. An update sends the id and etag of
 * the record it was given, so that an outdated state can be refused; a deletion takes both as
 * arguments.
 */
import { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import { BodyConditionVo2MaxData } from '@/domain/entity/body/BodyConditionVo2MaxData'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { BodyfatsApi, BodyweightsApi, VomaxiesApi } from '@/gateway/web/client/orvantaApi'
import { listOf, readMembers, type Entry } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { pageOf } from '@/gateway/web/values'
import { nothing, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/**
 * Keys are members of the record, values are names in the answer: a value of 21.5 ends up in
 * bodyFat. The id and etag have to be read as well, since updateBodyFat takes them from the
 * record.
 */
const readFat = (entry: Entry) =>
  readMembers(new BodyConditionFatData(), entry, { id: 'id', date: 'date', bodyFat: 'value', etag: 'etag' })
const readWeight = (entry: Entry) =>
  readMembers(new BodyConditionWeightData(), entry, { id: 'id', date: 'date', bodyWeight: 'value', etag: 'etag' })

/**
 * The estimated times lie one level deeper than the date and the value, so readMembers gets the
 * inner object and the other two are added afterwards.
 */
const readVo2Max = ({ date, value, estimate_times }: Entry) =>
  Object.assign(
    readMembers(new BodyConditionVo2MaxData(), estimate_times as Entry, {
      fiveKm: 'five_km',
      tenKm: 'ten_km',
      half: 'half',
      full: 'full',
    }),
    { date, vo2Max: value },
  )

/** One value a day of each kind. */
export const bodyOperations = (web: WebComponentFrame) => ({
  getBodyFats: web.operation(
    (user: User, condition: SearchCondition | null) =>
      web.orvanta(BodyfatsApi).getBodyFats(...user, ...pageOf(condition)),
    listOf(readFat),
  ),

  registerBodyFat: web.operation(
    (user: User, { date, bodyFat: value }: BodyConditionFatData) =>
      web.orvanta(BodyfatsApi).postBodyFats(...user, { date, value }),
    readFat,
  ),

  updateBodyFat: web.operation(
    (user: User, { id, etag, date, bodyFat: value }: BodyConditionFatData) =>
      web.orvanta(BodyfatsApi).putBodyFats(...user, id, { date, value }, etag),
    readFat,
  ),

  deleteBodyFat: web.operation(
    (user: User, id: string, etag: string | null) => web.orvanta(BodyfatsApi).deleteBodyFats(...user, id, etag),
    nothing,
  ),

  getBodyWeights: web.operation(
    (user: User, condition: SearchCondition | null) =>
      web.orvanta(BodyweightsApi).getBodyWeights(...user, ...pageOf(condition)),
    listOf(readWeight),
  ),

  registerBodyWeight: web.operation(
    (user: User, { date, bodyWeight: value }: BodyConditionWeightData) =>
      web.orvanta(BodyweightsApi).postBodyWeights(...user, { date, value }),
    readWeight,
  ),

  updateBodyWeight: web.operation(
    (user: User, { id, etag, date, bodyWeight: value }: BodyConditionWeightData) =>
      web.orvanta(BodyweightsApi).putBodyWeights(...user, id, { date, value }, etag),
    readWeight,
  ),

  deleteBodyWeight: web.operation(
    (user: User, id: string, etag: string | null) =>
      web.orvanta(BodyweightsApi).deleteBodyWeights(...user, id, null, etag),
    nothing,
  ),

  getVo2Maxies: web.operation(
    (user: User, condition: SearchCondition | null) =>
      web.orvanta(VomaxiesApi).getVo2maxies(...user, ...pageOf(condition)),
    listOf(readVo2Max),
  ),
})
