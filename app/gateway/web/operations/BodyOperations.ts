/*
 * Lists, stores, changes and deletes a user's body fat and weight values, and lists VO2 max
 * values. An operation is built from a request function, which spreads the user into the leading
 * arguments of a client call, and a reader that turns the answer into domain data. Fat and weight
 * both travel as value, so request functions and readers rename the member in opposite directions.
 */
import { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import { BodyConditionVo2MaxData } from '@/domain/entity/body/BodyConditionVo2MaxData'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { BodyfatsApi, BodyweightsApi, VomaxiesApi } from '@/gateway/web/client/orvantaApi'
import { listOf, readMembers, type Entry } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { pageOf } from '@/gateway/web/values'
import { nothing, type User } from '@/gateway/web/WebComponentFrame'
import { GoalOperations } from './GoalOperations'

/**
 * The map goes from the member here to the name in the answer: an entry with value 18.5 gives
 * bodyFat 18.5.
 */
const readFat = (entry: Entry) =>
  readMembers(new BodyConditionFatData(), entry, { id: 'id', date: 'date', bodyFat: 'value', etag: 'etag' })
const readWeight = (entry: Entry) =>
  readMembers(new BodyConditionWeightData(), entry, { id: 'id', date: 'date', bodyWeight: 'value', etag: 'etag' })

/**
 * The estimated times sit in an object of their own, so readMembers gets estimate_times as its
 * entry, while date and value come from the outer one and are laid on the same data object
 * afterwards.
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
export class BodyOperations extends GoalOperations {
  readonly getBodyFats = this.operation(
    (user: User, condition: SearchCondition | null) =>
      this.orvanta(BodyfatsApi).getBodyFats(...user, ...pageOf(condition)),
    listOf(readFat),
  )

  /**
   * Only date and value are sent. The result is a new object with the id and tag of the answer;
   * the record passed in stays without them, so keep the result for a later update.
   */
  readonly registerBodyFat = this.operation(
    (user: User, { date, bodyFat: value }: BodyConditionFatData) =>
      this.orvanta(BodyfatsApi).postBodyFats(...user, { date, value }),
    readFat,
  )

  /**
   * Takes id and tag from the record itself, so it needs one that came from getBodyFats or
   * registerBodyFat. The tag travels as the last argument, outside the body.
   */
  readonly updateBodyFat = this.operation(
    (user: User, { id, etag, date, bodyFat: value }: BodyConditionFatData) =>
      this.orvanta(BodyfatsApi).putBodyFats(...user, id, { date, value }, etag),
    readFat,
  )

  readonly deleteBodyFat = this.operation(
    (user: User, id: string, etag: string | null) => this.orvanta(BodyfatsApi).deleteBodyFats(...user, id, etag),
    nothing,
  )

  readonly getBodyWeights = this.operation(
    (user: User, condition: SearchCondition | null) =>
      this.orvanta(BodyweightsApi).getBodyWeights(...user, ...pageOf(condition)),
    listOf(readWeight),
  )

  readonly registerBodyWeight = this.operation(
    (user: User, { date, bodyWeight: value }: BodyConditionWeightData) =>
      this.orvanta(BodyweightsApi).postBodyWeights(...user, { date, value }),
    readWeight,
  )

  readonly updateBodyWeight = this.operation(
    (user: User, { id, etag, date, bodyWeight: value }: BodyConditionWeightData) =>
      this.orvanta(BodyweightsApi).putBodyWeights(...user, id, { date, value }, etag),
    readWeight,
  )

  /**
   * This client method has one more parameter between id and tag than deleteBodyFats. The null
   * fills it; without it the tag would land in the wrong place.
   */
  readonly deleteBodyWeight = this.operation(
    (user: User, id: string, etag: string | null) =>
      this.orvanta(BodyweightsApi).deleteBodyWeights(...user, id, null, etag),
    nothing,
  )

  readonly getVo2Maxies = this.operation(
    (user: User, condition: SearchCondition | null) =>
      this.orvanta(VomaxiesApi).getVo2maxies(...user, ...pageOf(condition)),
    listOf(readVo2Max),
  )
}
