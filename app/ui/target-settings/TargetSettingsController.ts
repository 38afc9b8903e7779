/*
 * Opens the editor that belongs to the chosen kind of goal by pushing its route onto the history,
 * and names the tab to which this main screen belongs.
 */
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { TabItem } from '@/domain/usecase/shared/navigation/tabs'
import { MainScreen } from '@/ui/shared/tab-control/MainScreen'

/** The editors of goals; each comes back here. */
export const TargetSettingsViewDestination = {
  WorkoutTarget: `/workout-target-edit?event=${WorkoutEvent.RUN}&transition=popAnimation`,
  WorkoutPlan: '/workout-plan-list',
  ActivityTarget: '/activity-edit?transition=popAnimation',
} as const

/** Where somebody chooses what to aim for. */
export class TargetSettingsController extends MainScreen {
  static readonly inject = ['viewHistoryUseCaseService'] as const

  /**
   * The accepted items are the keys of the route table, so an entry added there is valid here too.
   */
  onItemSelected(item: keyof typeof TargetSettingsViewDestination): void {
    this.history.push(TargetSettingsViewDestination[item])
  }

  currentTab(): TabItem {
    return TabItem.TARGET_SETTINGS
  }
}
