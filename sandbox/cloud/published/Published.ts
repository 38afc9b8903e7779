/*
 * Describes and holds what is published to users: news, notices and banners. Each instance of
 * `Published` starts with its own lists, and the lists can be changed while it lives, though not
 * replaced. Texts are kept in all languages, or once for all, and are put into one language when
 * they are asked for.
 */
import type { Written } from '@sandbox/cloud/pages/written'

export interface News {
  readonly id: number
  readonly title: Written
  readonly content: Written
  readonly url: string
  /** 1 for what everybody should know. */
  readonly importance: 0 | 1
  /** 1 for what a new version brings. */
  readonly type: 0 | 1
  /**
   * Compared and sorted as text, so every entry needs the same ISO form in UTC.
   */
  readonly publication_date: string
}

/** Stands at the top of the dashboard until the user has seen it. */
export interface Notice {
  readonly value: Written
  /**
   * A path from the root; the address of the service is put before it in the answer.
   */
  readonly url: string
  readonly importance: number
  readonly force_update_flag: boolean
}

/** Opens after the start of the app. Absent members don't limit who sees it. */
export interface Banner {
  readonly id: number
  readonly content: Written
  /** Its page below "/public/". */
  readonly url_sp: string
  /**
   * Banners with a higher number come first; among equals the older one leads.
   */
  readonly importance: number
  readonly force_flag: boolean
  readonly publication_date: string
  /**
   * When set, it must equal the name in the request exactly, and a request without a name doesn't
   * get the banner.
   */
  readonly product_name?: string
  readonly orvapp_name?: string
}

/**
 * The content is a single string, so it is the same word in every language. `mayBeRated('iOS', 1)`
 * gives `Enabled_Review_iOS` and is shown only to a request that names `Orvanta_iOS_Review`.
 */
const mayBeRated = (system: string, id: number): Banner => ({
  id,
  content: `Enabled_Review_${system}`,
  orvapp_name: `Orvanta_${system}_Review`,
  url_sp: '',
  importance: 0,
  force_flag: false,
  publication_date: '2024-01-01T00:00:00Z',
})

/** What the house has to say to its users. */
export class Published {
  /**
   * The order here doesn't matter, since the answer is sorted by date.
   */
  readonly news: News[] = [
    {
      id: 2,
      title: [
        'Plans for your next race',
        'Des plans pour votre prochaine course',
        '次のレースに向けたプラン',
        '為下一場比賽準備的計畫',
      ],
      content: [
        'Choose a distance and a day. Orvanta shows how far you have come.',
        'Choisissez une distance et un jour. Orvanta montre le chemin parcouru.',
        '距離と日付を選ぶと、Orvantaがこれまでの達成度を表示します。',
        '選擇距離和日期，Orvanta 會顯示您已完成多少。',
      ],
      url: '',
      importance: 0,
      type: 1,
      publication_date: '2024-06-03T09:00:00Z',
    },
    {
      id: 1,
      title: ['Welcome to Orvanta', 'Bienvenue dans Orvanta', 'Orvantaへようこそ', '歡迎使用 Orvanta'],
      content: [
        'Your runs, rides and swims now stand side by side.',
        'Vos courses, vos sorties à vélo et vos nages sont maintenant réunies.',
        'ランニングもサイクリングもスイミングも、ひとつの場所で見られます。',
        '跑步、騎車和游泳，都能在同一個地方查看。',
      ],
      url: '',
      importance: 0,
      type: 0,
      publication_date: '2024-04-01T09:00:00Z',
    },
  ]

  readonly notices: Notice[] = [
    {
      value: [
        'Better satellite reception: update your watch',
        'Meilleur signal GPS : mettez votre montre à jour',
        '衛星受信が向上しました。ウォッチを更新してください',
        '衛星接收更佳：請更新您的手錶',
      ],
      url: '/app/info',
      importance: 1,
      force_update_flag: false,
    },
  ]

  /**
   * The first two are tied to an `orvapp_name`, the third to a `product_name`; a request that
   * names neither gets no banner from this list.
   */
  readonly banners: Banner[] = [
    mayBeRated('iOS', 1),
    mayBeRated('Android', 2),
    {
      id: 3,
      content: [
        'New straps for your T-447',
        'De nouveaux bracelets pour votre T-447',
        'T-447用の新しいバンド',
        'T-447 全新錶帶',
      ],
      url_sp: 'popup/straps',
      product_name: 'T-447',
      importance: 1,
      force_flag: false,
      publication_date: '2024-05-01T00:00:00Z',
    },
  ]
}
