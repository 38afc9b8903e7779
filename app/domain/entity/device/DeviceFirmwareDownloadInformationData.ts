/** A firmware file that the download site offers. */
export class DeviceFirmwareDownloadInformationData {
  name?: string | null
  os?: string[] | null
  version?: string | null
  /** Where the file is. */
  location?: string | null
  /** Bytes. */
  size?: number | null
  /** The version that was last written to the watch, whether it has kept it or not. */
  written?: string | null
}
