import { DateTime, isoDay } from '@/base/dates'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import type { HealthPlatformAccess } from './HealthPlatformAccess'
import { daysOf, importing, saved, unlessRefused, uploaded, type Import } from './importing'
import { takenSince } from './TakenOver'

/** A meal as the store told it the last time, and under which id it came to the web. */
interface Taken {
  readonly instant: number
  readonly calories: number
  /** Of the phone when the meal came. */
  readonly offset: number
  id?: string | null
}

const textOf = ({ instant, calories, offset, id }: Taken): string => [instant, calories, offset, id ?? ''].join(' ')
/** Former versions kept neither offset nor id. */
function readTaken(text: string): Taken {
  const [instant, calories, offset = offsetAt(Number(instant)), id] = text.split(' ')
  return { instant: Number(instant), calories: Number(calories), offset: Number(offset), id }
}
const offsetAt = (instant: number): number => DateTime.fromMillis(instant).offset
const dayAt = (instant: number): string => isoDay(DateTime.fromMillis(instant))
const caloriesOf = ({ calories }: Taken) => ({ calorieIn: calories, amount: AmountType.SET_CALORIE })

/** The web knows meals by what the clock showed. */
const onClock = ({ instant, offset }: Taken): DateTime =>
  DateTime.fromMillis(instant + offset * 60_000, { zone: 'utc' }).startOf('second')
const placeOf = (taken: Taken): unknown => taken.id || Number(onClock(taken))
const isAt = (place: unknown) => (meal: MealInformationData) =>
  meal.id === place || Number(meal.startDatetime) === place

/** Takes the first of them out of the list. */
function takeOut<Item>(items: Item[], isIt: (item: Item) => boolean): Item | undefined {
  const at = items.findIndex(isIt)
  return at < 0 ? undefined : items.splice(at, 1)[0]
}

export const importMeals = (access: HealthPlatformAccess, from: DateTime, to: DateTime): Import =>
  importing(async (notify) => {
    const userId = await access.getLastLoginUserID()
    const measured = await access.health.getDietaryEnergies(...daysOf(from, to))
    const gone = access.taken.get(userId, 'meal').map(readTaken)
    const taken: Taken[] = []
    const news: MealInformationData[] = []
    for (const meal of measured) {
      const isIt = ({ instant, calories }: Taken) =>
        instant === Number(meal.startDatetime) && calories === meal.calorieIn
      const before = takeOut(gone, isIt)
      if (before) taken.push(before)
      else news.push(meal)
    }
    if (news.length) await takeMeals(access, userId, news, { taken, gone }, notify)
    const first = Number(takenSince(to))
    const kept = [...taken, ...gone].filter(({ instant }) => instant >= first)
    access.taken.set(userId, 'meal', kept.map(textOf))
  })

/** What has `gone` from the store since the last time may be among the news: another app has corrected it. */
async function takeMeals(
  access: HealthPlatformAccess,
  userId: string,
  news: MealInformationData[],
  { taken, gone }: { taken: Taken[]; gone: Taken[] },
  notify: (percent: number) => void,
): Promise<void> {
  const { meals } = access
  meals.sortDESCMealByDateTime(news)
  const stored = await meals.getMealsAround(userId, news)
  const places = new Set([...taken, ...gone].map(placeOf))
  const entered = stored.filter(({ id, startDatetime }) => !places.has(id) && !places.has(Number(startDatetime)))

  /** Null for what was deleted here. */
  const correct = (told: Taken, before: Taken): MealInformationData | null => {
    const standing = stored.find(isAt(placeOf(before)))
    if (!standing) return null
    const start = told.instant !== before.instant && { startDatetime: onClock(told) }
    return Object.assign(standing, start, told.calories !== before.calories && caloriesOf(told))
  }
  const isTaken = ({ id, type, startDatetime }: MealInformationData) =>
    stored.some((one) => one.id !== id && one.type === type && Number(one.startDatetime) === Number(startDatetime))
  const putOff = (meal: MealInformationData) =>
    Object.assign(meal, { startDatetime: meal.startDatetime!.plus({ seconds: 1 }) })
  /** The user may have entered it here as well: null if it is the same. */
  const add = (told: Taken, meal: MealInformationData): MealInformationData | null => {
    const own = takeOut(entered, isAt(Number(meal.startDatetime)))
    if (!own) return isTaken(meal) ? add(told, putOff(meal)) : meal
    told.id = own.id
    return own.calorieIn === told.calories ? null : Object.assign(own, caloriesOf(told))
  }

  const answers: MealInformationData[] = []
  for (const [at, meal] of news.entries()) {
    const instant = Number(meal.startDatetime)
    const calories = meal.calorieIn!
    const isSame = (one: Taken) =>
      (one.instant === instant || one.calories === calories) && dayAt(one.instant) === dayAt(instant)
    const before = takeOut(gone, isSame)
    const told: Taken = { offset: offsetAt(instant), ...before, instant, calories }
    const changed = before ? correct(told, before) : add(told, Object.assign(meal, { startDatetime: onClock(told) }))
    // The web has room for one meal of a kind at a time. Some apps tell each dish, and after a flight the same hour comes again.
    while (changed && isTaken(changed)) putOff(changed)
    const sent = changed && (await unlessRefused(meals.setMealToWeb(userId, changed)))
    if (sent) {
      answers.push(sent)
      stored.push(sent)
    }
    if (sent || !changed) taken.push({ ...told, ...(sent && { id: sent.id }) })
    notify(uploaded(at + 1, news.length))
  }
  if (!answers.length) return
  await access.keepFor(userId, async (own) => {
    const ownMeals = meals.within(own)
    let count = 0
    const save = async (meal: MealInformationData) => {
      await ownMeals.setMealToDB(userId, meal)
      notify(saved(++count, answers.length))
    }
    await Promise.all((await meals.doPreprocessingSetMealToDB(userId, answers)).map(save))
  })
}
