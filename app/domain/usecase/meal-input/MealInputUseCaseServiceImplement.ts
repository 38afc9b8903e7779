/*
 * Reads the meals of a day from the phone's datastore and writes an edited list back to the web
 * and the datastore. setMealData checks the entered meals, then registers new ones, updates
 * changed ones and deletes those that are gone, in that order. A write goes to the web before the
 * datastore, because the record stored on the phone carries the id and etag that the web returned.
 * The sent field links attempts to register a meal, so startMeal has to come before an unrelated
 * one. Failures from reading and writing leave as MealInputErrorMessage.
 */
import { isoDay, type DateTime } from '@/base/dates'
import type { ActivityGoalDataServiceImplement } from '@/domain/data/goals/ActivityGoalDataServiceImplement'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { dialogOfReading, dialogOfWriting } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { failureOf, hasCode } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dialogOfEntry } from '@/domain/usecase/shared/dialog/dialogOfEntry'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { MealInputErrorMessage } from './MealInputErrorMessage'

declare module '@/base/registry' {
  interface Services {
    mealInputUseCaseService: MealInputUseCaseServiceImplement
  }
}

/** Kilocalories of one meal. */
export const VALID_INPUT_CALORIE = { MIN: 0, MAX: 4000 } as const

/**
 * The plus signs compare moments in time; two date objects for the same moment would not be equal
 * by themselves.
 */
const isSame = (one: MealInformationData, other: MealInformationData): boolean =>
  one.type === other.type && +one.startDatetime! === +other.startDatetime!

/** The meals of a day, entered by hand. */
export class MealInputUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'datastoreComponentService',
    'webManagerService',
    'activityGoalDataService',
  ] as const

  /** A new meal that was sent. If the answer was lost, the web may have it all the same. */
  private sent?: MealInformationData

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
    private readonly goals: Pick<ActivityGoalDataServiceImplement, 'getGoal'>,
  ) {}

  /** A meal is entered that has nothing to do with the former ones. */
  startMeal(): void {
    // Otherwise registerMealInfo would take the former meal for an earlier attempt and could give
    // its id to the new one.
    this.sent = undefined
  }

  async getMealData(date: DateTime): Promise<MealInformationData[]> {
    const day = isoDay(date)
    const [found] = await ask(this.datastore.getMealDailyInfoList, this.settings.getUserId(), day, day).catch(
      explain(dialogOfReading),
    )
    // Sorting makes a new array but passes on the same records, which matters because setMealData
    // recognises unchanged meals by identity. Meals at the same time are ordered by type.
    return (found?.mealItems ?? []).toSorted(
      (one, other) => +one.startDatetime! - +other.startDatetime! || one.type! - other.type!,
    )
  }

  getGoalData(date: DateTime): Promise<ActivityGoalInformationData | null> {
    return this.goals.getGoal(date).catch(explain(dialogOfReading))
  }

  /**
   * The meals of a day, in place of those that were read before. A record of those that is among them stays as it is,
   * also where another phone has changed it since. The web gets each of the others first.
   */
  async setMealData(
    newData: readonly MealInformationData[],
    beforeData: readonly MealInformationData[],
  ): Promise<void> {
    // This compares objects, not contents: an edited meal must come as a new object with the old
    // mealId. A former record changed in place would count as unchanged and not be sent.
    const entered = newData.filter((meal) => !beforeData.includes(meal))
    // The checks finish before the first write, so one wrong meal leaves the web and the datastore
    // as they were. Unchanged meals take part as possible duplicates.
    for (const meal of entered) {
      const problem = checkMealDataValidation(
        meal,
        newData.filter((other) => other !== meal),
      )
      if (problem) throw new MealInputErrorMessage(null, problem)
    }
    for (const meal of entered) {
      // Zero counts as an entered value. A null calorie passes the check above but leaves the
      // amount as it is.
      if ((meal.calorieIn ?? -1) >= 0) meal.amount = AmountType.SET_CALORIE
      const known = beforeData.find(({ mealId }) => mealId === meal.mealId)
      // The mealId must be tested too: a new meal has none, and undefined would match a former
      // record that also lacks one.
      if (meal.mealId && known) Object.assign(meal, { id: known.id, etag: known.etag })
    }
    const gone = beforeData.filter(({ mealId }) => !newData.some((meal) => meal.mealId === mealId))
    const userId = this.settings.getUserId()
    try {
      // The writes run one after another, since registerMealInfo relies on the shared sent field.
      // A failure stops the rest, but what was written before it stays. If a new meal takes the
      // time and type of one that is gone, send may already have removed the old one from the web;
      // the later deletion accepts that.
      for (const meal of entered.filter(({ mealId }) => !mealId)) await this.registerMealInfo(userId, meal)
      for (const meal of entered.filter(({ mealId }) => mealId)) await this.updateMealInfo(userId, meal)
      for (const meal of gone) await this.deleteMealInfo(userId, meal)
    } catch (error) {
      explain(dialogOfWriting)(error)
    }
  }

  private async registerMealInfo(userId: string, meal: MealInformationData): Promise<void> {
    const { sent } = this
    // An id in sent means that the web's answer arrived, so no search is needed. Without one, the
    // web's list for that day tells whether the meal got there.
    const found = sent && (sent.id ? sent : await this.findOnWeb(userId, sent))
    // With other calories it is another phone's.
    const arrived = found?.calorieIn === sent?.calorieIn ? found : undefined
    // Remembered before sending, so that a lost answer can still be followed up. If 500 was sent
    // and the web lists 500, its id and etag are reused; if it lists 650, the meal goes out
    // without an id.
    this.sent = Object.assign(meal, { id: arrived?.id, etag: arrived?.etag })
    const { id, etag } = await this.send(userId, meal)
    await ask(this.datastore.registerMealInfo, userId, Object.assign(meal, { id, etag }))
  }

  private async updateMealInfo(userId: string, meal: MealInformationData): Promise<void> {
    const { id, etag } = await this.send(userId, meal)
    // The web may have lost it, and then it has another id there.
    await ask(this.datastore.updateMealInfo, Object.assign(meal, { id, etag }))
  }

  /** Another phone may have entered such a meal at that time: this one takes its place. */
  private send(userId: string, meal: MealInformationData): Promise<MealInformationData> {
    // A duplicate is cleared and the meal sent once more, even if the search finds nothing. A
    // second failure goes to the caller.
    return ask(this.web.setMeal, userId, meal).catch(async (error: unknown) => {
      if (!hasCode(error, WebErrorCode.PUT_MEALS_RESOURCE_DUPLICATED)) throw error
      const other = await this.findOnWeb(userId, meal)
      if (other) await this.deleteMealInfoWeb(userId, other)
      return ask(this.web.setMeal, userId, meal)
    })
  }

  private async findOnWeb(userId: string, meal: MealInformationData): Promise<MealInformationData | undefined> {
    const day = isoDay(meal.startDatetime!)
    const listed = await ask(this.web.getMeals, userId, { from: day, to: day, offset: 0 })
    return listed.find((one) => isSame(one, meal))
  }

  private async deleteMealInfo(userId: string, meal: MealInformationData): Promise<void> {
    // The web comes first: if it fails, the phone keeps its record and the deletion can be tried
    // again.
    await this.deleteMealInfoWeb(userId, meal)
    await ask(this.datastore.deleteMealInfo, meal.mealId!)
  }

  private async deleteMealInfoWeb(userId: string, { id }: MealInformationData): Promise<void> {
    // A record without an id has no counterpart to delete on the web.
    if (!id) return
    await ask(this.web.deleteMeal, userId, id).catch((error: unknown) => {
      // A meal that is already gone from the web counts as deleted.
      if (!hasCode(error, WebErrorCode.DELETE_MEALS_MEAL_NOT_FOUND)) throw error
    })
  }
}

