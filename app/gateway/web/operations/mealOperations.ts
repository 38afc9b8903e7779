/*
 * Translates meals between the app's entity and the web's entries, and offers the calls that list,
 * store, change and delete them. Each operation pairs a request, built from the user and the
 * arguments, with a reader for the answer. Where a meal was sent, the reader receives it as well
 * and fills in what the answer leaves out. The calorie table has a reader of its own, driven by
 * two lists of names.
 */
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { MealsApi } from '@/gateway/web/client/orvantaApi'
import { MealCalorieMatrixTableData } from '@/gateway/web/MealCalorieMatrixTableData'
import { listOf, readMembers, type Entry } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { clockText, joinDate, pageOf } from '@/gateway/web/values'
import { nothing, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/**
 * An entry without an amount was stored by calories, so it becomes SET_CALORIE, the reverse of the
 * null that writeMeal sends. The fallback has to come before Number, because Number(null) would
 * give 0 and pass for a size.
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
 * The first of each pair is the key in the answer. Being const, these keys also form the type that
 * readMatrix expects, so a wrong name fails to compile.
 */
const meals = [
  ['breakfast', MealType.BREAKFAST],
  ['lunch', MealType.LUNCH],
  ['dinner', MealType.DINNER],
  ['alcohol', MealType.ALCOHOL],
  ['other', MealType.OTHER],
] as const
/**
 * Amounts outside this list, such as SET_CALORIE, get no cell in the table.
 */
const sizes = [
  ['heavy', AmountType.HEAVY],
  ['normal', AmountType.NORMAL],
  ['light', AmountType.LIGHT],
] as const

/**
 * Five meals by three sizes make 15 cells; for lunch the answer's light, normal and heavy become
 * three of them.
 */
function readMatrix(answer: Record<(typeof meals)[number][0], Record<(typeof sizes)[number][0], number>>) {
  const matrix = new MealCalorieMatrixTableData()
  for (const [meal, type] of meals)
    for (const [size, amount] of sizes) matrix.setCalorieIn(type, amount, answer[meal][size])
  return matrix
}

export const mealOperations = (web: WebComponentFrame) => ({
  getMeals: web.operation(
    (user: User, condition: SearchCondition | null) => web.wellness(MealsApi).getMeals(...user, ...pageOf(condition)),
    listOf(readMeal),
  ),

  registerMeal: web.operation(
    (user: User, meal: MealInformationData) => web.wellness(MealsApi).postMeals(...user, writeMeal(meal)),
    readStored,
  ),

  updateMeal: web.operation(
    (user: User, meal: MealInformationData) => web.wellness(MealsApi).putMeals(...user, meal.id, writeMeal(meal)),
    readStored,
  ),

  deleteMeal: web.operation((user: User, id: string) => web.wellness(MealsApi).deleteMeals(...user, id), nothing),

  getCalorieMatrix: web.operation((user: User) => web.wellness(MealsApi).getMealsCalorieMatrix(...user), readMatrix),
})
