import { defineModule } from '@/base/registry'
import { BodyConditionDataServiceImplement } from './body/BodyConditionDataServiceImplement'
import { EditBodyFatUseCaseServiceImplement } from './body/EditBodyFatUseCaseServiceImplement'
import { EditWeightUseCaseServiceImplement } from './body/EditWeightUseCaseServiceImplement'
import { ActivityDataServiceImplement } from './days/ActivityDataServiceImplement'
import { ActivityDisplaySettingDataServiceImplement } from './days/ActivityDisplaySettingDataServiceImplement'
import { ActivityTrackItemDataServiceImplement } from './days/ActivityTrackItemDataServiceImplement'
import { ActivityAchievementModelFactory } from './goals/ActivityAchievementModelFactory'
import { ActivityEditDataServiceImplement } from './goals/ActivityEditDataServiceImplement'
import { ActivityGoalDataServiceImplement } from './goals/ActivityGoalDataServiceImplement'
import { WorkoutGoalDataServiceImplement } from './goals/WorkoutGoalDataServiceImplement'
import { HealthGuidanceDataServiceImplement } from './health/HealthGuidanceDataServiceImplement'
import health from './health/module'
import { MealDataServiceImplement } from './meals/MealDataServiceImplement'
import watch from './watch/module'
import webSync from './webSync/module'
import workouts from './workouts/module'

/** What the main page knows of its user, from the web and the phone together. The background page picks from it. */
export const data = defineModule('app.domain.data', {
  needs: [health, workouts, watch, webSync],
  services: {
    activityDataService: ActivityDataServiceImplement,
    activityGoalDataService: ActivityGoalDataServiceImplement,
    workoutGoalDataService: WorkoutGoalDataServiceImplement,
    activityTrackItemDataService: ActivityTrackItemDataServiceImplement,
    bodyConditionDataService: BodyConditionDataServiceImplement,
    editWeightUseCaseService: EditWeightUseCaseServiceImplement,
    editBodyFatUseCaseService: EditBodyFatUseCaseServiceImplement,
    mealDataService: MealDataServiceImplement,
    activityAchievementModelFactory: ActivityAchievementModelFactory,
    activityEditDataService: ActivityEditDataServiceImplement,
    activityDisplaySettingDataService: ActivityDisplaySettingDataServiceImplement,
    healthGuidanceDataService: HealthGuidanceDataServiceImplement,
  },
})
