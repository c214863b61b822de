/*
 * Shows the person's email and mobile number, with rows that lead to changing the number or
 * password, resetting records and withdrawing. The profile in the store decides whether the screen
 * shows anything, and a separate load decides about the password row. Repeated taps on the email
 * row make DeveloperPanel offer its unlock button.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { formatMobileNumber } from '#/domain/people/mobile-number'
import { MenuRow } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { ready } from '#/platform/accounts'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { gray10, LIGHT_COLORS } from '#/ui/colors'
import { Pressable } from '#/ui/pressable'
import { Page } from '#/ui/screen/page'
import { useLoad } from '#/ui/screen/use-load'
import { DeveloperPanel } from './developer-panel'
import { openWithdrawal } from './withdrawal'

const TAPS_FOR_DEVELOPERS = 10

/** After a reload, this screen can show before the session has been restored. */
async function signsInByPassword(): Promise<boolean> {
  // Without this wait, the user id could be read as null too early, and the password row would be
  // missing for a person who has a password.
  await ready()
  return core.auth.getCurrentUserUid() !== null && core.auth.getAuthProvider() === 'password'
}

export default function AccountManagementScreen() {
  const store = useAppStore()
  const profile = useAppSelector(({ user }) => user.profile)
  // The password row needs a truthy value, so it stays out while this is false or undefined.
  const hasPassword = useLoad('signsInByPassword', signsInByPassword).value
  // The count lives in this component, so it starts at 0 again after an unmount. Nine taps offer
  // nothing, the tenth meets TAPS_FOR_DEVELOPERS, and further taps change nothing.
  const [taps, setTaps] = useState(0)
  // This return has to stay below the hooks, which React needs to run in the same order with and
  // without a profile. The profile can disappear while the screen is mounted, because a withdrawal
  // ends by clearing it.
  if (!profile) return null
  const { email, mobile } = profile

  return (
    <Page style={styles.page}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={{ cursor: 'auto' }}
        onPress={() => setTaps(count => count + 1)}
      >
        <MenuRow label={t('ACCOUNT_MANAGEMENT_SCREEN_EMAIL')} value={email} />
      </Pressable>
      <MenuRow
        label={t('ACCOUNT_MANAGEMENT_SCREEN_PHONE_NUMBER')}
        value={mobile && formatMobileNumber(mobile)}
        onPress={mobile ? () => navigateTo(RouteName.PhoneNumberReset) : undefined}
      />
      {hasPassword && (
        <MenuRow
          label={t('ACCOUNT_MANAGEMENT_SCREEN_CHANGE_PASSWORD')}
          onPress={() => navigateTo(RouteName.PasswordReset)}
        />
      )}
      <MenuRow
        label={t('ACCOUNT_MANAGEMENT_SCREEN_RESET_RECORDS')}
        onPress={() => navigateTo(RouteName.RecordsReset)}
      />
      <View style={styles.divider} />
      <MenuRow
        label={t('PROFILE_INFORMATION_WITHDRAWAL_BUTTON_LABEL')}
        color={LIGHT_COLORS.lightRed40}
        onPress={() => openWithdrawal(store, profile)}
      />
      <DeveloperPanel isOffered={taps >= TAPS_FOR_DEVELOPERS} />
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { paddingTop: 8 },
  divider: { height: 1, marginVertical: 8, backgroundColor: gray10 },
})
