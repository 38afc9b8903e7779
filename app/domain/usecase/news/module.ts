import { defineModule } from '@/base/registry'
import { CampaignUseCaseServiceImplement } from './CampaignUseCaseServiceImplement'
import { NoticeUseCaseServiceImplement } from './NoticeUseCaseServiceImplement'

/** What the house has to say to its users. */
export default defineModule('app.domain.usecase.news', {
  services: {
    noticeUseCaseService: NoticeUseCaseServiceImplement,
    campaignUseCaseService: CampaignUseCaseServiceImplement,
  },
})
