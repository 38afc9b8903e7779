/*
 * Binds the dashboard's service classes to the names under which they are asked for, and names the
 * modules that must come along. Nothing is constructed here; the classes are only handed to
 * `defineModule`. What a class needs is told by its own `inject` list, and some of those names,
 * such as `modalDialogService`, aren't among the keys below, so another module has to provide
 * them.
 */
import { defineModule } from '@/base/registry'
import reviewPrompt from '@/domain/usecase/review-prompt/module'
import { workoutListState } from '@/domain/usecase/workout-list/stateModule'
import { CardDisplayConfigListDAOServiceImplement } from './CardDisplayConfigListDAOServiceImplement'
import { DashboardActivityAchievementUseCaseServiceImplement } from './DashboardActivityAchievementUseCaseServiceImplement'
import { DashboardBluetoothUseCaseServiceImplement } from './DashboardBluetoothUseCaseServiceImplement'
import { DashboardCardDataUseCaseServiceImplement } from './DashboardCardDataUseCaseServiceImplement'
import { DashboardCardDisplayTableUseCaseServiceImplement } from './DashboardCardDisplayTableUseCaseServiceImplement'
import { DashboardDisplayUseCaseServiceImplement } from './DashboardDisplayUseCaseServiceImplement'
import { DashboardNewsUseCaseServiceImplement } from './DashboardNewsUseCaseServiceImplement'
import { DashboardNoticeUseCaseServiceImplement } from './DashboardNoticeUseCaseServiceImplement'
import { DashboardPersonalRecordUseCaseServiceImplement } from './DashboardPersonalRecordUseCaseServiceImplement'
import { DashboardViewUseCaseServiceImplement } from './DashboardViewUseCaseServiceImplement'
import { NotificationsDAOServiceImplement } from './NotificationsDAOServiceImplement'
import { SettingsUseCaseServiceImplement } from './SettingsUseCaseServiceImplement'

/**
 * A key has to match the one that the class's file adds to `Services`, as
 * `dashboardViewUseCaseService` does; renaming one means renaming the other and the entries in
 * `inject` lists. A new service needs its import, its key here and that declaration. The tests of
 * the cards load this same definition, so a change here reaches them too.
 */
export default defineModule('app.domain.usecase.dashboard', {
  needs: [reviewPrompt, workoutListState],
  services: {
    cardDisplayConfigListDAOService: CardDisplayConfigListDAOServiceImplement,
    dashboardActivityAchievementUseCaseService: DashboardActivityAchievementUseCaseServiceImplement,
    dashboardBluetoothUseCaseService: DashboardBluetoothUseCaseServiceImplement,
    dashboardCardDataUseCaseService: DashboardCardDataUseCaseServiceImplement,
    dashboardCardDisplayTableUseCaseService: DashboardCardDisplayTableUseCaseServiceImplement,
    dashboardDisplayUseCaseService: DashboardDisplayUseCaseServiceImplement,
    dashboardNewsUseCaseService: DashboardNewsUseCaseServiceImplement,
    dashboardNoticeUseCaseService: DashboardNoticeUseCaseServiceImplement,
    dashboardPersonalRecordUseCaseService: DashboardPersonalRecordUseCaseServiceImplement,
    dashboardViewUseCaseService: DashboardViewUseCaseServiceImplement,
    notificatonsDAOService: NotificationsDAOServiceImplement,
    settingsUseCaseService: SettingsUseCaseServiceImplement,
  },
})
