/*
 * Prepares graph samples with invented data for a day, a week or a month, keyed by the name under
 * which each is shown. Three local builders turn plain numbers into the data of the graph
 * functions and return a tone and a `draw` that waits for a host element. Random parts come from
 * one seeded generator shared by the whole module, so their values depend on the order in which
 * the samples are built. Data is made once when `dayGraphs` runs; drawing the same sample again
 * shows the same figures.
 */
import type {
  ActivityDetailData,
  ActivityMode,
  FillGraphPoint,
} from '@/domain/usecase/activity-detail/ActivityDetailData'
import { drawStack, drawSteps } from '@/ui/activity-detail/graph/drawActivityBars'
import { drawPulse } from '@/ui/activity-detail/graph/drawPulse'
import type { BarGraphId } from '@/ui/shared/graph/activityBars'
import type { ActivityDetailGraphUseCaseServiceImplement } from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import { list, random, today, type Samples } from './sample'

const any = random(31)
/**
 * One number per hour from midnight. Hours 19 to 23 are zero, in line with the calories, whose
 * `rest` also ends after hour 18.
 */
const stepsOfHours = [0, 0, 0, 0, 0, 0, 96, 7480, 640, 212, 388, 146, 902, 268, 180, 334, 258, 566, 400, 0, 0, 0, 0, 0]
const stepsOfDays = [9240, 12_480, 7460, 10_820, 8350, 12_950, 11_870]
const goalData = {
  goalSteps: 10_000,
  goalCalorie: 2600,
  goalCalorieIn: 2200,
  goalSleep: 43_200,
  goalActivityTime: 2600,
}

/** The days up to today, or its hours. */
const datesOf = (mode: ActivityMode, count: number) =>
  list(count, (index) => (mode === 'day' ? today.add(index, 'hour') : today.subtract(count - 1 - index, 'day')))

/** Bars, curves and stacks of a day, a week or a month, as the daily activity shows them. */
export function dayGraphs(graphs: ActivityDetailGraphUseCaseServiceImplement): Samples {
  // The cast hides what is left out: a graph that reads a field given neither here nor by its
  // builder gets undefined, and the type checker stays silent.
  const fill = (data: Partial<ActivityDetailData>) => ({ goalData, ...data }) as ActivityDetailData

  const steps = (mode: ActivityMode, values: readonly number[]) => {
    const times = datesOf(mode, values.length).map((date) => date.format('YYYY-MM-DDTHH:mm:ss'))
    const graphData = values.map((step, index) => ({ time: times[index], step, cal: 0 }))
    return { tone: 'steps', draw: (host: HTMLElement) => drawSteps(host, graphs, fill({ mode, graphData })) }
  }

  const stack = (tone: string, id: BarGraphId, mode: ActivityMode, bars: readonly Record<string, number>[]) => {
    const dates = datesOf(mode, bars.length)
    const dated = bars.map((bar, index) => {
      // Eaten calories don't count towards the total. Hour 7 of the day gives 66 + 7480 * 0.04 +
      // 210 = 575.2.
      const value = Object.entries(bar).reduce((sum, [name, part]) => sum + (name === 'intake' ? 0 : part), 0)
      return { ...bar, date: dates[index], value }
    })
    const data = fill({ mode, stackBarGraphData: { [id]: dated } })
    const isTwoSided = mode !== 'day' && (id === 'calorie' || id === 'mind')
    return {
      tone,
      height: isTwoSided ? 220 : 150,
      draw: (host: HTMLElement) => drawStack(host, graphs, id, data, true),
    }
  }

  const curve = (
    id: 'sleep' | 'exercise' | 'mind',
    [from, to]: readonly [number, number],
    types: readonly string[],
  ) => {
    // Twelve points an hour, five minutes apart. The night from -1 to 7 has 96 of them, from 23:00
    // of the day before to 06:55. The type changes every eight points, or 40 minutes, and starts
    // over at the end of the list: point 40 of the night is 'deep' again. The run in `pulse` adds
    // beats only between 7.0 and 8.2 hours, so it stays out of the night.
    const points = list((to - from) * 12, (index): FillGraphPoint => ({
      date: today.add(from * 60 + index * 5, 'minute'),
      value: Math.round(pulse(from + index / 12)),
      type: types[Math.floor(index / 8) % types.length],
    }))
    // Sleep begins and ends inside the curve: 23:18 and 06:45 for points from 23:00 to 06:55.
    const [bedtime, wakeUp] = [points[0].date.add(18, 'minute'), points.at(-1)!.date.subtract(10, 'minute')]
    const night = { data: points, domain: bedtime, range: wakeUp, label: [bedtime, wakeUp] as const }
    // A night carries its bounds beside its points, while the other curves are bare lists under
    // their own id.
    const data = fill({
      fillGraphData: id === 'sleep' ? night : { [id]: points },
      exerciseLowerUpperLimit: { lowerZoneLimit: 101, upperZoneLimit: 121 },
      isShowYTicks: true,
    })
    return {
      tone: id === 'exercise' ? 'heart' : id,
      draw: (host: HTMLElement) => drawPulse(host, graphs, id, data, false),
    }
  }

  // The entries are evaluated from top to bottom and draw from the same generator. A new random
  // entry in between changes the figures of those below it.
  return {
    'steps, day': steps('day', stepsOfHours),
    'steps, week': steps('week', stepsOfDays),
    'steps, month': steps(
      'month',
      list(30, () => any(9000) + 4500),
    ),
    'exercise, day': curve('exercise', [0, 18], ['none']),
    'exercise, week': stack(
      'heart',
      'exercise',
      'week',
      list(7, () => ({ below: 0, fat_burn: any(1800), max: any(4000) })),
    ),
    'exercise, nothing': stack(
      'heart',
      'exercise',
      'week',
      list(7, () => ({ below: 0, fat_burn: 0, max: 0 })),
    ),
    'calories, day': stack(
      'calories',
      'calorie',
      'day',
      stepsOfHours.map((taken, hour) => ({
        rest: hour > 18 ? 0 : 66,
        active: taken * 0.04,
        other: hour === 7 ? 210 : 0,
        intake: 0,
      })),
    ),
    'calories, week': stack(
      'calories',
      'calorie',
      'week',
      list(7, () => ({ rest: 1580, active: 300 + any(120), other: any(800), intake: 1500 + any(1200) })),
    ),
    'sleep, night': curve('sleep', [-1, 7], ['deep', 'light', 'light', 'other', 'light']),
    'sleep, month': stack(
      'sleep',
      'sleep',
      'month',
      list(30, () => ({ deep: 5000 + any(4000), light: 14_000 + any(9000) })),
    ),
    'mind, day': curve('mind', [0, 18], ['relax', 'none', 'elevate', 'none']),
    'mind, week': stack(
      'mind',
      'mind',
      'week',
      list(7, () => ({ relax: any(18_000), elevate: any(9000) })),
    ),
  }
}

/** Of somebody who runs in the morning. */
const pulse = (hour: number): number =>
  62 +
  10 * Math.sin(hour) +
  any(5) +
  88 * Math.max(0, 1 - ((hour - 7.6) / 0.6) ** 4) +
  (Math.abs(hour - 17) < 0.3 ? 48 : 0)
