/*
 * Lists the reasons why a watch may not appear, each with its title, icon and page. The list
 * screen passes an index on through the route, and the content screen uses it to look up the entry
 * here.
 */
import type { Component } from 'vue'
import Surroundings from '~icons/tabler/building-broadcast-tower'
import OtherPhone from '~icons/tabler/device-mobile'
import Watch from '~icons/tabler/device-watch'

/**
 * The values are part of the route and also positions in `supportTopics`, so a change here must be
 * made there too.
 */
export enum SupportHeaderIndex {
  CONFIRM_DEVICE_STATUS = 0,
  CONFLICT_OTHER_SMART_PHONE = 1,
  CONFIRM_RADIO_ENVIRONMENT = 2,
}

/** A reason why a watch doesn't appear. */
export interface PairingSupportHeader {
  readonly index: SupportHeaderIndex
  /** The key of its title. */
  readonly message: string
  readonly icon: Component
  /** The key of its page's address. */
  readonly content: string
}

/**
 * Keep the entries in the order of their indexes: the lookup goes by position, and swapping two
 * would open the wrong advice.
 */
export const supportTopics: readonly PairingSupportHeader[] = [
  {
    index: SupportHeaderIndex.CONFIRM_DEVICE_STATUS,
    message: 'STR_PAIRING-SUPPORT-002',
    icon: Watch,
    content: 'HTML_PARING_SUPPORT_DEVICE_STATUS',
  },
  {
    index: SupportHeaderIndex.CONFLICT_OTHER_SMART_PHONE,
    message: 'STR_PAIRING-SUPPORT-003',
    icon: OtherPhone,
    content: 'HTML_PARING_SUPPORT_CONFLICT_PHONE',
  },
  {
    index: SupportHeaderIndex.CONFIRM_RADIO_ENVIRONMENT,
    message: 'STR_PAIRING-SUPPORT-001',
    icon: Surroundings,
    content: 'HTML_PARING_SUPPORT_RADIO_ENVIRONMENT',
  },
]
