/*
 * Lets the person pick one of a fixed set of success ratios in a dialog and writes the pick to the
 * store. `openRatioSelector` shows the dialog, whose local state starts from the stored ratio and
 * follows each press on a card. Submitting closes the dialog, turns off two streak flags and then
 * dispatches the ratio; cancelling closes it and leaves the stored ratio alone. Both ways out
 * first ask `close`, and do nothing more if it returns false.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  GREEN_LIGHT_SUCCESS_RATIOS,
} from '#/domain/lights/traffic-light'
import { SHOULD_RENDER_GREEN_LIGHT_STREAK } from '#/features/traffic-lights/streak/marks'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  greenLightSuccessRatioUpdated,
  shouldNavigateToGreenLightStreakUpdated,
} from '#/store/slices/traffic-light'
import { ActionButton } from '#/ui/buttons'
import { gray10, gray70, gray100, opacityGray40, routineGreen5, routineGreen60 } from '#/ui/colors'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { RichText } from '#/ui/rich-text'
import { Body15Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { Display2, Headline3, Paragraph2 } from '#/ui/typography'

/**
 * Keyed by the ratio itself: JavaScript turns the number 0.5 into the key '0.5' here and again in
 * `titles[ratio]`. Each entry of `GREEN_LIGHT_SUCCESS_RATIOS` needs a title here.
 */
const titles = {
  0.5: 'RATIO_SELECTOR_50_PERCENT',
  0.6: 'RATIO_SELECTOR_60_PERCENT',
  0.7: 'RATIO_SELECTOR_70_PERCENT',
  0.8: 'RATIO_SELECTOR_80_PERCENT',
} as const

interface RatioSelectorProps {
  selectedRatio: number
  setSelectedRatio(ratio: number): void
}

const RatioSelector = ({ selectedRatio, setSelectedRatio }: RatioSelectorProps) => (
  <View role="radiogroup" style={styles.cards}>
    {GREEN_LIGHT_SUCCESS_RATIOS.map(ratio => {
      // Compares the numbers exactly, so a stored ratio that is not among the offered ones leaves
      // all cards unselected.
      const isSelected = ratio === selectedRatio
      return (
        <Touchable
          key={ratio}
          role="radio"
          aria-checked={isSelected}
          onPress={() => setSelectedRatio(ratio)}
          style={[styles.card, isSelected && styles.selected]}
        >
          <Paragraph2 color={isSelected ? gray100 : gray70} fontWeight={isSelected ? '700' : '500'}>
            {t(titles[ratio])}
          </Paragraph2>
          <Display2 color={gray100} textAlign="right">
            {Math.round(ratio * 100)}
            <Body15Bold color={gray100}>%</Body15Bold>
          </Display2>
        </Touchable>
      )
    })}
  </View>
)

function GreenLightSuccessRatioSelector({ close }: { close(): boolean }) {
  const dispatch = useAppDispatch()
  const language = useAtomValue(languageAtom)
  const today = useAppSelector(({ home }) => home.currentDate)
  const storedRatio = useAppSelector(({ user }) => user.profile?.greenLightSuccessRatio)
  // The initial value is read only on mount, so a later change to the stored ratio does not
  // replace what the person has picked. `??` falls back to the default for null and undefined
  // only.
  const [selectedRatio, setSelectedRatio] = useState(
    storedRatio ?? DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  )
  const date = formatLocaleDateString(today, 'month_long_day_numeric', language)

  // Also runs for the modal's own close request. The event carries the ratio that was picked but
  // not saved.
  const cancel = () => {
    if (!close()) return
    trackEvent({ eventName: EventNames.close_green_light_ratio_selector, data: { selectedRatio } })
  }

  const submit = () => {
    if (!close()) return
    // A day that turns green because of a lower goal is not celebrated.
    kvStorage.set(SHOULD_RENDER_GREEN_LIGHT_STREAK, false)
    dispatch(shouldNavigateToGreenLightStreakUpdated(false))
    // Dispatched after both flags are off, so that whatever reacts to the new ratio no longer
    // finds them on.
    dispatch(greenLightSuccessRatioUpdated(selectedRatio))
    trackEvent({ eventName: EventNames.submit_green_light_ratio_selector, data: { selectedRatio } })
  }

  return (
    <BaseModal maxWidth={320} overlayColor={opacityGray40} onRequestClose={cancel}>
      <View style={styles.content}>
        <Headline3 role="heading" textAlign="center" style={styles.title}>
          {t('GREEN_LIGHT_SUCCESS_RATIO_SELECTOR_TITLE')}
        </Headline3>
        <RatioSelector selectedRatio={selectedRatio} setSelectedRatio={setSelectedRatio} />
        <Paragraph2 color={gray70} textAlign="center">
          <RichText text={t('GREEN_LIGHT_SUCCESS_RATIO_SELECTOR_BODY', { date })} />
        </Paragraph2>
        <ActionButton
          label={t('GREEN_LIGHT_SUCCESS_RATIO_SELECTOR_BUTTON_LABEL')}
          onPress={submit}
        />
      </View>
      <DialogCloseButton onPress={cancel} />
    </BaseModal>
  )
}

export function openRatioSelector(): void {
  showDialog('GreenLightSuccessRatioSelectorModal', close => (
    <GreenLightSuccessRatioSelector close={close} />
  ))
  trackEvent({ eventName: EventNames.show_green_light_ratio_selector })
}

/**
 * A third card does not fit in a row, since 3 × 40% is more than 100%, so cards wrap in pairs and
 * `flexGrow` stretches them to fill the width. `selected` changes colours only; the border width
 * stays 1, so selecting a card does not shift the layout.
 */
const styles = StyleSheet.create({
  content: { gap: 20, padding: 20 },
  title: { paddingHorizontal: 24 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  card: {
    flexBasis: '40%',
    flexGrow: 1,
    minHeight: 108,
    justifyContent: 'space-between',
    paddingTop: 12,
    paddingBottom: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: gray10,
  },
  selected: { borderColor: routineGreen60, backgroundColor: routineGreen5 },
})
