import { useAtomValue } from 'jotai'
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { links } from '#/assets/links'
import { Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { gray60 } from '#/ui/colors'
import { linkTo } from '#/ui/text-link'
import { type CustomTextProps, Detail13Regular } from '#/ui/text-presets'

const documents = {
  terms: { ko: links.TERMS_AND_CONDITIONS_LINK, en: links.EN_TERMS_AND_CONDITIONS_LINK },
  privacy: { ko: links.PRIVACY_POLICY_LINK, en: links.EN_PRIVACY_POLICY_LINK },
}

export type PolicyDocument = keyof typeof documents

interface LinkProps extends CustomTextProps {
  /** Default: the app's language. The documents exist in Korean and English. */
  language?: Language
}

/** Can be used inside a sentence or on its own. */
export function PolicyLink({
  document,
  language,
  style,
  ...rest
}: LinkProps & { document: PolicyDocument }) {
  const interfaceLanguage = useAtomValue(languageAtom)
  const { ko, en } = documents[document]
  const address = (language ?? interfaceLanguage) === Language.KO ? ko : en
  return (
    <Detail13Regular color={gray60} {...rest} {...linkTo(address)} style={[styles.link, style]} />
  )
}

export const PrivacyPolicy = (props: LinkProps) => (
  <PolicyLink document="privacy" {...props}>
    {t('PROFILE_INFORMATION_PRIVACY_POLICY')}
  </PolicyLink>
)

export const TermsAndConditions = (props: LinkProps) => (
  <PolicyLink document="terms" {...props}>
    {t('PROFILE_INFORMATION_TERMS_OF_SERVICE')}
  </PolicyLink>
)

interface TermsAndPolicyProps extends LinkProps {
  containerStyle?: StyleProp<TextStyle>
  /** Overrides the links' props for the "&" between them. */
  ampersand?: CustomTextProps
}

export const TermsAndPolicy = ({ containerStyle, ampersand, ...link }: TermsAndPolicyProps) => (
  <Detail13Regular color={link.color ?? gray60} {...ampersand} style={containerStyle}>
    <PrivacyPolicy {...link} />
    {' & '}
    <TermsAndConditions {...link} />
  </Detail13Regular>
)

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline' },
})
