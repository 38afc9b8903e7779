import { DeviceDataOperations } from './operations/DeviceDataOperations'

declare module '@/base/registry' {
  interface Services {
    webComponentService: WebComponentServiceImplement
  }
}

/** The app's way to its servers. */
export class WebComponentServiceImplement extends DeviceDataOperations {}
