/*
 * Names the two modules that these screens need, and adds nothing else.
 */
import { defineModule } from '@/base/registry'
import settingsScreens from '@/domain/usecase/settings/screens/module'
import workoutList from '@/domain/usecase/workout-list/module'

export default defineModule('app.ui.export-data', { needs: [settingsScreens, workoutList] })
