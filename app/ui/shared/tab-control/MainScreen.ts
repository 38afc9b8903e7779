/*
 * Turns a click on a tab into a move to another main screen. Each action hands its tab and route
 * to turnTo, which ignores the tab that the subclass names as current and passes any other route
 * on to leave.
 */
import { TabDestination, TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Each tab at its foot leads to another main screen, and its own one nowhere. */
export abstract class MainScreen {
  /**
   * Arrow functions in fields keep their `this` when they are handed over as bare callbacks.
   */
  readonly dashboardTabClickedAction = () => this.turnTo(TabItem.DASHBOARD, TabDestination.DASHBOARD)
  readonly calendarTabClickedAction = () => this.turnTo(TabItem.CALENDAR, TabDestination.CALENDAR)
  readonly bodyConditionTabClickedAction = () => this.turnTo(TabItem.BODY_CONDITION, TabDestination.TREND)
  readonly dietaryRecordTabClickedAction = () => this.turnTo(TabItem.DIETARY_RECORD, TabDestination.DIETARY_RECORD)
  readonly targetSettingsTabClickedAction = () => this.turnTo(TabItem.TARGET_SETTINGS, TabDestination.TARGET_SETTINGS)
  readonly myDeviceTabClickedAction = () => this.turnTo(TabItem.MY_DEVICE, TabDestination.MY_DEVICE)

  constructor(protected readonly history: ViewHistoryUseCaseServiceImplement) {}

  abstract currentTab(): TabItem

  /**
   * A subclass can override this to do something before it goes; its own tab never gets this far.
   */
  protected leave(route: TabDestination): void {
    this.history.replace(route)
  }

  private turnTo(tab: TabItem, route: TabDestination): void {
    if (tab !== this.currentTab()) this.leave(route)
  }
}