/** What is wrong with a meal, or null. */
export function checkMealDataValidation(
  meal: MealInformationData,
  others: readonly MealInformationData[],
): DialogPattern | null {
  // The order decides which message appears. Undefined is a format error, 12.5 a fraction, and
  // 4001 or NaN out of range; 0 and 4000 pass. A fraction below 1e-6, such as 1e-7, is reported as
  // out of range. Null is checked as 0.
  const { calorieIn } = meal
  const calorie = calorieIn ?? 0
  const { MIN, MAX } = VALID_INPUT_CALORIE
  if (calorieIn === undefined) return ErrorDialogPattern.EDLG_VALIDATION_NUMBER_FORMAT
  const isFraction = Number.isFinite(calorie) && !Number.isInteger(calorie) && Math.abs(calorie) >= 1e-6
  if (isFraction) return ErrorDialogPattern.EDLG_VALIDATION_NUMBER_INTEGER
  if (!Number.isInteger(calorie) || calorie < MIN || calorie > MAX)
    return ErrorDialogPattern.EDLG_VALIDATION_NUMBER_RANGE
  return others.some((other) => isSame(meal, other)) ? ['EMSG_MEAL_DUPLICATED', null] : null
}

/**
 * Takes the dialog function first, so that the result can go straight into catch. As it never
 * returns, the type of the awaited value stays unchanged.
 */
const explain =
  (ofDatabase: typeof dialogOfReading) =>
  (reason: unknown): never => {
    const code = failureOf(reason)?.code
    // Codes of the datastore get the dialog for reading or writing that the caller chose; other
    // codes share dialogOfEntry.
    const dialog = code && code in DatastoreError ? ofDatabase(code) : dialogOfEntry(code)
    throw new MealInputErrorMessage(String(code ?? ''), dialog)
  }
