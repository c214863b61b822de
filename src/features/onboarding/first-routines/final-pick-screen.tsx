/*
 * Lets people settle which routines they start with. The list that the earlier questions left in
 * the store is read once; it sets the initial selection, the limit and the colour of the rows.
 * Presses go through the rules in `picks`, which compare rows by title, and change only local
 * state. Nothing is created until the button is pressed: then `startWithRoutines` writes to the
 * store, the choice is tracked and the next step opens.
 */
import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { resourceRef } from '#/assets/resources'
import type { CounselOnboardingRoutine } from '#/assets/suggestions/counsel'
import { getExperimentCounselOnboardingRoutines } from '#/assets/suggestions/first-routines'
import {
  useAsksTargetQuestions,
  useNavigateToCounselOnboarding,
  useNoWayBack,
} from '#/features/onboarding/steps/navigation'
import { Rise } from '#/features/onboarding/steps/rise'
import { StepButton, StepFooter } from '#/features/onboarding/steps/step-button'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import {
  gray20,
  gray60,
  gray100,
  ownColors,
  pastelColor1,
  pastelColor9,
  routineGreen60,
  white,
} from '#/ui/colors'
import { refuse } from '#/ui/form/refuse'
import { RoundCheckFillIcon, RoundCheckIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { Body16Medium, Body16Regular, Heading26Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { getOfferedRoutines, getPickLimit, holds, toggle } from './picks'
import { startWithRoutines } from './start-with-routines'

interface RoutineLineProps {
  title: string
  /**
   * Fixed while the screen is mounted, unlike `isSelected`, which changes with each accepted
   * press.
   */
  isOngoing: boolean
  isSelected: boolean
  onPress(): void
}

/**
 * The background shows where a routine comes from and the icon shows whether it is picked, so an
 * ongoing routine keeps its colour after it is deselected.
 */
function RoutineLine({ title, isOngoing, isSelected, onPress }: RoutineLineProps) {
  const Check = isSelected ? RoundCheckFillIcon : RoundCheckIcon
  return (
    <Touchable role="checkbox" aria-checked={isSelected} onPress={onPress} style={styles.line}>
      <View style={[styles.routine, { backgroundColor: isOngoing ? pastelColor9 : pastelColor1 }]}>
        <Body16Regular color={gray100}>{title}</Body16Regular>
      </View>
      <Check width={24} height={24} fillColor={isSelected ? routineGreen60 : gray20} />
    </Touchable>
  )
}

/** Offers the theme's suggestions and the person's current routines. The picked ones fill Home. */
export function ExperimentCounselOnboardingFinalScreen({
  route,
  navigation,
}: ScreenProps<RouteName.ExperimentCounselOnboardingFinal>) {
  const theme = route.params?.theme
  const store = useAppStore()
  const { top } = useSafeAreaInsets()
  const open = useNavigateToCounselOnboarding()
  // Chosen during render, because a hook cannot be called inside `finish`.
  const next = useAsksTargetQuestions()
    ? RouteName.RequestAlarmPermission
    : RouteName.CounselOnboardingComplete
  const catalogue = getExperimentCounselOnboardingRoutines(useAtomValue(languageAtom))
  // The state initializer takes a snapshot. Later changes to the store therefore cannot alter the
  // limit or the offered rows while someone is choosing.
  const [ongoing] = useState(() => store.getState().counselOnboarding.onboardingOngoingRoutineList)
  // Ongoing routines start out selected, so people remove what they don't want instead of picking
  // it again.
  const [selection, setSelection] = useState(ongoing)
  // The limit grows with the ongoing routines: 0 or 1 gives 4, 2 gives 5, 3 gives 6, and more give
  // 8. Up to seven ongoing routines, at least one place is free for a suggestion.
  const limit = getPickLimit(ongoing.length)
  const isEmpty = selection.length === 0
  useNoWayBack()
  useEffect(() => {
    trackEvent({ eventName: EventNames.view_counsel_onboarding_final, data: { theme } })
  }, [theme])

  function press(row: CounselOnboardingRoutine): void {
    // `toggle` returns null only when a new row would exceed the limit. Removing the last row
    // returns an empty array, which is truthy and so is accepted.
    const toggled = toggle(selection, row, limit)
    if (toggled) setSelection(toggled)
    else refuse('COUNSEL_ONBOARDING_FINAL_MAX_ROUTINE_WARNING_TOAST', { maxLength: limit })
  }

  function finish(): void {
    // After the next step has taken the focus, a second press must not create, track or navigate
    // again.
    if (!navigation.isFocused()) return
    startWithRoutines(store, selection)
    // Splits the selection by title. With two ongoing routines kept and three others picked, the
    // event reports 2, 3 and 5. A suggestion that shares its title with an ongoing routine counts
    // as ongoing.
    const ongoingCount = selection.filter(row => holds(ongoing, row)).length
    trackEvent({
      eventName: EventNames.press_counsel_onboarding_final_cta,
      data: {
        selectedOngoingRoutineCount: ongoingCount,
        selectedRecommendRoutineCount: selection.length - ongoingCount,
        selectedRoutineCount: selection.length,
        selectedRoutines: selection.map(({ title }) => title),
      },
    })
    open(next)
  }

  // Without a theme in the route, the morning suggestions are offered. Titles can serve as keys
  // because an ongoing routine is left out when a suggestion has the same title. With nothing
  // selected, the button is disabled and its label gives the reason.
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <ScrollView contentContainerStyle={styles.content}>
        <Rise distance={200} slide={500} fade={1_000}>
          <Heading26Bold role="heading" aria-level={1} color={gray100}>
            {t('COUNSEL_ONBOARDING_FINAL_SCREEN_HEADLINE')}
          </Heading26Bold>
          <Body16Medium color={gray60} style={styles.subTitle}>
            {t('COUNSEL_ONBOARDING_FINAL_SCREEN_SUB_TITLE')}
          </Body16Medium>
        </Rise>
        <Rise distance={200} slide={600} fade={1_000} style={styles.list}>
          <Image
            source={resourceRef.current.pelkoCheckIcon}
            contentFit="contain"
            style={styles.mascot}
          />
          {getOfferedRoutines(catalogue[theme ?? 'morning'], ongoing).map(row => (
            <RoutineLine
              key={row.title}
              title={row.title}
              isOngoing={holds(ongoing, row)}
              isSelected={holds(selection, row)}
              onPress={() => press(row)}
            />
          ))}
        </Rise>
      </ScrollView>
      <StepFooter>
        <StepButton
          label={t(
            isEmpty
              ? 'COUNSEL_ONBOARDING_ONGOING_ROUTINE_DISABLED_WARNING_TOAST'
              : 'COUNSEL_ONBOARDING_FINAL_SCREEN_BUTTON_LABLE',
          )}
          counter={`${selection.length}/${limit}`}
          disabled={isEmpty}
          onPress={finish}
        />
      </StepFooter>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white },
  content: { width: '100%', maxWidth: 600, alignSelf: 'center', padding: 20, paddingTop: 40 },
  subTitle: { marginTop: 8 },
  list: { gap: 8, marginTop: 16 },
  // Partly hidden behind the first routine.
  mascot: { width: 91, height: 78, marginLeft: 12, marginBottom: -24 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  routine: {
    ...ownColors,
    flex: 1,
    paddingVertical: 14,
    paddingHorizontal: 16,
    borderRadius: 16,
  },
})
