/*
 * Gives the showcase one function per dialog and picker, each of which opens it with sample
 * values. The services come from the registry when `dialogSamples` or `pickerSamples` is called,
 * and nothing opens until an entry is called. Where an answer is of interest the callback is
 * `tell`, which leaves it in `answer`; elsewhere `nothing` takes it.
 */
import { DateTime, isoDay } from '@/base/dates'
import type { Registry } from '@/base/registry'
import { after, every } from '@/base/timers'
import { translate } from '@/base/translation'
import { ColoringLogic, type DateValues } from '@/domain/usecase/shared/calendar/ColoringLogic'
import { MessageParam, OptionButton } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { TimeStrategy } from '@/domain/usecase/workout-edit/TimeStrategy'

type Samples = Readonly<Record<string, () => void>>
const nothing = (): void => {}

/** What the last sample answered. */
export let answer = ''
/**
 * Keeps all arguments as one JSON array, so a picker that answers 120 leaves "[120]". An undefined
 * argument turns into null. Importers see the new text through the live export, but nothing tells
 * them that it changed.
 */
const tell = (...values: unknown[]): void => {
  answer = JSON.stringify(values)
}

export function dialogSamples(registry: Registry): Samples {
  const dialogs = registry.get('modalDialogService')
  // Plays an upload: 5 percent every 150 milliseconds, so it is full after 20 steps, or about
  // three seconds, and the timer then ends itself.
  const upload = (item: number): void => {
    let rate = 0
    const stop = every(150, () => {
      dialogs.setChangeProgressValue((rate += 5))
      if (rate >= 100) stop()
    })
    // The timer has to end too, or it would go on setting the progress of a dialog that is closed.
    const cancel = (): void => {
      stop()
      dialogs.progressDialogClose()
    }
    dialogs.progressDialogOpen(
      'PRG_UPLOAD',
      null,
      nothing,
      'EMSG_WORKOUT_UPLOAD_COMPLETE',
      'BTN_OK',
      'STR_DLG_000',
      cancel,
      [3, item],
    )
  }
  // The parts of a distance strategy that the range dialog gets here. `validate` refuses only a
  // missing number and returns null when there is no complaint; the limits stand apart in
  // `valueRange`.
  const strategy = {
    unitString: () => translate('STR_WORKOUT_DETAIL-051'),
    valueRange: () => ({ min: 0, max: 999.999 }),
    validate: (value: number | undefined) =>
      value === undefined ? translate('EMSG_VALIDATION_NUMBER_FORMAT', { value: translate('STR_SEARCH_005') }) : null,
  }
  return {
    message: () => dialogs.messageDialogOpen('EMSG_WORKOUT_UPLOAD_COMPLETE', 'GMSG_WAIT_SYNC_PHYSICAL', null),
    select: () =>
      dialogs.dialogOpen(
        '',
        'GMSG_QUESTION_CONFIRM',
        nothing,
        'BTN_CANCEL',
        nothing,
        'BTN_AGREE',
        nothing,
        'BTN_DETAIL',
        ['GMSG_QUESTION_DETAIL'],
      ),
    // This dialog gets a finished text, because the name and both limits have to be filled in
    // first.
    validation: () =>
      dialogs.validationErrorDialogOpen(
        translate('EMSG_VALIDATION_NUMBER_RANGE', {
          value: translate('STR_INITIAL_SETTINGS-905'),
          minValue: 100,
          maxValue: 240,
        }),
      ),
    // The device name contains markup, which makes visible how the dialog treats such characters
    // in a parameter.
    error: () =>
      dialogs.errorDialogOpen(
        ['MSG_PAIRING_WAIT_CONNECT', 'GMSG_WAIT_SYNC_PHYSICAL', 'FILE_BTERROR_TYPE-000'],
        nothing,
        0x401103,
        12,
        null,
        new OptionButton('BTN_GUIDANCE', nothing, true),
        new MessageParam({ deviceName: 'T-400 <img src=x>' }, null),
      ),
    retry: () => dialogs.errorRetryDialogOpen(['EMSG_APP_INIT', 'GMSG_M_REBOOT_OR_REINSTALL'], nothing, 0x615001, 40),
    wait: () => dialogs.waitDialogOpen('', 'MSG_PAIRING_WAIT_CONNECT', nothing, {}, { deviceName: 'T-400' }),
    // The dialog gets no callback here, so a timer closes it after eight seconds.
    transmitting: () => {
      dialogs.transmittingDialogOpen('EMSG_WAIT_SYNC_PHYSICAL', 'GMSG_WAIT_SYNC_PHYSICAL')
      after(8000, () => dialogs.transmittingDialogClose())
    },
    progress: () => upload(2),
    // Unlike `progress`, this has no steps in between: after eight seconds the value jumps to 100.
    preparing: () => {
      const text = 'EMSG_DEVSET_MSG_READ_SETTINGS'
      dialogs.progressDialogOpen(text, null, nothing, text, null, 'BTN_CANCEL', nothing, null, null, text, true)
      after(8000, () => dialogs.setChangeProgressValue(100))
    },
    window: () => dialogs.modalWindowOpen('terms', 'STR_TAB-002', {}, nothing, nothing),
    // The translation serves as part of a file name here, so the page that opens depends on the
    // language.
    document: () => dialogs.modalIframeWindowOpen(`${translate('FILE_BTERROR_TYPE-000')}-ios.html`, null),
    question: () =>
      dialogs.questionDialogOpen(
        'GMSG_GO_OUT_SITE',
        ['GMSG_QUESTION_DETAIL', 'GMSG_QUESTION_CONFIRM'],
        nothing,
        nothing,
        'https://example.org',
      ),
    review: () => dialogs.promptReviewDialogOpen(nothing, nothing, nothing),
    link: () => dialogs.linkDialogOpen(translate('copyApp.unlinked.title', { target: 'Runhaven' }), nothing, nothing),
    custom: () =>
      dialogs.customContentSelectDialogOpen('<h2>One</h2><p>Two <b>three</b></p>', 'sample', nothing, nothing),
    sns: () => dialogs.snsDialogOpen('', '', tell, '', tell, '', true, true),
    cards: () => {
      // The drawing must be encoded, as the # of its colour would otherwise begin the fragment of
      // the URL and cut the picture off.
      const picture = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 280 360"><circle cx="140" cy="140" r="80" fill="#9bcc30"/></svg>')}`
      dialogs.openActivityAhievementsCards([picture, picture, picture], ['10,000', '7:30', '2,100'], tell)
    },
    'date range': () =>
      dialogs.inputDateRangeDialogOpen({ customStartDate: DateTime.local() }, nothing, 'BTN_CANCEL', tell, 'BTN_OK'),
    'distance range': () =>
      dialogs.inputDistanceRangeDialogOpen({ strategy, minDistance: 5 }, nothing, 'BTN_CANCEL', tell, 'BTN_OK'),
    'time range': () =>
      dialogs.inputTimeRangeDialogOpen(
        { minTime: 3930, strategy: TimeStrategy.create() },
        nothing,
        'BTN_CANCEL',
        tell,
        'BTN_OK',
      ),
    'birth date': () =>
      dialogs.inputBirthDateDialogOpen({ year: 1988, month: 3, date: 17 }, nothing, 'BTN_CANCEL', tell, 'BTN_OK'),
  }
}

