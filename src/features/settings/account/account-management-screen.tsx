import { useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { formatMobileNumber } from '#/domain/people/mobile-number'
import { t } from '#/localization/translation'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { gray10, gray50, gray70, lightRed40, oliveGreen100 } from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'
import { DeveloperPanel } from './developer-panel'
import { openWithdrawal } from './withdrawal'

const TAPS_FOR_DEVELOPERS = 10

interface RowProps {
  label: string
  value?: string | null
  color?: string
  onPress?(): void
}

function Row({ label, value, color, onPress }: RowProps) {
  const content = (
    <>
      <Paragraph1 color={color ?? oliveGreen100} style={styles.label}>
        {label}
      </Paragraph1>
      <Paragraph1 color={gray70} textAlign="right" numberOfLines={1} style={styles.value}>
        {value}
      </Paragraph1>
    </>
  )
  return onPress ? (
    <Touchable onPress={onPress} style={styles.row}>
      {content}
      <ArrowRightIcon width={16} height={16} fillColor={color ?? gray50} />
    </Touchable>
  ) : (
    <View style={styles.row}>{content}</View>
  )
}

const signsInByPassword = () =>
  core.auth.getCurrentUserUid() === null || core.auth.getAuthProvider() === 'password'

export default function AccountManagementScreen() {
  const store = useAppStore()
  const profile = useAppSelector(({ user }) => user.profile)
  const [hasPassword] = useState(signsInByPassword)
  const [taps, setTaps] = useState(0)
  if (!profile) return null
  const { email, mobile } = profile

  return (
    <Page style={styles.page}>
      <Pressable accessible={false} tabIndex={-1} onPress={() => setTaps(count => count + 1)}>
        <Row label={t('ACCOUNT_MANAGEMENT_SCREEN_EMAIL')} value={email} />
      </Pressable>
      <Row
        label={t('ACCOUNT_MANAGEMENT_SCREEN_PHONE_NUMBER')}
        value={mobile && formatMobileNumber(mobile)}
        onPress={mobile ? () => navigateTo(RouteName.PhoneNumberReset) : undefined}
      />
      {hasPassword && (
        <Row
          label={t('ACCOUNT_MANAGEMENT_SCREEN_CHANGE_PASSWORD')}
          onPress={() => navigateTo(RouteName.PasswordReset)}
        />
      )}
      <Row
        label={t('ACCOUNT_MANAGEMENT_SCREEN_RESET_RECORDS')}
        onPress={() => navigateTo(RouteName.RecordsReset)}
      />
      <View style={styles.divider} />
      <Row
        label={t('PROFILE_INFORMATION_WITHDRAWAL_BUTTON_LABEL')}
        color={lightRed40}
        onPress={() => openWithdrawal(store, profile)}
      />
      <DeveloperPanel isOffered={taps >= TAPS_FOR_DEVELOPERS} />
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { paddingTop: 8 },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flexShrink: 1 },
  value: { flex: 1 },
  divider: { height: 1, marginVertical: 8, backgroundColor: gray10 },
})
