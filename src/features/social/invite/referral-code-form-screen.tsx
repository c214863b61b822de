import { useState } from 'react'
import { ActivityIndicator, Keyboard, StyleSheet } from 'react-native'
import { core } from '#/data/core'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray70, routineGreen60 } from '#/ui/colors'
import { TextInput } from '#/ui/inputs/text-input'
import { RichText } from '#/ui/rich-text'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { Page } from '#/ui/screen/page'
import { useBusy } from '#/ui/screen/use-busy'
import { Paragraph2 } from '#/ui/typography'

/** Lets people name their inviter after the sign-up. This counts only once per person. */
export default function ReferralCodeFormScreen({
  navigation,
}: ScreenProps<RouteName.ReferralCodeForm>) {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const [code, setCode] = useState('')
  const [error, setError] = useState('')
  const { isBusy, run } = useBusy()

  function refuse(text: string): void {
    notify({ icon: null, type: 'error', text })
    setError(text)
  }

  async function credit(): Promise<void> {
    if (!userUid || !code) return
    const [inviter] = await core.user.getBySearchname(code)
    Keyboard.dismiss()
    if (!inviter || inviter.userUid === userUid) {
      refuse(t('REFERRAL_CODE_FORM_SCREEN_ERROR_MESSAGE'))
      return
    }
    if (!(await core.user.incrementInviteeCountVer2(userUid, inviter.userUid))) {
      refuse(t('REFERRAL_CODE_FORM_SCREEN_KNOWN_MESSAGE'))
      return
    }
    if (navigation.isFocused()) navigation.goBack()
    notify({ text: t('REFERRAL_CODE_FORM_SCREEN_SUCCESS_MESSAGE') })
  }
  const submit = () => void run(credit)

  useHeaderButtons({
    right: isBusy ? (
      <ActivityIndicator
        aria-label={t('COMMON_LOADING')}
        color={routineGreen60}
        style={styles.spinner}
      />
    ) : (
      <HeaderButton
        label={t('REFERRAL_CODE_FORM_SCREEN_SUBMIT_BUTTON_LABEL')}
        color={routineGreen60}
        disabled={!code}
        onPress={submit}
      />
    ),
  })

  return (
    <Page style={styles.page}>
      <TextInput
        fill
        label={t('REFERRAL_CODE_FORM_SCREEN_TEXT_INPUT_LABEL')}
        placeholder={t('REFERRAL_CODE_FORM_SCREEN_TEXT_INPUT_PLACEHOLDER')}
        errorMessage={error}
        value={code}
        onChangeText={setCode}
        onSubmitEditing={submit}
      />
      <Paragraph2 color={gray70}>
        <RichText text={t('REFERRAL_CODE_FORM_SCREEN_HELP')} />
      </Paragraph2>
    </Page>
  )
}

const styles = StyleSheet.create({ page: { gap: 36 }, spinner: { paddingHorizontal: 16 } })
