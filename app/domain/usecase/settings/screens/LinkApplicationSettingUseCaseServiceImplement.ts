import { Base64 } from '@/base/Base64'
import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { translate } from '@/base/translation'
import type { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { linkOuting } from '@/domain/usecase/shared/navigation/Outing'
import type { LinkApplicationSettingsComponentServiceImplement } from '@/gateway/appControl/LinkApplicationSettingsComponentServiceImplement'
import { LinkApplicationSettingsResultsType as Result } from '@/gateway/appControl/LinkApplicationSettingsResultsType'
import { ask, rethrowAs, type WebOperation } from '@/gateway/ask'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { CooperationInformationData } from '@/gateway/web/CooperationInformationData'
import type { CooperationSetting } from '@/gateway/web/CooperationSetting'
import {
  linkedApplications,
  otherApplications,
  type LinkedApplication,
  type OtherApplication,
} from './linkApplications'
import { dialogOfServices } from './linkFailures'

declare module '@/base/registry' {
  interface Services {
    linkApplicationSettingUseCaseService: LinkApplicationSettingUseCaseServiceImplement
  }
}

const nothing = (): void => {}

/** Links the user's account to fitness services of other houses. */
export class LinkApplicationSettingUseCaseServiceImplement {
  static readonly inject = [
    'webManagerService',
    'ApplicationSettingCallService',
    'linkApplicationSettingsComponentService',
    'modalDialogService',
    'browserStorageService',
  ] as const

  /** A request is under way. */
  loadingFlag = false
  private dialogDisplayFlag = false
  /** Of the latest attempt to link a service, until somebody has come back from there. */
  private createdUUID = ''
  /** What is known of a user stays, for when the web can't be asked. */
  private readonly known = new Map<string, LinkedApplication[]>()

  constructor(
    private readonly web: Pick<
      WebManagerServiceImplement,
      'getExternalCooperationList' | 'updateExternalCooperation' | 'deleteExternalCooperation'
    >,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly links: LinkApplicationSettingsComponentServiceImplement,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'dialogOpen' | 'errorDialogOpen'>,
    private readonly storage: BrowserStorageServiceImplement,
  ) {}

  enumerateLinkApplication1(): readonly LinkedApplication[] {
    return this.linkApplicationList1
  }

  enumerateLinkApplication2(): readonly OtherApplication[] {
    return otherApplications
  }

  /** Whether a question stands that the back key mustn't leave. */
  getPermissionBackKeyFlag(): boolean {
    return this.dialogDisplayFlag
  }

  /** For who isn't there any more an answer comes too late. */
  initLinkedAppList(isThere = () => true): Promise<void> {
    return this.whileLoading(async () => {
      const rows = this.linkApplicationList1
      const services = await this.getLinkedAppList()
      if (!isThere()) return
      for (const { serviceId, authorizationURL, cooperationSetting } of services) {
        const row = rows.find((one) => one.serviceId === serviceId)
        if (row) Object.assign(row, { linkedFlag: !!cooperationSetting, url: authorizationURL })
      }
    }, isThere)
  }

  /** As the web has them, linked or not. Rejects with an `ErrorObject`. */
  getLinkedAppList(): Promise<CooperationInformationData[]> {
    return this.ask(this.web.getExternalCooperationList)
  }

  /** What a tap on a row does, or on the link below them all. */
  locate(view: string): void {
    const position = this.linkApplicationList1.findIndex((row) => row.view === view)
    if (position >= 0) return this.LinkPutOrDelete(position)
    const other = otherApplications.find((row) => row.view === view)
    if (other) openBrowser(translate(other.address, { portal: ServerSettings.Portal.DOMAIN }), '_system')
    if (view === 'link-list') {
      openBrowser(ServerSettings.CommonPF.UI_PATH + translate('URL_LINK_APPLICATION-006'), '_system')
    }
  }

  LinkPutOrDelete(position: number): void {
    if (this.linkApplicationList1[position].linkedFlag) this.checkDeleteLinkedAppDialog(position)
    else this.linkedAppDeeplinkReceive(position)
  }

  linkedAppDeeplinkReceive(position: number): void {
    const { url, serviceId } = this.linkApplicationList1[position]
    // The list could not be read before, and without it there is no way to the service.
    if (!url) return void this.initLinkedAppList()
    const uuid = this.generateState()
    this.listen(position, uuid, () => {
      this.createdUUID = uuid
      linkOuting.keep(this.storage, { userId: this.settings.getUserId(), uuid, position })
      openBrowser(`${url}&state=${writeState(uuid, serviceId)}`, '_system')
    })
  }

  /** Who went out before the phone closed the app is still awaited, and may be back already. */
  goOnAfterRestart(): void {
    const outing = this.createdUUID ? null : linkOuting.recall(this.storage)
    if (outing?.userId !== this.settings.getUserId()) return
    this.createdUUID = outing.uuid
    this.listen(outing.position, outing.uuid)
  }

  putLinkedApp(position: number, authorizationCode: string | null | undefined): Promise<void> {
    const row = this.linkApplicationList1[position]
    const everything = { uploadSyncFlag: true, shareSyncFlag: true, mapSyncFlag: true }
    return this.whileLoading(async () => {
      await this.ask(this.web.updateExternalCooperation, authorizationCode ?? null, linkOf(row, everything))
      row.linkedFlag = true
    })
  }

  checkDeleteLinkedAppDialog(position: number): void {
    const close = (act: () => void) => () => {
      this.dialogDisplayFlag = false
      act()
    }
    this.dialogDisplayFlag = true
    const unlink = close(() => void this.deleteLinkedApp(position))
    this.dialogs.dialogOpen(null, 'MSG_COOPERATION_UNLINK', close(nothing), 'BTN_CANCEL', unlink, 'BTN_OK')
  }

  deleteLinkedApp(position: number): Promise<void> {
    const row = this.linkApplicationList1[position]
    return this.whileLoading(async () => {
      await this.ask(this.web.deleteExternalCooperation, linkOf(row))
      row.linkedFlag = false
    })
  }

  errorCheck(
    datastoreError: DatastoreComponentServiceError | null,
    webManagerError: Pick<WebManagerError, 'errorCode'> | null,
  ): ErrorObject {
    const code = (webManagerError ?? datastoreError)?.errorCode
    return new ErrorObject(dialogOfServices(code), code?.toString())
  }

  /** 32 hexadecimal digits that nobody can foresee: who comes back with them was sent out from here. */
  generateState(): string {
    return Array.from(crypto.getRandomValues(new Uint8Array(32)), (byte) => (byte % 16).toString(16)).join('')
  }

  /**
   * The phone brings back whoever comes first, which may be somebody else, or from an attempt long ago. The page outlives a
   * log-out, and whoever has logged in since gets nobody else's workouts.
   */
  private listen(position: number, uuid: string, whenReady = nothing): void {
    const userId = this.settings.getUserId()
    let isListening = false
    this.links.linkedApp((result, state, code) => {
      if (result === Result.KICK_SUCCESS) {
        isListening = true
        return whenReady()
      }
      if (result === Result.KICK_ERROR) return this.showError()
      // Some phones keep listening for older attempts too. And a phone that refuses would be asked again and again.
      if (!isListening || uuid !== this.createdUUID || userId !== this.settings.getUserId()) return
      if (result === Result.RETURN_SUCCESS && readState(state) === uuid) {
        this.createdUUID = ''
        linkOuting.forget(this.storage)
        return void this.putLinkedApp(position, code)
      }
      // The user has turned back, and may yet agree.
      if (result === Result.SYSTEM_ERROR) linkOuting.forget(this.storage)
      if (result === Result.RETURN_ERROR) this.showError()
      this.listen(position, uuid)
    })
  }

  private get linkApplicationList1(): LinkedApplication[] {
    const userId = this.settings.getUserId()
    const rows = this.known.get(userId) ?? linkedApplications()
    this.known.set(userId, rows)
    return rows
  }

  /** A failure is told, and leaves the rows as they are. */
  private async whileLoading(act: () => Promise<void>, isThere = () => true): Promise<void> {
    this.loadingFlag = true
    try {
      await act()
    } catch (error) {
      if (isThere()) void tellOfFailure(this.dialogs, error, DisplayCode.LINK_APPLICATION)
    } finally {
      this.loadingFlag = false
    }
  }

  private ask<Given extends unknown[], Answer>(
    operation: WebOperation<[userId: string, ...Given], Answer>,
    ...given: Given
  ): Promise<Answer> {
    const failed = rethrowAs(
      (error) => this.errorCheck(error, null),
      (error) => this.errorCheck(null, error),
    )
    return ask(operation, this.settings.getUserId(), ...given).catch(failed)
  }

  private showError(): void {
    this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_WEB_OTHER_ERROR, nothing)
  }
}

const linkOf = (
  { serviceId }: LinkedApplication,
  cooperationSetting?: CooperationSetting,
): CooperationInformationData => Object.assign(new CooperationInformationData(), { serviceId, cooperationSetting })

const writeState = (uuid: string, service: number): string =>
  Base64.uint8ToBase64(new TextEncoder().encode(JSON.stringify({ uuid, system: 'halcyx-sp', service })))

/** Null for anything that was not written here. */
function readState(state: string | null | undefined): unknown {
  try {
    const text = new TextDecoder().decode(Base64.toArrayBuffer(decodeURI(state!)))
    return (JSON.parse(text) as { uuid: unknown }).uuid
  } catch {
    return null
  }
}
