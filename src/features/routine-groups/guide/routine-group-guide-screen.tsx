/*
 * Shows the guide to routine groups: an introduction with an example, then the tips, and a footer
 * button that goes back. A tip is known only by its number, which selects its title, picture and
 * description. The numbers listed in the screen must therefore exist both in the illustrations and
 * in the translations.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { RoutineExample } from '#/features/home/start-up/routine-example'
import { type TranslationKey, t } from '#/localization/translation'
import { goBack } from '#/services/navigation'
import { gray60, gray80, gray100 } from '#/ui/colors'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { RichText } from '#/ui/rich-text'
import { Page } from '#/ui/screen/page'
import { Headline2, Headline3, Paragraph1, Paragraph2, Text } from '#/ui/typography'
import { illustrations } from './illustrations'

/**
 * Maps a tag name in the translated text to what is drawn for it. It is created once, outside the
 * components, so its identity does not change between renders.
 */
const tags = { underline: (part: ReactNode) => <Text style={styles.underlined}>{part}</Text> }

const Description = ({ text }: { text: TranslationKey }) => (
  <Paragraph1 color={gray80}>
    <RichText text={t(text)} tags={tags} />
  </Paragraph1>
)

/**
 * The type comes from the pictures themselves, so a number without a picture does not compile.
 */
function Tip({ number }: { number: keyof typeof illustrations }) {
  // Needs a capital letter, because JSX treats a lowercase name as a built-in element and not as a
  // component.
  const Illustration = illustrations[number]
  return (
    <View style={styles.section}>
      <Headline3 role="heading" aria-level={3} color={gray100}>
        {t(`ROUTINE_GROUP_GUIDE_TITLE_${number}`)}
      </Headline3>
      <Illustration />
      <Description text={`ROUTINE_GROUP_GUIDE_DESCRIPTION_${number}`} />
    </View>
  )
}

/**
 * There is nothing to fill in, so the footer button is never marked as incomplete.
 */
export default function RoutineGroupGuideScreen() {
  return (
    <Page
      isOnlyRead
      footer={
        <SubmitButtonWrapper
          label={t('HABIT_GROUP_ONBOARDING_MODAL_CTA')}
          isIncomplete={false}
          onPress={goBack}
        />
      }
    >
      <View style={styles.section}>
        <Headline2 role="heading" aria-level={1} color={gray100}>
          {t('ROUTINE_GROUP_GUIDE_HEADER_TITLE_1')}
        </Headline2>
        <Description text="ROUTINE_GROUP_GUIDE_TOP_DESCRIPTION_1_1" />
        <RoutineExample />
        <Paragraph2 color={gray60}>{t('ROUTINE_GROUP_GUIDE_TOP_DESCRIPTION_1_2')}</Paragraph2>
      </View>
      <Headline2 role="heading" color={gray100} style={styles.tipsHeading}>
        {t('ROUTINE_GROUP_GUIDE_HEADER_TITLE_2')}
      </Headline2>
      {([1, 2, 3, 4] as const).map(number => (
        <Tip key={number} number={number} />
      ))}
    </Page>
  )
}

const styles = StyleSheet.create({
  section: { gap: 12, marginBottom: 48 },
  tipsHeading: { marginBottom: 20 },
  underlined: { textDecorationLine: 'underline' },
})
