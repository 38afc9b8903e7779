import { after, delay } from '@/base/timers'
import { findNewerGoal } from '@/domain/data/watch/matchGoal'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import type { DeviceUserIdSettingData } from '@/domain/entity/device/DeviceUserIdSettingData'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { type Promised, promised } from '@/gateway/ask'
import type { PairingInitializeSubUseCaseServiceImplement } from './PairingInitializeSubUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    pairingInitializeUseCaseService: PairingInitializeUseCaseServiceImplement
  }
}

/**
 * A watch that is being paired takes its user from the web, one whose records are fetched by hand from the phone. Both
 * times the user sees it. Without an option it happens unseen, and nobody hears of a failure.
 */
export type InitializeOption = 'pairing' | 'upload'

const DIALOG_WAIT = 500
class Cancelled extends Error {}

/** Brings a connected watch and its user together, before anything else is done with it. */
export class PairingInitializeUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'ApplicationSettingCallService',
    'modalDialogService',
    'pairingInitializeSubUseCaseService',
  ] as const

  private cancelFlg = false
  private readonly watch: Promised<DeviceManagerImplement>

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    private readonly settings: { getUserId(): string },
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly steps: PairingInitializeSubUseCaseServiceImplement,
  ) {
    this.watch = promised(deviceManager)
  }

  /** For watches that know whose they are. False when the user has cancelled. */
  initializeConnectedDevice(opt?: InitializeOption): Promise<boolean> {
    return this.run(opt, async () => {
      const { steps, watch } = this
      if (opt === 'pairing') await steps.syncDateTime()
      const owner = await this.step(() => watch.getUserIdSetting())
      const isSomebodyElses = this.isSomebodyElses(owner)
      if (!(await this.step(() => !isSomebodyElses || this.mayTakeOver(opt)))) {
        await watch.disconnect().catch(() => {})
        return false
      }
      const profile = await this.step(() =>
        this.deviceManager.isAvailableProfileInfo() ? watch.getProfileInfo() : new DeviceProfileInformationData(),
      )
      const { wellness, stored, goal } = await this.findUser(opt)
      const target = await this.step(() =>
        this.deviceManager.isAvailableTarget() ? watch.getTarget() : new DeviceTargetData(),
      )
      if (isSomebodyElses) forgetEntries(profile, target)
      await this.step(() => steps.setProfile(profile, stored, wellness))
      await this.step(() =>
        isSomebodyElses
          ? steps.setTarget(target, goal ?? new ActivityGoalInformationData())
          : this.matchGoals(target, goal),
      )
      // Only now: what is cut off before begins anew with a watch that is still somebody else's.
      owner.userID = this.settings.getUserId()
      await watch.setUserIdSetting(owner)
      await steps.startReconnectIfDisconnected()
      await steps.reconnect()
      await steps.setCompleteInitialize()
      return true
    })
  }

  /** For watches that don't know whose they are: they are told what the user is and aims at. */
  initializeConnectedDeviceOld(opt?: InitializeOption, status?: DeviceInformationData | null): Promise<boolean> {
    return this.run(opt, async () => {
      const { steps, watch } = this
      const paired = await this.step(() => status ?? watch.getPairingInformation())
      const { wellness, stored, goal } = await this.findUser(opt)
      const hasTarget = this.deviceManager.isAvailableTarget() && !paired?.hardwareInfo?.findWatchModel()?.keepsGoals
      const target = await this.step(() => (hasTarget ? watch.getTarget() : new DeviceTargetData()))
      await this.step(() => steps.setProfileForDevice(stored, wellness))
      await this.step(async () => {
        if (hasTarget && goal) await steps.setTarget(target, goal)
      })
      return true
    })
  }

  /** The step that is under way still comes to its end. */
  cancelInitialize(): void {
    this.cancelFlg = true
  }

  /** Asks twice: whoever wears the watch now will lose it. */
  async showConfirmInitializeDialog(opt?: InitializeOption): Promise<boolean> {
    if (!opt) return true
    if (!(await this.ask('EMSG_MISMATCH_DEVICE_ID', 'GMSG_MISMATCH_DEVICE_ID'))) return false
    if (!(await this.ask(null, 'MSG_RETRY_PAIRING'))) return false
    this.openProgressDialog()
    return true
  }

  /** Until the user can see it. */
  async showProgressDialog(opt?: InitializeOption): Promise<void> {
    if (!opt) return
    this.openProgressDialog()
    await delay(DIALOG_WAIT)
  }

  closeProgressDialog(opt?: InitializeOption): void {
    if (opt) after(DIALOG_WAIT, () => this.dialogs.transmittingDialogClose())
  }

  private async run(opt: InitializeOption | undefined, work: () => Promise<boolean>): Promise<boolean> {
    this.cancelFlg = false
    await this.showProgressDialog(opt)
    try {
      return await work()
    } catch (error) {
      if (!opt) return true
      if (error instanceof Cancelled) return false
      throw error
    } finally {
      this.closeProgressDialog(opt)
    }
  }

  /** Where a cancel can stop the work. */
  private async step<Result>(act: () => Result | Promise<Result>): Promise<Result> {
    if (this.cancelFlg) throw new Cancelled()
    return act()
  }

  private isSomebodyElses({ userID }: DeviceUserIdSettingData): boolean {
    return userID !== null && userID !== undefined && userID !== this.settings.getUserId()
  }

  private mayTakeOver(opt?: InitializeOption): Promise<boolean> {
    this.closeProgressDialog(opt)
    return this.showConfirmInitializeDialog(opt)
  }

  private async findUser(opt?: InitializeOption) {
    const { steps } = this
    const isFromWeb = opt === 'pairing'
    return {
      wellness: await this.step(() => (isFromWeb ? steps.getWebWellnessBasicInfo() : steps.getDbWellnessBasicInfo())),
      stored: await this.step(() => (isFromWeb ? steps.getWebProfile() : steps.getDbProfile())),
      goal: await this.step(() => (isFromWeb ? steps.getActivityGoals() : steps.getDbActivityGoals())),
    }
  }

  private async matchGoals(target: DeviceTargetData, known: ActivityGoalInformationData | null): Promise<void> {
    // Another phone may have set a later one, of which this phone doesn't know.
    const goal = findNewerGoal(target, known) === target ? await this.steps.getActivityGoals() : known
    const newer = findNewerGoal(target, goal)
    if (newer === target) await this.steps.setWebTargetData(target, goal)
    else if (newer) await this.steps.setTarget(target, goal!)
  }

  private openProgressDialog(): void {
    this.dialogs.transmittingDialogOpen('EMSG_WAIT_SYNC_PHYSICAL', 'GMSG_WAIT_SYNC_PHYSICAL')
  }

  private ask(title: string | null, message: string): Promise<boolean> {
    return new Promise((resolve) => {
      const answer = (isAgreed: boolean) => () => resolve(isAgreed)
      this.dialogs.dialogOpen(title, message, answer(false), 'BTN_CANCEL', answer(true), 'BTN_OK')
    })
  }
}

/** What somebody else has entered on the watch says nothing of its new user. No watch is without a goal for the steps. */
function forgetEntries(profile: DeviceProfileInformationData, target: DeviceTargetData): void {
  Object.assign(profile, { weight: 0, weightUpdateAt: 0 })
  Object.assign(target, { targetStep: 10_000, targetAccumulateBurnCalorie: 0, targetUpdateAt: 0 })
}
