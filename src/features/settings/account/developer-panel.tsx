/*
 * Draws a panel of switches if it has been unlocked, an unlock button if it is merely offered, and
 * otherwise nothing. What appears follows the store, and each change is written to both the store
 * and key-value storage. The table of switches ties a state name to its label and action, so one
 * toggle function serves them all.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { SlideInLeft } from 'react-native-reanimated'
import { SwitchRow } from '#/features/settings/parts'
import { kvStorage } from '#/platform/storage'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  defaultEasterEggStates,
  EASTER_EGG,
  EASTER_EGG_STATES,
  easterEggEnableUpdated,
  otaEasterEggEnableUpdated,
  vocaTrackRoutineEasterEggEnableUpdated,
} from '#/store/slices/extra'
import { LIGHT_COLORS } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline4, Headline5 } from '#/ui/typography'

/**
 * Each name must be a key of the extra state, because it selects the value to show and the
 * property to store. The const assertion keeps the names literal, which lets TypeScript check that
 * lookup.
 */
const switches = [
  { name: 'otaEasterEggEnable', label: '최신번역', updated: otaEasterEggEnableUpdated },
  {
    name: 'vocaTrackRoutineEasterEggEnable',
    label: '단어 공부 기록 루틴',
    updated: vocaTrackRoutineEasterEggEnableUpdated,
  },
] as const

/** For the team, so in Korean only. `isOffered` shows the button that unlocks the panel. */
export function DeveloperPanel({ isOffered }: { isOffered: boolean }) {
  const dispatch = useAppDispatch()
  const extra = useAppSelector(state => state.extra)

  // The flag is stored as the string 'true' and the states as JSON text, so a reader of these keys
  // has to expect strings.
  const unlock = () => {
    dispatch(easterEggEnableUpdated())
    kvStorage.set(EASTER_EGG, 'true')
    kvStorage.set(EASTER_EGG_STATES, JSON.stringify(defaultEasterEggStates))
  }

  // The highlight colour has no switch here, but it belongs in the stored object. Each toggle
  // replaces the whole JSON text, so a state left out would be lost from storage.
  const toggle = ({ name, updated }: (typeof switches)[number]) => {
    const { otaEasterEggEnable, vocaTrackRoutineEasterEggEnable, highlightColorEasterEggEnable } =
      extra
    const states = {
      otaEasterEggEnable,
      vocaTrackRoutineEasterEggEnable,
      highlightColorEasterEggEnable,
    }
    // The dispatch does not alter states, which was copied from this render. If the chosen state
    // was false, both the store and the JSON text get true.
    dispatch(updated(!states[name]))
    kvStorage.set(EASTER_EGG_STATES, JSON.stringify({ ...states, [name]: !states[name] }))
  }

  // An unlocked panel ignores isOffered, so it needs no new taps on the next visit to the screen.
  if (extra.easterEggEnable)
    return (
      <View style={styles.panel}>
        <Headline4 role="heading">마법의 양피지</Headline4>
        {switches.map(entry => (
          <SwitchRow
            key={entry.name}
            label={entry.label}
            checked={extra[entry.name]}
            onChange={() => toggle(entry)}
          />
        ))}
      </View>
    )

  return (
    isOffered && (
      <Animated.View entering={SlideInLeft} style={styles.panel}>
        <Touchable onPress={unlock} style={styles.vow}>
          <Headline5 color={LIGHT_COLORS.white} textAlign="center">
            오늘 하루 장난을 치겠다고 굳게 맹세합니다 🧙
          </Headline5>
        </Touchable>
      </Animated.View>
    )
  )
}

const styles = StyleSheet.create({
  panel: { marginTop: 32 },
  vow: {
    padding: 16,
    borderWidth: 2,
    borderRadius: 8,
    borderColor: '#D3A625',
    backgroundColor: '#740001',
  },
})
