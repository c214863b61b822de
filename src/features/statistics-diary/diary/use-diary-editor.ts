import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { changedFields } from '#/domain/changes'
import { formatDateId, getDifference } from '#/domain/dates'
import {
  type DailyRetrospect,
  type DailyRetrospectItem,
  hasAnswer,
} from '#/domain/diary/daily-retrospect'
import type { DiaryEdit } from '#/domain/diary/diary-merge'
import { formatNicknameWithTemplate } from '#/domain/texts'
import { waitAtMost } from '#/domain/wait'
import { t } from '#/localization/translation'
import { onAppForeground } from '#/platform/app-state'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { editDiary } from '#/store/edit-diary'
import { useAppSelector, useAppStore } from '#/store/hooks'
import type { RootState } from '#/store/reducers'
import { getRandomInt } from '#/ui/numbers'

/** After this time a save counts as done, because it stays queued on the device. */
const LONGEST_WAIT = 1_500

const successMessages = [
  ['PelkoDefaultIcon', 'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES1'],
  ['PelkoGoodIcon', 'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES2'],
  ['PelkoCheerIcon', 'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES3'],
  ['PelkoCheerIcon', 'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES4'],
  ['PelkoDefaultIcon', 'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES5'],
  ['PelkoCheerIcon', 'RETROSPECT_PANEL_RETROSPECT_SUBMIT_SUCCESS_MESSAGES6'],
] as const

function praise(nickname: string): void {
  const [icon, key] = successMessages[getRandomInt(successMessages.length)]
  notify({ icon, text: formatNicknameWithTemplate(t(key), nickname), delay: 2_000 })
}

const selectDiary = ({ dailyRetrospect, home }: RootState) =>
  dailyRetrospect.dailyRetrospects.find(({ date }) => +date === +home.selectedDate)

const withItem = (diary: DailyRetrospect, label: string, changes: Partial<DailyRetrospectItem>) =>
  diary.copyWith({
    items: diary.items.map(item => (item.label === label ? { ...item, ...changes } : item)),
  })

/**
 * The selected day's diary and the functions that edit it. Unsaved edits take precedence over the
 * store, so that updates from the cloud cannot remove them.
 */
export function useDiaryEditor() {
  const store = useAppStore()
  const nickname = useAppSelector(({ user }) => user.profile?.nickname ?? '')
  const stored = useAppSelector(selectDiary)
  const day = useAppSelector(({ home }) => +home.selectedDate)
  const isFocused = useIsFocused()
  const [draft, setDraft] = useState<DiaryEdit>()
  // A ref, because two events can arrive before the next render.
  const unsaved = useRef<DiaryEdit>(undefined)
  /** True if something was written since the last praise. */
  const deservesPraise = useRef(false)
  /** Numbers the toasts, so that a late "saved" does not replace a newer one. */
  const lastToast = useRef(0)

  function edit(change: (diary: DailyRetrospect) => DailyRetrospect): void {
    const before = unsaved.current?.before ?? selectDiary(store.getState())
    if (!before) return
    const after = change(unsaved.current?.after ?? before)
    // The person may have undone all changes.
    unsaved.current = changedFields(before, after).length > 0 ? { before, after } : undefined
    setDraft(unsaved.current)
  }

  /** Saves the edits. Resolves to false if the cloud rejects them. */
  function flush(): Promise<boolean> {
    if (!unsaved.current) return Promise.resolve(true)
    const { before, after } = unsaved.current
    unsaved.current = undefined
    setDraft(undefined)
    const isWritten = hasAnswer(after) || after.icon !== before.icon
    deservesPraise.current ||= isWritten
    const counted = isWritten && { isAppliedInStatisticsRetrospectCount: true }
    return editDiary(store, {
      before,
      after: after.copyWith({ ...counted, updatedAt: new Date() }),
    })
  }

  async function save(): Promise<void> {
    const written = flush()
    if (!deservesPraise.current) return
    deservesPraise.current = false
    lastToast.current += 1
    const turn = lastToast.current
    if ((await waitAtMost(LONGEST_WAIT, written)) === false) return
    if (turn === lastToast.current) praise(nickname)
    const data = { selectedDate: formatDateId(new Date(day)) }
    trackEvent({ eventName: EventNames.save_retrospect, data })
  }

  const saveOnLeaving = useEffectEvent(save)
  useEffect(() => (isFocused ? () => void saveOnLeaving() : undefined), [isFocused])

  // Needed because fields do not blur when the app goes to the background or its tab closes.
  const keepTyped = useEffectEvent(flush)
  // biome-ignore lint/correctness/useExhaustiveDependencies: saves the edits when the day changes
  useEffect(() => {
    const stop = onAppForeground(() => void keepTyped())
    return () => {
      stop()
      void keepTyped()
    }
  }, [day])

  const diary = draft && +draft.after.date === day ? draft.after : stored
  return {
    diary,
    save,
    write: ({ label, contents }: DailyRetrospectItem) =>
      edit(current => withItem(current, label, { contents })),
    pickEmoticon(icon: string) {
      edit(current => current.copyWith({ icon }))
      void flush()
      const data = { Emoji: icon, When: getDifference(new Date(day)) }
      trackEvent({ eventName: EventNames.save_retrospect_emoji, data })
    },
    toggleSecret({ label, secret }: DailyRetrospectItem) {
      const changes = { secret: !secret, isAppliedInSecretRetrospectCount: true }
      edit(current => withItem(current, label, changes))
      void flush()
      lastToast.current += 1
      notify({
        text: secret
          ? t('RETROSPECT_PANEL_RETROSPECT_PANEL_PUBLIC_RETROSPECT_BUTTON_LABEL')
          : t('RETROSPECT_PANEL_RETROSPECT_PANEL_PRIVATE_RETROSPECT_BUTTON_LABEL', { nickname }),
      })
    },
  }
}
