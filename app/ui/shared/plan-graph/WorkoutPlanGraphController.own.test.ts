// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutPlanGraphController, type WorkoutPlanGraphBindings } from './WorkoutPlanGraphController'

/**
 * Both bindings below share this one object, since the spread copies only the reference. The last
 * line of the test reads it again.
 */
const value = { target: 50_000, actual: 8000 }
const period = { startDate: '2024-01-01', endDate: '2024-01-10', nowDate: '2024-01-05' }
const plan: WorkoutPlanGraphBindings = {
  planGraphId: 'graph-7',
  event: WorkoutEvent.RUN,
  value,
  period,
  index: 1,
  graphData: '[{"date":"2024-01-02","distance":5000}]',
}

test('the graph fills its room after half a second, and drawing leaves the plan as it was', () => {
  // The clock is replaced before anything is mounted; a timer started earlier would run in real
  // time and not move with the steps of 499 and 1 ms.
  vi.useFakeTimers()
  document.body.innerHTML = '<div id="graph-7"><div class="workout-plan-graph"></div></div>'
  // jsdom lays nothing out and would report a width of 0, so the 320 expected of the drawing is
  // put in here.
  vi.spyOn(document.getElementById('graph-7')!, 'clientWidth', 'get').mockReturnValue(320)
  // Overwriting the target shows whether the drawing gets an object of its own: the recorded call
  // then holds 50 while the plan keeps 50,000.
  const startDrawGraph = vi.fn((_svg: SVGSVGElement, _event: WorkoutEvent, drawn: typeof value) => {
    drawn.target = 50
  })
  new WorkoutPlanGraphController({ startDrawGraph }, plan).mounted()
  new WorkoutPlanGraphController({ startDrawGraph }, { ...plan, graphData: null }).mounted()
  vi.advanceTimersByTime(499)
  expect(startDrawGraph).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  const svg = document.querySelector('.workout-plan-graph > svg#workout-plan-graph-svg_1')
  expect(svg?.getAttribute('width')).toBe('320')
  const results = [{ date: '2024-01-02', distance: 5000 }]
  expect(startDrawGraph.mock.calls).toEqual([
    [svg, WorkoutEvent.RUN, { target: 50, actual: 8000 }, results, period, 0, 320, 1],
  ])
  expect(value.target).toBe(50_000)
})
