/** Shared parts of the account forms. */
import type { ReactNode } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { goBack } from '#/services/navigation'
import { ContainButton, HeaderGoBackButton } from '#/ui/buttons'
import { gray50, gray60, gray100, LIGHT_COLORS, routineGreen60 } from '#/ui/colors'
import { errorColor } from '#/ui/inputs/text-input'
import { RichText } from '#/ui/rich-text'
import {
  Body14Regular,
  Body16Regular,
  Heading26Bold,
  Title16Bold,
  Title18Bold,
} from '#/ui/text-presets'

export const FormHeading = (props: { title: string; text: string; picture?: ReactNode }) => (
  <View style={styles.heading}>
    <View style={styles.row}>
      <Heading26Bold role="heading" aria-level={1} color={gray100} style={styles.shrinks}>
        {props.title}
      </Heading26Bold>
      {props.picture}
    </View>
    <Body16Regular color={gray60}>{props.text}</Body16Regular>
  </View>
)

/** For the left side of the header: the back button and a headline. */
export const HeaderHeadline = ({ text, picture }: { text: string; picture?: ReactNode }) => (
  <>
    <HeaderGoBackButton onPress={goBack} />
    <View style={styles.row}>
      <Title18Bold role="heading" aria-level={1} color={gray100} numberOfLines={1}>
        {text}
      </Title18Bold>
      {picture}
    </View>
  </>
)

/** The result of the last attempt. */
export const Outcome = ({ text, color = errorColor }: { text: string; color?: string }) =>
  !!text && (
    <Body14Regular
      // In a translated page, React could not change the text (docs/footguns.md).
      key={text}
      role="alert"
      color={color}
      textAlign="center"
      style={styles.outcome}
    >
      <RichText text={text} />
    </Body14Regular>
  )

interface SubmitProps {
  label: string
  isComplete?: boolean
  isBusy?: boolean
  onPress(): void
}

export const Submit = ({ label, isComplete = true, isBusy = false, onPress }: SubmitProps) => (
  <ContainButton
    fill
    aria-label={label}
    aria-busy={isBusy}
    background={routineGreen60}
    disabled={!isComplete || isBusy}
    onPress={onPress}
    style={styles.submit}
  >
    {isBusy ? (
      <ActivityIndicator color={gray50} />
    ) : (
      <Title16Bold color={isComplete ? LIGHT_COLORS.white : gray50} textAlign="center">
        {label}
      </Title16Bold>
    )}
  </ContainButton>
)

const styles = StyleSheet.create({
  heading: { gap: 4, marginBottom: 28 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  shrinks: { flexShrink: 1 },
  outcome: { marginBottom: 16 },
  submit: { minHeight: 56, justifyContent: 'center', borderRadius: 12 },
})