/**
 * The entries hand their pickers plain numbers, with times in seconds.
 */
export function pickerSamples(registry: Registry): Samples {
  const pickers = registry.get('customPickerService')
  const calendar = registry.get('calendarModalUseCaseService')
  // Translated once, when `pickerSamples` is called, so the language must be set by then. The
  // value of each option is its position, and `selectedIndex: 1` below means 'STR_TAB-002'.
  const sports = ['STR_TAB-001', 'STR_TAB-002', 'STR_TAB-006'].map((key, value) => ({ text: translate(key), value }))
  return {
    integer: () => pickers.integer(30, 240, 1, 120, tell),
    'integer, unit': () => pickers.integerUnit(100, 240, 1, translate('STR_WORKOUT_DETAIL-008'), 180, tell),
    'decimal, unit': () => pickers.decimalUnit(0, 99, 0.1, translate('STR_WORKOUT_DETAIL-051'), 42.2, tell),
    hundredths: () => pickers.secondDecimalPlaceUnit(0, 99, 0.01, 'miles', 26.21, tell),
    digits: () => pickers.integerSplitDigitsPicker(0, 100_000, 1, translate('STR_WORKOUT_DETAIL-057'), 1500, tell),
    // 305 seconds are 5:05, within a range of one hour.
    mmss: () => pickers.mmss(0, 3600, 1, 305, tell, translate('STR_WORKOUT_DETAIL-053')),
    // Steps of 60 seconds keep to whole minutes; 5400 is 1:30.
    hhmm: () => pickers.hhmm(0, 86_400, 60, 5400, tell),
    '12 hours': () => pickers.timeWithDate(DateTime.local(), tell),
    '24 hours': () => pickers.time24WithDate(DateTime.local(), tell),
    altitude: () => pickers.altitude(-9999, 9999, 1, translate('STR_WORKOUT_DETAIL-057'), 1204, tell),
    choice: () => pickers.custom([{ options: sports, selectedIndex: 1 }], tell),
    // `StepColors` is declared further down. That works because this runs only on a call, after
    // the whole module has been evaluated.
    calendar: () => calendar.openCalendarModal(tell, nothing, DateTime.local().minus({ days: 3 }), new StepColors(6)),
  }
}

/** Somebody who walks further from day to day of a week. */
class StepColors extends ColoringLogic<number> {
  /**
   * Fills in every day from `from` to `to`, both included, under its ISO day. The value is the
   * weekday, 1 on Monday to 7 on Sunday, so it falls back to 1 each week. If `from` is later than
   * `to`, the result is empty.
   */
  getDateValueDict(from: DateTime, to: DateTime): Promise<DateValues<number>> {
    const values: DateValues<number> = {}
    for (let day = from; day <= to; day = day.plus({ days: 1 })) values[isoDay(day)] = day.weekday
    return Promise.resolve(values)
  }

  getEventDateColor(steps: number | null): string {
    // The value becomes the opacity: 0.125 on Monday, 0.875 on Sunday. A day without a value
    // counts as 0 and stays transparent.
    return `rgba(155, 204, 48, ${(steps ?? 0) / 8})`
  }
}
