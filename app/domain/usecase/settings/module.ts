/*
 * Binds the settings services to the names under which constructors ask for them. A name must
 * match the `inject` entries letter for letter: `ApplicationSettingCallService` begins with a
 * capital, the other four with a small letter.
 */
import { defineModule } from '@/base/registry'
import { ApplicationSettingCallServiceImplement } from './ApplicationSettingCallServiceImplement'
import { CommonPlatformUseCaseService } from './CommonPlatformUseCaseService'
import { SettingBodyHeightUseCaseService } from './SettingBodyHeightUseCaseService'
import { SettingBodyWeightUseCaseService } from './SettingBodyWeightUseCaseService'
import { SettingSharedService } from './SettingSharedService'

export default defineModule('app.domain.usecase.settings', {
  services: {
    ApplicationSettingCallService: ApplicationSettingCallServiceImplement,
    settingSharedService: SettingSharedService,
    commonPlatformUseCaseService: CommonPlatformUseCaseService,
    settingBodyHeightUseCaseService: SettingBodyHeightUseCaseService,
    settingBodyWeightUseCaseService: SettingBodyWeightUseCaseService,
  },
})
