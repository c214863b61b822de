import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { type BadgeInfo, isBadgeToRegain } from '#/domain/lights/badge-levels'
import { DETAILS_KEY, RewardModal } from '#/features/traffic-lights/reward-modal'
import { useBadgeCounts } from '#/features/traffic-lights/streak/use-streak-counts'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { gray20, gray60, gray80, gray90, LIGHT_COLORS, routineGreen70 } from '#/ui/colors'
import { Body15Regular, CustomText, Detail13Regular, Title14Bold } from '#/ui/text-presets'
import { Ribbon } from './ribbon'

const texts = {
  routine: {
    headline: 'BADGE_MODAL_ROUTINE_BADGE_HEADLINE',
    oneDay: 'BADGE_MODAL_ROUTINE_BADGE_ACQUIRE_DEFAULT',
    up: 'BADGE_MODAL_ROUTINE_BADGE_ACQUIRE_CONSECUTIVE',
    down: 'BADGE_MODAL_ROUTINE_BADGE_DEMOTE_CONSECUTIVE',
  },
  retrospect: {
    headline: 'BADGE_MODAL_RETROSPECT_BADGE_HEADLINE',
    oneDay: 'BADGE_MODAL_RETROSPECT_BADGE_ACQUIRE_DEFAULT',
    up: 'BADGE_MODAL_RETROSPECT_BADGE_ACQUIRE_CONSECUTIVE',
    down: 'BADGE_MODAL_RETROSPECT_BADGE_DEMOTE_CONSECUTIVE',
  },
} as const

/** The accessible name of a badge's button. */
export const nameBadge = ({ variant, level }: BadgeInfo): string =>
  `${t(texts[variant].headline)} ${t('BADGE_MODAL_BADGE_LEVEL', { level })}`

interface ConditionProps {
  word: string
  color: string
  text: string
  children?: ReactNode
}

const Condition = ({ word, color, text, children }: ConditionProps) => (
  <View style={styles.part}>
    <Title14Bold color={color} style={styles.underlined}>
      {word}
    </Title14Bold>
    <Body15Regular color={gray90} textAlign="center">
      {text}
    </Body15Regular>
    {children}
  </View>
)

function WayUp({ info }: { info: BadgeInfo }) {
  const { level, variant } = info
  const isToRegain = isBadgeToRegain(info, useBadgeCounts())
  const days = (isToRegain ? info.reacquisitionCondition : info.acquisitionCondition) ?? 0
  const word = isToRegain
    ? 'BADGE_MODAL_SUCCESS_LABEL_REACQUIRED'
    : 'BADGE_MODAL_SUCCESS_LABEL_DEFAULT'
  return (
    <Condition
      word={t(level === 1 ? 'BADGE_MODAL_SUCCESS_LABEL_ACQUIRED' : word)}
      color={routineGreen70}
      text={t(days === 1 ? texts[variant].oneDay : texts[variant].up, { days })}
    >
      {isToRegain && (
        <Detail13Regular color={gray60} textAlign="center">
          {t('BADGE_MODAL_BADGE_REACQUIRE_STANDARD_TITLE', { level: level - 1 })}
        </Detail13Regular>
      )}
    </Condition>
  )
}

interface BadgeModalProps {
  info: BadgeInfo
  onRequestClose(): void
}

/** Explains a badge's level: how to earn or regain it, and how it is lost. */
const BadgeModal = ({ info, onRequestClose }: BadgeModalProps) => (
  <RewardModal
    title={t(texts[info.variant].headline)}
    buttonLabel={t('CONGRATULATION_BADGE_MODAL_BUTTON_LABEL')}
    onRequestClose={onRequestClose}
  >
    <View style={styles.part}>
      <CustomText allowFontScaling={false} fontSize={72} lineHeight={1.25}>
        {info.badge}
      </CustomText>
      <Ribbon level={info.level} width={96} />
    </View>
    <WayUp info={info} />
    {info.demotionCondition !== null && (
      <Condition
        word="DOWN"
        // The dark theme's red is not readable on this background.
        color={LIGHT_COLORS.lightRed30}
        text={t(texts[info.variant].down, { days: info.demotionCondition })}
      />
    )}
    {info.totalRate !== null && (
      <Detail13Regular color={gray80} textAlign="center" style={styles.share}>
        {t('BADGE_MODAL_BADGE_STATISTIC', { stat: info.totalRate })}
      </Detail13Regular>
    )}
  </RewardModal>
)

export const openBadgeModal = (info: BadgeInfo): void =>
  showDialog(DETAILS_KEY, close => <BadgeModal info={info} onRequestClose={close} />)

const styles = StyleSheet.create({
  part: { alignItems: 'center', gap: 2 },
  underlined: { textDecorationLine: 'underline' },
  share: {
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray20,
  },
})
