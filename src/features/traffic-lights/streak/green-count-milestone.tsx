/*
 * Congratulates the person when the total of green days reaches a milestone. The streak screen
 * starts this when it closes: it switches on a stored watch and checks the total it has. While the
 * watch is on, the hook checks the total again on mount and after each change. A second stored
 * value remembers the last recorded total, which keeps a milestone from being shown twice in a
 * row.
 */
import type { ImageProps } from 'expo-image'
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import { commonImages } from '#/assets/images'
import { RewardModal } from '#/features/traffic-lights/reward-modal'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray80 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Body15Regular } from '#/ui/text-presets'

/** The initial total, or the last milestone that was celebrated. */
const GREEN_LIGHT_COUNT = 'GREEN_LIGHT_COUNT'
const IS_GREEN_LIGHT_COUNT_WATCHED = 'IS_GREEN_LIGHT_COUNT_WATCHED'

/**
 * The keys are also the list of milestones, because checkGreenCount looks up the total here. A new
 * entry adds a new celebration.
 */
const milestoneImages: Record<number, ImageProps['source']> = {
  10: commonImages.trafficLightGreen10CompleteIcon,
  30: commonImages.trafficLightGreen30CompleteIcon,
  50: commonImages.trafficLightGreen50CompleteIcon,
  100: commonImages.trafficLightGreen100Complete,
  500: commonImages.trafficLightGreen500Complete,
  777: commonImages.trafficLightGreen777CompleteIcon,
  1000: commonImages.trafficLightGreen1000CompleteIcon,
}

interface Props {
  /**
   * Must be a key of milestoneImages, or the dialog has no picture.
   */
  greenCount: number
  onRequestClose(): void
}

const CongratulationGreenCountModal = ({ greenCount: n, onRequestClose }: Props) => (
  <RewardModal
    title={t('ACHIEVEMENTS_GREEN_COUNT_COMPLETE_TITLE', { n })}
    buttonLabel={t('ACHIEVEMENTS_GREEN_COUNT_COMPLETE_BUTTON_LABEL')}
    onRequestClose={onRequestClose}
  >
    <Image source={milestoneImages[n]} style={styles.image} />
    <Body15Regular color={gray80} textAlign="center">
      {t('ACHIEVEMENTS_GREEN_COUNT_COMPLETE_DESCRIPTION', { n })}
    </Body15Regular>
  </RewardModal>
)

/**
 * Null and 0 are ignored. The first other total is only recorded, even if it is a milestone. With
 * 10 recorded, a total of 29 changes nothing, and 30 is stored and celebrated; a second check of
 * 30 finds it recorded and stops. A total that jumps from 29 to 31 celebrates nothing. The value
 * is stored before the dialog opens, so a repeated check cannot open another one.
 */
function checkGreenCount(total: number | null): void {
  if (!total) return
  const recorded = kvStorage.getString(GREEN_LIGHT_COUNT)
  const isNewMilestone = total in milestoneImages && recorded !== String(total)
  if (recorded === undefined || isNewMilestone) kvStorage.set(GREEN_LIGHT_COUNT, String(total))
  if (recorded === undefined || !isNewMilestone) return
  showDialog(
    'CongratulationGreenCountModal',
    close => <CongratulationGreenCountModal greenCount={total} onRequestClose={close} />,
    RouteName.Home,
  )
  trackEvent({ eventName: EventNames.green_light_count, data: { greenLightCount: total } })
}

/**
 * Celebrates the total of green days if it is a milestone. The cloud updates the total some seconds
 * later, or hours later if the device is offline. So the app watches it until the next green day.
 */
export function requestGreenCountMilestone(total: number | null): void {
  // The watch is set even if this total is celebrated at once or is null, so that a later total is
  // checked too.
  kvStorage.set(IS_GREEN_LIGHT_COUNT_WATCHED, true)
  checkGreenCount(total)
}

/** A new green day shows the streak screen first. */
export const holdBackGreenCountMilestone = (): void =>
  kvStorage.delete(IS_GREEN_LIGHT_COUNT_WATCHED)

export function useGreenCountMilestone(): void {
  const total = useAppSelector(({ statistics }) => statistics.trafficLightGreenCount.value)
  useEffect(() => {
    if (kvStorage.getBoolean(IS_GREEN_LIGHT_COUNT_WATCHED)) checkGreenCount(total)
  }, [total])
}

const styles = StyleSheet.create({ image: { width: 108, height: 108 } })
