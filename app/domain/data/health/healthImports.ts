import { formatDate, isoDay, parseDate, type DateTime } from '@/base/dates'
import { reporting, type ProgressPromise } from '@/base/Deferred'
import type { MealDataServiceImplement } from '@/domain/data/meals/MealDataServiceImplement'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import type { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { ask, type Operation, type WebOperation } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { linked, type HealthPlatformAccess } from './HealthPlatformAccess'
import type { TakenKind } from './TakenOver'

/** Percent of the progress. */
const PROGRESS_RATE_UPLOAD_WEB = 80
const PROGRESS_RATE_SAVE_DB = 20
const uploaded = (done: number, all: number): number => Math.round((PROGRESS_RATE_UPLOAD_WEB * done) / all)
const saved = (done: number, all: number): number =>
  PROGRESS_RATE_UPLOAD_WEB + Math.round((PROGRESS_RATE_SAVE_DB * done) / all)

export type Import = ProgressPromise<void, number>
const importing = (work: (notify: (percent: number) => void) => Promise<void>): Import =>
  reporting((notify) => linked(() => work(notify)))

const refusals: ReadonlySet<unknown> = new Set([
  WebErrorCode.POST_BODY_WEIGHTS_VALIDATION_ERROR,
  WebErrorCode.PUT_BODY_WEIGHTS_VALIDATION_ERROR,
  WebErrorCode.POST_BODY_FATS_VALIDATION_ERROR,
  WebErrorCode.PUT_BODY_FATS_VALIDATION_ERROR,
  WebErrorCode.POST_MEALS_VALIDATION_ERROR,
  WebErrorCode.PUT_MEALS_VALIDATION_ERROR,
])
/** Null for what the web takes for a mistake. It would fail every time, and nothing after it would ever come. */
const unlessRefused = <Sent>(sending: Promise<Sent>): Promise<Sent | null> =>
  sending.catch((error: unknown) => {
    if (error instanceof WebManagerError && refusals.has(error.errorCode)) return null
    throw error
  })

interface BodyValue {
  id?: string | null
  date?: string | null
  etag?: string | null
}
/** Where values of one kind come from and go to. */
interface Ways<Value> {
  readonly kind: TakenKind
  readonly measured: () => Promise<Value[]>
  readonly list: WebOperation<[userId: string, condition: SearchCondition], Value[]>
  readonly send: WebOperation<[userId: string, value: Value], Value>
  readonly store: (own: DatastoreComponentServiceImplement) => Operation<[userId: string, value: Value]>
}

/** What was stored has lost its offset, and would begin on another day. */
const daysOf = (from: DateTime, to: DateTime) => [isoDay(from.setZone(to.zone)), isoDay(to), to.offset] as const

/**
 * What others measured goes to the web first and from there, with the ids that it has got, into the phone's database.
 * Imports tell how many percent are done.
 */
export const healthImports = (access: HealthPlatformAccess) => ({
  importExternalBodyWeights: (from: DateTime, to: DateTime) =>
    importBodyValues(access, {
      kind: 'weight',
      measured: () => access.health.getBodyWeights(...daysOf(from, to)),
      list: access.webManager.getBodyWeights,
      send: access.webManager.setBodyWeight,
      store: (own) => own.setBodyConditionWeight,
    }),

  importExternalBodyFats: (from: DateTime, to: DateTime) =>
    importBodyValues(access, {
      kind: 'fat',
      measured: () => access.health.getBodyFats(...daysOf(from, to)),
      list: access.webManager.getBodyFats,
      send: access.webManager.setBodyFat,
      store: (own) => own.setBodyConditionFat,
    }),

  /** What was eaten. */
  importExternalCalorieConsume: (from: DateTime, to: DateTime) =>
    importing(async (notify) => {
      const userId = await access.getLastLoginUserID()
      const measured = await access.health.getDietaryEnergies(...daysOf(from, to))
      const before = access.taken.get(userId, 'meal')
      const texts = measured.map(({ startDatetime, calorieIn }) => `${Number(startDatetime)} ${calorieIn}`)
      const meals = measured.filter((_, at) => !before.has(texts[at]))
      if (meals.length) await takeMeals(access, userId, meals, notify)
      access.taken.set(userId, 'meal', texts)
    }),
})

function importBodyValues<Value extends BodyValue>(access: HealthPlatformAccess, ways: Ways<Value>): Import {
  const { kind, measured, list, send, store } = ways
  return importing(async (notify) => {
    const userId = await access.getLastLoginUserID()
    const values = await measured()
    const before = access.taken.get(userId, kind)
    const ofDays = new Map<unknown, string>()
    const answers: Value[] = []
    const take = async (value: Value) => {
      // The newest comes first, and there is one for each day.
      if (ofDays.has(value.date)) return
      const text = JSON.stringify(value)
      if (!before.has(text)) {
        const [known] = await ask(list, userId, { from: value.date, to: value.date, limit: 1 })
        if (known) Object.assign(value, { id: known.id, etag: known.etag })
        const sent = await unlessRefused(ask(send, userId, value))
        if (!sent) return
        answers.push(sent)
      }
      ofDays.set(value.date, text)
    }
    for (const [at, value] of values.entries()) {
      await take(value)
      notify(uploaded(at + 1, values.length))
    }
    await access.keepFor(userId, async (own) => {
      let count = 0
      for (const value of answers) {
        await ask(store(own), userId, value)
        notify(saved(++count, answers.length))
      }
    })
    access.taken.set(userId, kind, ofDays.values())
  })
}

async function takeMeals(
  access: HealthPlatformAccess,
  userId: string,
  eaten: MealInformationData[],
  notify: (percent: number) => void,
): Promise<void> {
  const news = await findNews(access.meals, userId, eaten)
  const answers: MealInformationData[] = []
  for (const [at, meal] of news.entries()) {
    const sent = await unlessRefused(access.meals.setMealToWeb(userId, meal))
    if (sent) answers.push(sent)
    notify(uploaded(at + 1, news.length))
  }
  if (!answers.length) return
  await access.keepFor(userId, async (own) => {
    const ownMeals = access.meals.within(own)
    let count = 0
    const save = async (meal: MealInformationData) => {
      await ownMeals.setMealToDB(userId, meal)
      notify(saved(++count, answers.length))
    }
    await Promise.all((await access.meals.doPreprocessingSetMealToDB(userId, answers)).map(save))
  })
}

/** The meals that the app doesn't have with these calories, ready for the web; the newest first. */
async function findNews(
  service: MealDataServiceImplement,
  userId: string,
  meals: MealInformationData[],
): Promise<MealInformationData[]> {
  // The web knows meals by what the clock showed. The health store tells all of them in today's offset.
  for (const meal of meals) {
    const onClock = meal.startDatetime!.setZone('local')
    meal.startDatetime = parseDate(formatDate(onClock, 'YYYY-MM-DDTHH:mm:ss'))
  }
  service.sortDESCMealByDateTime(meals)
  const [newest, oldest] = [meals[0], meals.at(-1)!].map((meal) => isoDay(meal.startDatetime!))
  const stored = await service.getMealsFromDB(userId, oldest, newest)
  const news: MealInformationData[] = []
  for (const meal of meals) {
    const at = stored.findIndex(({ startDatetime }) => Number(startDatetime) === Number(meal.startDatetime))
    if (at >= 0) {
      const [{ id, etag, type, calorieIn }] = stored.splice(at, 1)
      if (calorieIn === meal.calorieIn) continue
      Object.assign(meal, { id, etag, type, amount: AmountType.SET_CALORIE })
    }
    news.push(meal)
  }
  return news
}
