/** What the firmware screen shows. */
export enum FWUPDATETYPE {
  FW_UPDATE_NOT_DETECTED = -1,
  /** Watches that don't stay connected have "old" ones. */
  FW_UPDATE_OLD_NONE = 0,
  FW_UPDATE_OLD_UPDATE = 1,
  FW_UPDATE_NEW_NONE = 2,
  FW_UPDATE_NEW_IDLE = 3,
  /** The synchronisation goes on that comes before the firmware. */
  FW_UPDATE_NEW_BEFORE_SYNC = 4,
  FW_UPDATE_NEW_DOWNROADING = 5,
  FW_UPDATE_NEW_WRITING = 6,
  FW_UPDATE_NEW_REBOOT = 7,
  /** The watch doesn't lie on its cradle; the screen is told once and doesn't stay like that. */
  FW_UPDATE_NEW_NOT_CONNECT = 8,
}
