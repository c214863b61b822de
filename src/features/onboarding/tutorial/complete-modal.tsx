/*
 * Shows the dialog that ends a tutorial lesson: a cheering mascot, a title, a description and one
 * button. It receives translation keys and translates them while rendering, and it leaves closing
 * to the parent, which decides in `onPressCompleteButton` what comes next.
 */
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { SubmitButton } from '#/ui/buttons'
import { gray90, LIGHT_COLORS, opacityGray40, routineGreen60 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal } from '#/ui/modals'
import { Body16Regular, Title16Bold, Title18Bold } from '#/ui/text-presets'
import type { CompleteTexts } from './dialogues'

interface TutorialCompleteModalProps {
  texts: CompleteTexts
  /**
   * The only callback here. Nothing in this component hides the modal, so the parent must stop
   * rendering it.
   */
  onPressCompleteButton(): void
}

/**
 * The texts are unpacked by position, so their order must match CompleteTexts.
 */
export const TutorialCompleteModal = ({
  texts: [title, description, buttonLabel],
  onPressCompleteButton,
}: TutorialCompleteModalProps) => (
  <BaseModal maxWidth={280} overlayColor={opacityGray40}>
    <View style={styles.card}>
      <Image
        source={resourceRef.current.pelkoCheeringSmall}
        contentFit="contain"
        style={styles.mascot}
      />
      <Title18Bold color={gray90} textAlign="center" style={styles.title}>
        {t(title)}
      </Title18Bold>
      <Body16Regular color={gray90} textAlign="center">
        {t(description)}
      </Body16Regular>
      <SubmitButton
        padding="12px"
        background={routineGreen60}
        onPress={onPressCompleteButton}
        style={styles.button}
      >
        <Title16Bold color={LIGHT_COLORS.white}>{t(buttonLabel)}</Title16Bold>
      </SubmitButton>
    </View>
  </BaseModal>
)

/**
 * The mascot's box is fixed, and `contain` fits the picture into it without cropping.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 28, paddingHorizontal: 20 },
  mascot: { width: 78, height: 56, alignSelf: 'center' },
  title: { marginTop: 8, marginBottom: 4 },
  button: { marginTop: 24 },
})
