/*
 * Binds eleven implementations to the service keys under which the registry knows them, and
 * exports what `defineModule` makes of that table. There is no logic here: the implementations are
 * passed on as they are, and nothing is called on them or constructed in this place.
 */
import { defineModule } from '@/base/registry'
import { ActivityAchievementModelFactory } from './ActivityAchievementModelFactory'
import { ActivityDataServiceImplement } from './ActivityDataServiceImplement'
import { ActivityDisplaySettingDataServiceImplement } from './ActivityDisplaySettingDataServiceImplement'
import { ActivityEditDataServiceImplement } from './ActivityEditDataServiceImplement'
import { ActivityGoalDataServiceImplement } from './ActivityGoalDataServiceImplement'
import { ActivityTrackItemDataServiceImplement } from './ActivityTrackItemDataServiceImplement'
import { BodyConditionDataServiceImplement } from './BodyConditionDataServiceImplement'
import { BrowserStorageServiceImplement } from './BrowserStorageServiceImplement'
import { HealthGuidanceDataServiceImplement } from './HealthGuidanceDataServiceImplement'
import { MealDataServiceImplement } from './MealDataServiceImplement'
import { WorkoutGoalDataServiceImplement } from './WorkoutGoalDataServiceImplement'

/**
 * The keys and the module's name are the contract with whoever asks for a service, so a rename
 * here has to be followed there. A key is the name of its implementation with a small first letter
 * and without `Implement`; the factory keeps its whole name.
 */
export const dataService = defineModule('app.domain.entity.dataService', {
  services: {
    browserStorageService: BrowserStorageServiceImplement,
    activityDataService: ActivityDataServiceImplement,
    activityGoalDataService: ActivityGoalDataServiceImplement,
    workoutGoalDataService: WorkoutGoalDataServiceImplement,
    activityTrackItemDataService: ActivityTrackItemDataServiceImplement,
    bodyConditionDataService: BodyConditionDataServiceImplement,
    mealDataService: MealDataServiceImplement,
    activityAchievementModelFactory: ActivityAchievementModelFactory,
    activityEditDataService: ActivityEditDataServiceImplement,
    activityDisplaySettingDataService: ActivityDisplaySettingDataServiceImplement,
    healthGuidanceDataService: HealthGuidanceDataServiceImplement,
  },
})
