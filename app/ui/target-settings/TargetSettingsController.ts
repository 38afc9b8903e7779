import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { TabDestination, TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** The editors of goals; each comes back here. */
export const TargetSettingsViewDestination = {
  WorkoutTarget: `/workout-target-edit?event=${WorkoutEvent.RUN}&transition=popAnimation`,
  WorkoutPlan: '/workout-plan-list',
  ActivityTarget: '/activity-edit?transition=popAnimation',
} as const

/** Where somebody chooses what to aim for. */
export class TargetSettingsController {
  static readonly inject = ['viewHistoryUseCaseService'] as const

  constructor(private readonly history: ViewHistoryUseCaseServiceImplement) {}

  onItemSelected(item: keyof typeof TargetSettingsViewDestination): void {
    this.history.push(TargetSettingsViewDestination[item])
  }

  currentTab(): TabItem {
    return TabItem.TARGET_SETTINGS
  }
  readonly dashboardTabClickedAction = () => this.history.replace(TabDestination.DASHBOARD)
  readonly calendarTabClickedAction = () => this.history.replace(TabDestination.CALENDAR)
  readonly bodyConditionTabClickedAction = () => this.history.replace(TabDestination.TREND)
  readonly dietaryRecordTabClickedAction = () => this.history.replace(TabDestination.DIETARY_RECORD)
  /** The user is there. */
  readonly targetSettingsTabClickedAction = () => {}
  readonly myDeviceTabClickedAction = () => this.history.replace(TabDestination.MY_DEVICE)
}
