declare module '@/base/registry' {
  interface Services {
    PairingSharedService: PairingSharedServiceImplement
  }
}

/** From where the user came to pair a watch, and where they return. */
export enum Transition {
  TRANS_LAUNCH = 0,
  TRANS_MYDEVICE = 1,
}

export class PairingSharedServiceImplement {
  private transitionParameter = Transition.TRANS_LAUNCH

  getTransitionParameter(): Transition {
    return this.transitionParameter
  }

  setTransitionParameter(param: Transition): void {
    this.transitionParameter = param
  }
}
