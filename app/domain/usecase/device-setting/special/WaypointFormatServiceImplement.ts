import type { WaypointFormat } from '@/domain/usecase/device-setting/formats/builtInFormats'

declare module '@/base/registry' {
  interface Services {
    WaypointFormatService: WaypointFormatServiceImplement
  }
}

/** Where the way points of the watch have their settings. */
export class WaypointFormatServiceImplement {
  private formats: readonly WaypointFormat[] = []

  setFormat(formats: readonly WaypointFormat[]): void {
    this.formats = formats
  }

  getFormat(number: number): WaypointFormat {
    return this.formats[number]
  }

  getFormatAll(): readonly WaypointFormat[] {
    return this.formats
  }

  getMaxCount(): number {
    return this.formats.length
  }
}
