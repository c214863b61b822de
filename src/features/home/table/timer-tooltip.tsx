import { useIsFocused } from '@react-navigation/native'
import { atom, getDefaultStore, useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { isWeekHeld } from '#/store/week/sync-state'
import { gray90, white } from '#/ui/colors'
import { RoundTriangleDownIcon } from '#/ui/icons'
import { Title14Bold } from '#/ui/text-presets'

const SHOWN_KEY = 'IS_ROUTINE_GROUP_RUNNER_TOOTIP_ALREADY_SHOWN'

/** Once the person has started a timed group from the table, the hint is no longer needed. */
const hasStartedTimerAtom = atom(kvStorage.getBoolean(SHOWN_KEY) === true)

/**
 * Returns the group that shows the hint. The hint moves the rows, so it must not appear or
 * disappear after a tap or when the records arrive.
 */
export function useHintedGroup(firstOpenGroup: string | undefined): string | undefined {
  const isFocused = useIsFocused()
  const hasStarted = useAtomValue(hasStartedTimerAtom)
  const day = useAppSelector(({ home }) =>
    home.isLoadingHomeTablePanel ? null : home.selectedDate.getTime(),
  )
  const isHeld = useAppSelector(isWeekHeld)
  const group = isHeld ? firstOpenGroup : undefined
  const [hinted, setHinted] = useState({ day, group })
  if (hinted.day !== day || (!isFocused && hinted.group !== group)) setHinted({ day, group })
  return hasStarted ? undefined : hinted.group
}

/** Starts the timer of a group that has unfinished habits. */
export function startGroupTimer({ id, isTimerEnabled, isTimerComplete }: HomeTableItemInfo): void {
  if (!isTimerEnabled || isTimerComplete) return
  navigateTo(RouteName.RoutineGroupRunner, { ownerId: id })
  kvStorage.set(SHOWN_KEY, true)
  getDefaultStore().set(hasStartedTimerAtom, true)
  trackEvent({ eventName: EventNames.press_timer_routine_play })
}

/** When `isOver`, the tooltip is invisible but keeps its space. */
export const TimerTooltip = ({ isOver }: { isOver: boolean }) => (
  <View aria-hidden={isOver} style={[styles.place, isOver && styles.over]}>
    <View role="tooltip" style={styles.bubble}>
      <Title14Bold color={white}>{t('HOME_TABLE_ROW_TIMER_ROUTINE_TOOTIP_LABEL')}</Title14Bold>
    </View>
    <RoundTriangleDownIcon width={20} height={16} fillColor={gray90} style={styles.tip} />
  </View>
)

const styles = StyleSheet.create({
  place: { alignItems: 'flex-end', marginLeft: 12, marginRight: 16 },
  over: { opacity: 0 },
  bubble: { paddingVertical: 8, paddingHorizontal: 12, borderRadius: 8, backgroundColor: gray90 },
  tip: { marginTop: -6, marginRight: 12 },
})
