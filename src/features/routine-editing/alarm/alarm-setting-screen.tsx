import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import {
  gray20,
  gray50,
  gray60,
  gray90,
  isLightTheme,
  LIGHT_COLORS,
  routineGreen60,
  white,
} from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import { Touchable } from '#/ui/touchable'
import { Headline5, Paragraph2, Text } from '#/ui/typography'
import { type AlarmKind, useAlarmKind } from './use-alarm-kind'

const texts = {
  push: {
    label: 'ROUTINE_FORM_ROW_PUSH_ALARM_TEXT',
    caption: 'ALARM_SETTING_SCREEN_PUSH_ALARM_TITLE',
  },
  sound: {
    label: 'ROUTINE_FORM_ROW_SOUND_ALARM_TEXT',
    caption: 'ALARM_SETTING_SCREEN_SOUND_ALARM_TITLE',
  },
} as const

const emphasis = {
  bold: (part: ReactNode) => (
    <Text fontWeight="bold" style={{ fontSize: 16 }}>
      {part}
    </Text>
  ),
}

interface KindCardProps {
  kind: AlarmKind
  isChosen: boolean
  onPress(): void
}

function KindCard({ kind, isChosen, onPress }: KindCardProps) {
  const { label, caption } = texts[kind]
  const picture =
    commonImages[`${kind}Image${isChosen ? 'On' : 'Off'}${isLightTheme ? '' : 'Dark'}`]
  const borderColor = isChosen ? routineGreen60 : gray20
  return (
    <Touchable role="radio" aria-checked={isChosen} onPress={onPress} style={styles.card}>
      <View style={[styles.ring, { borderColor }]}>
        {isChosen && <Dot size={12} color={routineGreen60} />}
      </View>
      <View style={[styles.label, { borderColor }, isChosen && styles.chosenLabel]}>
        <Headline5 color={isChosen ? LIGHT_COLORS.white : gray60}>{t(label)}</Headline5>
      </View>
      <Image source={picture} style={[styles.picture, { borderColor }]} />
      <Paragraph2 textAlign="center" color={isChosen ? gray90 : gray50}>
        <RichText text={t(caption)} tags={emphasis} />
      </Paragraph2>
    </Touchable>
  )
}

/** A choice between a push and a sound alarm, which also rings on a muted phone. */
export default function AlarmSettingScreen({ route }: ScreenProps<RouteName.AlarmSetting>) {
  const { kind, choose } = useAlarmKind(route.params)
  return (
    <ScrollView style={styles.page}>
      <View role="radiogroup" style={styles.cards}>
        <KindCard kind="push" isChosen={kind === 'push'} onPress={() => choose('push')} />
        <KindCard kind="sound" isChosen={kind === 'sound'} onPress={() => choose('sound')} />
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  cards: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 12,
    padding: 20,
  },
  card: { flex: 1, alignItems: 'center', gap: 16, paddingVertical: 12 },
  ring: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 12,
  },
  label: { paddingVertical: 4, paddingHorizontal: 14, borderWidth: 1, borderRadius: 20 },
  chosenLabel: { backgroundColor: routineGreen60 },
  picture: { width: 112, height: 200, borderWidth: 2, borderRadius: 16 },
})
