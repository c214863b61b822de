import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { gray90, oliveGreen5, routineGreen60, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph1 } from '#/ui/typography'
import { BaseModal, type BaseModalProps } from './base-modal'

type SimpleModalProps = BaseModalProps

export const SimpleModal = ({ children, ...frame }: SimpleModalProps) => (
  <BaseModal {...frame}>
    <View style={styles.simple}>{children}</View>
  </BaseModal>
)

interface SimpleButtonModalProps extends BaseModalProps {
  buttonLabel: ReactNode
  onPressButton?(): void
  buttonStyles?: StyleProp<ViewStyle>
  buttonLabelStyles?: StyleProp<TextStyle>
  disabled?: boolean
}

export const SimpleButtonModal = ({
  buttonLabel,
  onPressButton,
  buttonStyles,
  buttonLabelStyles,
  disabled,
  children,
  ...frame
}: SimpleButtonModalProps) => (
  <BaseModal {...frame}>
    <View style={styles.padded}>
      {children}
      <Touchable
        disabled={disabled}
        onPress={onPressButton}
        style={[styles.button, { backgroundColor: oliveGreen5 }, buttonStyles]}
      >
        {typeof buttonLabel === 'string' ? (
          <Headline4 textAlign="center" style={buttonLabelStyles}>
            {buttonLabel}
          </Headline4>
        ) : (
          buttonLabel
        )}
      </Touchable>
    </View>
  </BaseModal>
)

interface AlertModalProps extends Omit<BaseModalProps, 'children'> {
  image?: ReactNode
  body?: string
  buttonLabel: string
  onPressButton?(): void
  buttonBackgroundColor?: string
  children?: ReactNode
}

export const AlertModal = ({
  image,
  body,
  buttonLabel,
  onPressButton,
  buttonBackgroundColor = oliveGreen5,
  children,
  ...frame
}: AlertModalProps) => (
  <BaseModal {...frame}>
    <View style={[styles.padded, styles.centred]}>
      {!!image && <View style={styles.image}>{image}</View>}
      {!!body && (
        <Paragraph1 color={gray90} textAlign="center">
          {body}
        </Paragraph1>
      )}
      {children}
    </View>
    <Touchable
      onPress={onPressButton}
      style={[styles.bottomButton, { backgroundColor: buttonBackgroundColor }]}
    >
      <Headline4 color={gray90} textAlign="center">
        {buttonLabel}
      </Headline4>
    </Touchable>
  </BaseModal>
)

interface ImageAlertModalProps extends Omit<BaseModalProps, 'children'> {
  image?: ReactNode
  buttonLabel: string
  onClickButton?(): void
  buttonBackgroundColor?: string
  children?: ReactNode
}

export const ImageAlertModal = ({
  image,
  buttonLabel,
  onClickButton,
  buttonBackgroundColor = routineGreen60,
  children,
  ...frame
}: ImageAlertModalProps) => (
  <BaseModal {...frame}>
    <View style={[styles.imageAlert, styles.centred]}>
      {!!image && <View style={styles.image}>{image}</View>}
      {children}
      <Touchable
        onPress={onClickButton}
        style={[styles.imageAlertButton, { backgroundColor: buttonBackgroundColor }]}
      >
        <Headline4 color={white} textAlign="center">
          {buttonLabel}
        </Headline4>
      </Touchable>
    </View>
  </BaseModal>
)

const styles = StyleSheet.create({
  simple: { paddingVertical: 29, paddingHorizontal: 32 },
  padded: { padding: 24 },
  centred: { alignItems: 'center' },
  image: { marginBottom: 12 },
  button: { marginTop: 16, padding: 12, borderRadius: 5 },
  bottomButton: {
    padding: 14,
    borderBottomLeftRadius: 5,
    borderBottomRightRadius: 5,
  },
  imageAlert: { padding: 25 },
  imageAlertButton: { width: '100%', marginTop: 24, padding: 12, borderRadius: 5 },
})
