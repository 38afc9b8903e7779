import { rootScope } from '@/base/Scope'
import { CheckboxState } from '@/domain/usecase/shared/workout/CheckboxState'

declare module '@/base/registry' {
  interface Services {
    workoutListDeleteDataService: WorkoutListDeleteDataServiceImplement
  }
}

/** What is chosen to be deleted, while the user searches for more of it. */
export class WorkoutListDeleteDataServiceImplement {
  deleteDatas?: CheckboxState
  isDeleteMode?: boolean

  constructor() {
    rootScope.on('DID_SEARCH_SEARCH_CONDITION_EDIT_CONTROLLER_EVENT', () => {
      if (this.isDeleteMode) this.deleteDatas = new CheckboxState(true)
    })
  }

  clear(): void {
    this.deleteDatas = undefined
    this.isDeleteMode = undefined
  }
}
