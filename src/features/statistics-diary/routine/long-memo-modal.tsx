/*
 * Shows one record's full note in a panel, with its date as the title and the value and emotions
 * above the text. While mounted, it hands the panel to `holdFocus`, which can also ask for it to
 * be closed.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import type { View } from 'react-native'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { capitalize } from '#/domain/texts'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { holdFocus } from '#/platform/dialog-focus'
import { routineGreen100 } from '#/ui/colors'
import { MemoPanel } from '#/ui/memo-panel'
import { Headline5 } from '#/ui/typography'
import { EmotionChips } from './emotion-chips'

interface LongMemoModalProps {
  /** The recorded value, for a routine that tracks one. */
  value?: string
  record: RoutineRecord
  onRequestClose(): void
}

export function LongMemoModal({ value, record, onRequestClose }: LongMemoModalProps) {
  const format = useFormatDate()
  const panel = useRef<View>(null)
  // Calls the latest `onRequestClose`, so a new callback from the parent does not run the effect
  // again.
  const close = useEffectEvent(onRequestClose)
  // Effects run after mounting, when the ref is already set. What `holdFocus` returns becomes the
  // effect's cleanup, so it must be returned here.
  useEffect(() => holdFocus(panel.current, () => close()), [])
  return (
    <MemoPanel
      ref={panel}
      title={capitalize(
        t('LONG_MEMO_MODAL_HEADER_DATE', {
          date: format(record.date, 'dateStyle_long'),
          dayOfWeek: format(record.date, 'weekday_short'),
        }),
      )}
      memo={record.longMemo}
      maxHeight={400}
      onRequestClose={onRequestClose}
    >
      {!!value && <Headline5 color={routineGreen100}>{value}</Headline5>}
      <EmotionChips emotions={record.emotions} />
    </MemoPanel>
  )
}
