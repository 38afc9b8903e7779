import { measuresActivity, type Abilities } from '@/domain/manager/device/abilities'

/** Something that the user can do with the watch. */
export interface MenuItem {
  /** The key of its caption. */
  readonly title: string
  /** The name that `locate` takes. */
  readonly view: string
  /** Not every watch offers everything. */
  readonly isOffered?: (watch: Abilities) => boolean
}

export interface MenuCategory {
  readonly title: string
  readonly view: string
  readonly menuList: readonly MenuItem[]
}

/** An editor of the watch's settings. */
export interface SettingsItem extends Required<MenuItem> {
  /** The number of the settings that have to be read from the watch for it. */
  readonly type: number
  /** Its first screen. */
  readonly root: string
}

const editor = (
  title: string,
  view: string,
  type: number,
  root: string,
  isOffered: SettingsItem['isOffered'],
): SettingsItem => ({ title, view, type, root, isOffered })

export const settingsMenuList: readonly SettingsItem[] = [
  editor('STR_MYDEV-011', 'activitysettings', 0, 'root.activity', (watch) => watch.isAvailableActivitySetting()),
  editor('STR_MYDEV-012', 'workoutsettings', 1, 'root.measure', (watch) => watch.isAvailableWorkoutSetting()),
  editor('STR_MYDEV-013', 'watchfacesettings', 2, 'root.watchFace', (watch) => watch.isAvailableWatchFaceSetting()),
  editor('STR_MYDEV-014', 'generalsettings', 3, 'root.general', (watch) => watch.isAvailableGeneralSetting()),
]

export const categoryList: readonly MenuCategory[] = [
  {
    title: 'STR_MYDEV-100',
    view: 'sync',
    menuList: [
      { title: 'STR_MYDEV-101', view: 'syncactivitydata', isOffered: measuresActivity },
      { title: 'STR_MYDEV-102', view: 'syncworkoutdata' },
    ],
  },
  { title: 'STR_MYDEV-300', view: 'gps', menuList: [{ title: 'STR_MYDEV-301', view: 'agps' }] },
  { title: 'STR_MYDEV-500', view: 'firmware', menuList: [{ title: 'STR_MYDEV-501', view: 'firmware' }] },
  { title: 'STR_MYDEV-200', view: 'pairing', menuList: [{ title: 'STR_MYDEV-211', view: 'cancelpairing' }] },
]
