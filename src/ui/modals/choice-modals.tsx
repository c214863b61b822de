/*
 * Offers three dialogs that ask for one of two answers and differ in what stands above the buttons
 * and how the buttons are arranged. Each takes out the props for its own content, passes the
 * remaining ones to `BaseModal` as the frame and fills the card. The dialogs keep no state and
 * don't close themselves: a press just runs the handler for that button, and the caller decides
 * what happens next.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { gray5, gray60, gray80, oliveGreen100, routineGreen60, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline3, Headline4, Paragraph1, Paragraph2, Paragraph3 } from '#/ui/typography'
import { BaseModal, type BaseModalProps } from './base-modal'

/**
 * `children` is left out because the dialogs build the card's content themselves. The other frame
 * props pass through, so a `style` with `overflow: 'visible'` turns off the card's scrolling here
 * as well.
 */
interface ChoiceProps extends Omit<BaseModalProps, 'children'> {
  positiveButtonLabel?: string
  positiveButtonColor?: string
  positiveBackgroundColor?: string
  onClickPositiveButton?(): void
  negativeButtonLabel?: string
  negativeBackgroundColor?: string
  /**
   * Independent of `onRequestClose`, which covers the back button, Escape and presses beside the
   * card. A caller that wants all of these to cancel has to pass a handler for both.
   */
  onClickNegativeButton?(): void
}

interface TextOnlyConfirmModalProps extends ChoiceProps {
  title: string
  image?: ReactNode
}

/**
 * Stacks the positive button above the negative one. The negative label has a fixed colour; only
 * its background can be changed.
 */
export const TextOnlyConfirmModal = ({
  title,
  image,
  positiveButtonLabel,
  positiveButtonColor = white,
  positiveBackgroundColor = routineGreen60,
  onClickPositiveButton,
  negativeButtonLabel,
  negativeBackgroundColor = gray5,
  onClickNegativeButton,
  ...frame
}: TextOnlyConfirmModalProps) => (
  <BaseModal {...frame}>
    <View style={styles.content}>
      {!!image && <View style={styles.image}>{image}</View>}
      <Paragraph1 fontWeight="500" textAlign="center" style={styles.question}>
        {title}
      </Paragraph1>
      <Touchable
        onPress={onClickPositiveButton}
        style={[styles.roundButton, { backgroundColor: positiveBackgroundColor }]}
      >
        <Paragraph1 fontWeight="500" textAlign="center" color={positiveButtonColor}>
          {positiveButtonLabel}
        </Paragraph1>
      </Touchable>
      <Touchable
        onPress={onClickNegativeButton}
        style={[styles.roundButton, styles.second, { backgroundColor: negativeBackgroundColor }]}
      >
        <Paragraph1 fontWeight="500" textAlign="center" color={gray80}>
          {negativeButtonLabel}
        </Paragraph1>
      </Touchable>
    </View>
  </BaseModal>
)

interface ButtonModalProps extends ChoiceProps {
  title?: ReactNode
  subTitle?: ReactNode
  image?: ReactNode
  negativeButtonColor?: string
  footerText?: string
  /**
   * Applied last and to both buttons, so it overrides their own values: a `marginTop` of 0
   * replaces the 16 of the first button as well as the 12 of the second.
   */
  buttonStyles?: StyleProp<ViewStyle>
}

/**
 * Image, title, subtitle and footer take up no space when they are absent. The `!!` matters for an
 * empty string: without it, the expression would yield the string itself, and React Native doesn't
 * accept text directly inside a `View`.
 */
export const ButtonModal = ({
  title,
  subTitle,
  image,
  positiveButtonLabel,
  positiveButtonColor = white,
  positiveBackgroundColor = routineGreen60,
  onClickPositiveButton,
  negativeButtonLabel,
  negativeButtonColor = gray60,
  negativeBackgroundColor = gray5,
  onClickNegativeButton,
  footerText,
  buttonStyles,
  ...frame
}: ButtonModalProps) => (
  <BaseModal {...frame}>
    <View style={styles.content}>
      {!!image && <View style={styles.image}>{image}</View>}
      {!!title && (
        <Headline3 textAlign="center" color={oliveGreen100}>
          {title}
        </Headline3>
      )}
      {!!subTitle && (
        <Paragraph1 textAlign="center" color={gray80}>
          {subTitle}
        </Paragraph1>
      )}
      <Touchable
        onPress={onClickPositiveButton}
        style={[
          styles.button,
          styles.first,
          { backgroundColor: positiveBackgroundColor },
          buttonStyles,
        ]}
      >
        <Headline4 textAlign="center" color={positiveButtonColor}>
          {positiveButtonLabel}
        </Headline4>
      </Touchable>
      <Touchable
        onPress={onClickNegativeButton}
        style={[
          styles.button,
          styles.lower,
          { backgroundColor: negativeBackgroundColor },
          buttonStyles,
        ]}
      >
        <Headline4 textAlign="center" color={negativeButtonColor}>
          {negativeButtonLabel}
        </Headline4>
      </Touchable>
      {!!footerText && (
        <Paragraph3 textAlign="center" color={routineGreen60} style={styles.footer}>
          {footerText}
        </Paragraph3>
      )}
    </View>
  </BaseModal>
)

interface SimpleConfirmModalProps extends ChoiceProps {
  negativeButtonColor?: string
  /**
   * Placed in a plain `View`, so text has to come in its own text component, unlike the titles of
   * the other two dialogs.
   */
  children?: ReactNode
}

/**
 * Puts the buttons side by side, the negative one first. Both backgrounds are transparent by
 * default, so the label colours alone tell the answers apart.
 */
export const SimpleConfirmModal = ({
  positiveButtonLabel,
  positiveButtonColor = routineGreen60,
  positiveBackgroundColor = 'transparent',
  onClickPositiveButton,
  negativeButtonLabel,
  negativeButtonColor = gray80,
  negativeBackgroundColor = 'transparent',
  onClickNegativeButton,
  children,
  ...frame
}: SimpleConfirmModalProps) => (
  <BaseModal {...frame}>
    <View style={styles.content}>
      <View style={styles.centred}>{children}</View>
      <View style={styles.row}>
        <Touchable
          onPress={onClickNegativeButton}
          style={[styles.half, { backgroundColor: negativeBackgroundColor }]}
        >
          <Paragraph2 textAlign="center" color={negativeButtonColor}>
            {negativeButtonLabel}
          </Paragraph2>
        </Touchable>
        <Touchable
          onPress={onClickPositiveButton}
          style={[styles.half, { backgroundColor: positiveBackgroundColor }]}
        >
          <Paragraph2 textAlign="center" color={positiveButtonColor}>
            {positiveButtonLabel}
          </Paragraph2>
        </Touchable>
      </View>
    </View>
  </BaseModal>
)

/**
 * Each `half` gets the same width, however long its label is. On a borderless card of 300, the
 * padding of 24 on both sides leaves 252, so each button is 126 wide.
 */
const styles = StyleSheet.create({
  content: { padding: 24 },
  image: { alignItems: 'center', marginBottom: 12 },
  centred: { alignItems: 'center' },
  question: { marginBottom: 20 },
  roundButton: { padding: 12, borderRadius: 8 },
  second: { marginTop: 10 },
  button: { justifyContent: 'center', padding: 12, borderRadius: 5 },
  first: { marginTop: 16 },
  lower: { marginTop: 12 },
  footer: { marginTop: 12 },
  row: { flexDirection: 'row', marginTop: 10 },
  half: { flex: 1, padding: 10, borderRadius: 5 },
})
