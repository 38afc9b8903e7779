/*
 * Lists, stores, changes and deletes meals, and reads the table of calories by kind of meal and
 * size. Meals pass through readMeal on the way in and writeMeal on the way out, which undo each
 * other: date and time are split or joined, codes become texts or numbers, and a null amount
 * stands for a meal given by calories.
 */
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { MealsApi } from '@/gateway/web/client/orvantaApi'
import { MealCalorieMatrixTableData } from '@/gateway/web/MealCalorieMatrixTableData'
import { listOf, readMembers, type Entry } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { clockText, joinDate, pageOf } from '@/gateway/web/values'
import { nothing, type User } from '@/gateway/web/WebComponentFrame'
import { SleepOperations } from './SleepOperations'

/**
 * A missing or null amount becomes AmountType.SET_CALORIE, which writeMeal turns back into null.
 * The ?? has to come before Number, since Number(null) would give 0.
 */
const readMeal = (entry: Entry): MealInformationData =>
  Object.assign(readMembers(new MealInformationData(), entry, { id: 'id', calorieIn: 'calorie_in', etag: 'etag' }), {
    mealId: 0,
    startDatetime: joinDate(entry.date, entry.start_time),
    // Both travel as texts.
    type: Number(entry.type),
    amount: Number(entry.amount ?? AmountType.SET_CALORIE),
  })

/** A meal has either a size or calories. */
const writeMeal = ({ startDatetime, type, amount, calorieIn }: MealInformationData) => ({
  date: clockText(startDatetime, 'YYYY-MM-DD'),
  start_time: clockText(startDatetime, 'HH:mm:ss'),
  type: String(type),
  amount: amount === AmountType.SET_CALORIE ? null : String(amount),
  calorie_in: calorieIn,
})

/** The answer knows the new tag; everything else is as it was sent. */
const readStored = ({ id, etag }: Entry, meal: MealInformationData): MealInformationData =>
  Object.assign(new MealInformationData(), meal, { id, etag })

/**
 * Pairs the names in the answer with the codes used here. With as const the names stay literal
 * types, and readMatrix builds the type of its parameter from them, so a new row here also asks
 * for a new member there.
 */
const meals = [
  ['breakfast', MealType.BREAKFAST],
  ['lunch', MealType.LUNCH],
  ['dinner', MealType.DINNER],
  ['alcohol', MealType.ALCOHOL],
  ['other', MealType.OTHER],
] as const
/**
 * AmountType.SET_CALORIE has no row, as a meal given by calories has no size to look up.
 */
const sizes = [
  ['heavy', AmountType.HEAVY],
  ['normal', AmountType.NORMAL],
  ['light', AmountType.LIGHT],
] as const

/**
 * Sets 5 times 3, so 15 cells: answer.lunch.heavy, for one, goes to MealType.LUNCH and
 * AmountType.HEAVY. A meal that the answer lacks makes the inner lookup throw.
 */
function readMatrix(answer: Record<(typeof meals)[number][0], Record<(typeof sizes)[number][0], number>>) {
  const matrix = new MealCalorieMatrixTableData()
  for (const [meal, type] of meals)
    for (const [size, amount] of sizes) matrix.setCalorieIn(type, amount, answer[meal][size])
  return matrix
}

export class MealOperations extends SleepOperations {
  readonly getMeals = this.operation(
    (user: User, condition: SearchCondition | null) => this.wellness(MealsApi).getMeals(...user, ...pageOf(condition)),
    listOf(readMeal),
  )

  /**
   * readStored also gets the meal that was sent and lays the new id and tag over a copy, so the
   * caller's object doesn't change.
   */
  readonly registerMeal = this.operation(
    (user: User, meal: MealInformationData) => this.wellness(MealsApi).postMeals(...user, writeMeal(meal)),
    readStored,
  )

  readonly updateMeal = this.operation(
    (user: User, meal: MealInformationData) => this.wellness(MealsApi).putMeals(...user, meal.id, writeMeal(meal)),
    readStored,
  )

  readonly deleteMeal = this.operation(
    (user: User, id: string) => this.wellness(MealsApi).deleteMeals(...user, id),
    nothing,
  )

  readonly getCalorieMatrix = this.operation(
    (user: User) => this.wellness(MealsApi).getMealsCalorieMatrix(...user),
    readMatrix,
  )
}
