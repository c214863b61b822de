import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import {
  Badge,
  type BadgeInfo,
  getBadgeInfo,
  RETROSPECT_BADGES,
  ROUTINE_BADGES,
} from '#/domain/lights/badge-levels'
import { describeLights } from '#/domain/lights/daily-light'
import { GREEN_LIGHT_SUCCESS_RATIOS } from '#/domain/lights/traffic-light'
import { chunkArray } from '#/domain/lists'
import { useBadgeCounts } from '#/features/traffic-lights/streak/use-streak-counts'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray10, gray70, gray100, oliveGreen5, oliveGreen30 } from '#/ui/colors'
import { HorizontalLine } from '#/ui/layout'
import { Page } from '#/ui/screen/page'
import {
  Body14Regular,
  CustomText,
  Detail13Regular,
  Title14Bold,
  Title16Bold,
  Title18Bold,
} from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { windowWidthAtom } from '#/ui/window-size'
import { nameBadge, openBadgeModal } from './badge-modal'
import { Ribbon } from './ribbon'

const CARDS_PER_ROW = 4

const ladders = [
  { kind: Badge.routine, badges: ROUTINE_BADGES, name: 'ROUTINE' },
  { kind: Badge.retrospect, badges: RETROSPECT_BADGES, name: 'RETROSPECT' },
] as const

/** Prevents a line break within a range such as "green 50-100%". */
const keepRangesWhole = (text: string): string =>
  text.replaceAll(/ (?=[\d%])/g, '\u00a0').replaceAll(/(?<=\d[-–~〜])(?=\d)/g, '\u2060')

function BadgeCard({ info, isHeld }: { info: BadgeInfo; isHeld: boolean }) {
  const size = Math.min((useAtomValue(windowWidthAtom) - 83) / CARDS_PER_ROW, 80)
  return (
    <Touchable
      aria-label={nameBadge(info)}
      aria-pressed={isHeld}
      onPress={() => openBadgeModal(info)}
      style={[styles.card, { width: size, height: size }, isHeld && styles.held]}
    >
      <CustomText allowFontScaling={false} fontSize={size * 0.44} lineHeight={1.25}>
        {info.badge}
      </CustomText>
      <View style={styles.ribbon}>
        <Ribbon level={info.level} width={size * 0.92} />
      </View>
    </Touchable>
  )
}

const Footnote = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.section}>
    <Title14Bold role="heading" color={gray70}>
      {title}
    </Title14Bold>
    <Detail13Regular color={gray70}>{text}</Detail13Regular>
  </View>
)

export default function BadgeAwardStandardScreen() {
  const hasProfile = useAppSelector(({ user }) => user.profile !== null)
  const counts = useBadgeCounts()
  if (!hasProfile) return null
  return (
    <Page style={styles.page}>
      <Title18Bold color={gray100}>{t('BADGE_AWARD_STANDARD_SCREEN_HEADER')}</Title18Bold>
      {ladders.map(({ kind, badges, name }) => (
        <View key={name} style={styles.section}>
          <Title16Bold role="heading" color={gray100}>
            {t(`BADGE_AWARD_STANDARD_SCREEN_${name}_BADGE_TITLE`)}
          </Title16Bold>
          <Body14Regular color={gray70}>
            {t(`BADGE_AWARD_STANDARD_SCREEN_${name}_BADGE_DESCRIPTION`)}
          </Body14Regular>
          {chunkArray(badges.slice(1), CARDS_PER_ROW).map(row => (
            <View key={row[0]!.level} style={styles.row}>
              {row.map(info => (
                <BadgeCard
                  key={info.level}
                  info={info}
                  isHeld={info === getBadgeInfo(kind, counts)}
                />
              ))}
            </View>
          ))}
        </View>
      ))}
      <HorizontalLine color={gray10} borderTopWidth={1} />
      <Footnote
        title={t('BADGE_AWARD_STANDARD_SCREEN_TRAFFIC_LIGHT_STANDARD_TITLE')}
        text={keepRangesWhole(
          GREEN_LIGHT_SUCCESS_RATIOS.map(ratio =>
            t('BADGE_AWARD_STANDARD_SCREEN_TRAFFIC_LIGHT_STANDARD_LINE', describeLights(ratio)),
          ).join('\n'),
        )}
      />
      <Footnote
        title={t('BADGE_AWARD_STANDARD_SCREEN_UPDATE_STANDARD_TITLE')}
        text={t('BADGE_AWARD_STANDARD_SCREEN_UPDATE_STANDARD_DESCRIPTION')}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { gap: 32, paddingBottom: 48 },
  section: { gap: 4 },
  row: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 14 },
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: 10,
    borderRadius: 40,
    backgroundColor: gray5,
  },
  held: { borderWidth: 3, borderColor: oliveGreen30, backgroundColor: oliveGreen5 },
  ribbon: { position: 'absolute', bottom: -4 },
})
