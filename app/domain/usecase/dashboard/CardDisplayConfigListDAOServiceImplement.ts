import { DataService } from '@/domain/data/DataService'
import type { CardInformationData } from '@/domain/entity/card/CardInformationData'

declare module '@/base/registry' {
  interface Services {
    cardDisplayConfigListDAOService: CardDisplayConfigListDAOServiceImplement
  }
}

/** Which cards the user has on the dashboard, and in which order. */
export class CardDisplayConfigListDAOServiceImplement extends DataService {
  static readonly inject = ['ApplicationSettingCallService', 'datastoreComponentService'] as const

  getList(): Promise<CardInformationData[]> {
    return this.read('getListFromDataStore', this.datastore.getCardDisplayConfigList, this.userId)
  }

  /** Takes the place of the whole list. */
  async setList(dataList: readonly CardInformationData[]): Promise<void> {
    await this.write('setListToDataStore', this.datastore.setCardDisplayConfigList, this.userId, dataList)
  }
}
