/*
 * Draws the consent rows of a sign-up form from a `consents` object that the caller owns. A press
 * reports the row's name through `onToggle`, and the tick changes once the caller passes new
 * consents. The row for people under 14 also leads, by way of a dialog, to the guardian's identity
 * check. The outcome of that check comes back as a prop and not through the dialog.
 */
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Language } from '#/domain/language'
import type { Consents } from '#/domain/people/consents'
import { PolicyLink } from '#/features/account/policy-links'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { gray5, gray10, gray80, routineGreen70 } from '#/ui/colors'
import { errorColor } from '#/ui/inputs/text-input'
import { MinorUserCertificationModal } from '#/ui/modals'
import { RichText } from '#/ui/rich-text'
import { Body14Regular, Title14Bold, Title16Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { SquareCheckBox } from './square-check-box'

interface SignUpAgreeProps {
  consents: Consents
  isMinorUserCertificationSuccess: boolean
  onToggle(name: keyof Consents): void
}

/**
 * Styles the marked parts of a row's text. In '만 <bold>14세 미만</bold>이에요.' the words between the
 * tags become a `Title14Bold`, and the rest keeps the style of the row.
 */
const tags = {
  color: (part: ReactNode) => <Body14Regular color={routineGreen70}>{part}</Body14Regular>,
  bold: (part: ReactNode) => <Title14Bold color={gray80}>{part}</Title14Bold>,
}

function offerCertification(): void {
  showDialog('MinorUserCertificationModal', close => (
    <MinorUserCertificationModal
      onClickPositiveButton={() => {
        // The certification screen is opened only if `close()` returns true, so a dialog that did
        // not close doesn't end up with a new screen behind it.
        if (close()) navigateTo(RouteName.MinorUserCertification)
      }}
    />
  ))
}

/**
 * Stands at the end of the under-14 row once that is ticked. Before the check has succeeded it is
 * a button in the error colour; afterwards it is plain text, so a finished check can't be started
 * again from here.
 */
const GuardianConsent = ({ isCertified }: { isCertified: boolean }) =>
  isCertified ? (
    <Title14Bold color={routineGreen70}>인증 완료</Title14Bold>
  ) : (
    <Touchable onPress={offerCertification} style={styles.end}>
      <Title14Bold color={errorColor}>{'보호자 동의 받기 >'}</Title14Bold>
    </Touchable>
  )

/** The rows that Korean law requires are shown in Korean only. */
export function SignUpAgree({
  consents,
  isMinorUserCertificationSuccess: isCertified,
  onToggle,
}: SignUpAgreeProps) {
  // Two rows depend on this, the one for people under 14 and the one for SMS. In another language
  // neither is drawn, so neither consent can be toggled by a row of its own.
  const isKorean = useAtomValue(languageAtom) === Language.KO
  // `name` selects the value to show and is also what gets reported, so the tick and the toggle
  // refer to the same consent. After a successful check the under-14 box is disabled: unticking it
  // would contradict the certification already stored.
  const row = (name: keyof Consents, text: string, end?: ReactNode) => (
    <View style={styles.row}>
      <SquareCheckBox
        value={consents[name]}
        disabled={name === 'minorUserAgreed' && isCertified}
        onValueChange={() => onToggle(name)}
      >
        <Body14Regular color={gray80}>
          <RichText text={text} tags={tags} />
        </Body14Regular>
      </SquareCheckBox>
      {end}
    </View>
  )

  // 'isAllChecked' goes through the same `onToggle` as the single consents. What it does to the
  // others is decided by the caller, not in this component.
  return (
    <View style={styles.block}>
      <View style={[styles.row, styles.all]}>
        <SquareCheckBox
          value={consents.isAllChecked}
          onValueChange={() => onToggle('isAllChecked')}
        >
          <Title16Bold color={routineGreen70}>
            {t('SIGN_UP_SCREEN_SIGN_UP_AGREE_AGREE_ALL')}
          </Title16Bold>
        </SquareCheckBox>
      </View>
      {isKorean &&
        row(
          'minorUserAgreed',
          '만 <bold>14세 미만</bold>이에요.',
          consents.minorUserAgreed && <GuardianConsent isCertified={isCertified} />,
        )}
      {row(
        'tosAgreed',
        t('SIGN_UP_SCREEN_SIGN_UP_AGREE_TERMS_OF_SERVICE'),
        <PolicyLink document="terms" style={styles.end}>
          {t('SIGN_UP_SCREEN_SIGN_UP_AGREE_TERMS_OF_SERVICE_OPEN_LINK')}
        </PolicyLink>,
      )}
      {row(
        'privacyPolicyAgreed',
        t('SIGN_UP_SCREEN_SIGN_UP_AGREE_PRIVACY_POLICY'),
        <PolicyLink document="privacy" style={styles.end}>
          {t('SIGN_UP_SCREEN_SIGN_UP_AGREE_PRIVACY_POLICY_OPEN_LINK')}
        </PolicyLink>,
      )}
      {row('emailEnabled', t('SIGN_UP_SCREEN_SIGN_UP_AGREE_EMAIL_CONSENT'))}
      {isKorean && row('smsEnabled', t('SIGN_UP_SCREEN_SIGN_UP_AGREE_SMS_CONSENT'))}
      {row('appPushEnabled', t('SIGN_UP_SCREEN_SIGN_UP_AGREE_APP_PUSH_CONSENT'))}
    </View>
  )
}

/**
 * In `block`, the horizontal margin of -20 and the padding of 20 cancel out for the rows: the band
 * gets wider while the text stays in line with the fields above. Change the two together.
 */
const styles = StyleSheet.create({
  // The grey band extends over the page's margins.
  block: {
    marginTop: 8,
    marginHorizontal: -20,
    paddingTop: 12,
    paddingHorizontal: 20,
    paddingBottom: 24,
    borderTopWidth: 8,
    borderTopColor: gray5,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  all: { marginBottom: 8, paddingBottom: 8, borderBottomWidth: 1, borderBottomColor: gray10 },
  end: { paddingVertical: 12, paddingLeft: 12 },
})
