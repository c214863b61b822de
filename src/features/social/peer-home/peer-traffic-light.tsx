import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { Language } from '#/domain/language'
import type { PeerWeek } from '#/domain/people/peer-week'
import type { UserProfile } from '#/domain/people/user-profile'
import { capitalize } from '#/domain/texts'
import { WeekStrip } from '#/features/home/header/traffic-light-swiper'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { createButton } from '#/store/week/lights'
import { BottomSheetModalWithCalendar } from '#/ui/calendar'
import { gray80 } from '#/ui/colors'
import { CalendarIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Headline4 } from '#/ui/typography'
import type { PeerHomeState } from './use-peer-home-state'

/** The week strip needs the same array in every render. */
function useButtons(week: PeerWeek | undefined, language: Language) {
  const build = () => ({
    week,
    buttons:
      week?.lights.map((light, day) => createButton(light, week.dailyRetrospects[day], language)) ??
      [],
  })
  const [built, setBuilt] = useState(build)
  if (built.week !== week) setBuilt(build())
  return built.buttons
}

export function PeerTrafficLight({ peer, state }: { peer: UserProfile; state: PeerHomeState }) {
  const language = useAtomValue(languageAtom)
  const buttons = useButtons(state.week.value, peer.language)
  const [isCalendarOpen, setIsCalendarOpen] = useState(false)
  return (
    <View style={styles.block}>
      <Touchable onPress={() => setIsCalendarOpen(true)} style={styles.month}>
        <Headline4 color={gray80}>
          {capitalize(
            formatLocaleDateString(state.selectedDate, 'numeric_year_short_month', language),
          )}
        </Headline4>
        <CalendarIcon width={16} height={16} fillColor={gray80} />
      </Touchable>
      <WeekStrip
        startDate={state.startDate}
        selectedDate={state.selectedDate}
        today={state.today}
        buttons={buttons}
        language={peer.language}
        changeWeek={state.changeWeek}
        pressDay={state.pressDay}
      />
      <BottomSheetModalWithCalendar
        isOpen={isCalendarOpen}
        onRequestClose={() => setIsCalendarOpen(false)}
        selectedDate={state.selectedDate}
        onPressCalendarDay={state.showDay}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  block: { paddingBottom: 8 },
  month: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 12,
    paddingHorizontal: 20,
  },
})
