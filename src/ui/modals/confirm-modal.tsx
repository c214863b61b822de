/*
 * Builds a confirmation dialog with two buttons and an optional picture above the text.
 * `ConfirmModal` looks up one of four pictures and hands everything else to `ImageConfirmModal`,
 * which draws the card in a `BaseModal`. Where the caller gives no handler for closing or for the
 * negative button, `dismissModal` from `useModality` takes its place.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { useModality } from '#/services/modality'
import { gray10, gray90, gray100, LIGHT_COLORS, opacityGray30, routineGreen60 } from '#/ui/colors'
import { Image } from '#/ui/image'
import {
  Body16Medium,
  Body16Regular,
  FontWeight,
  Title16SemiBold,
  Title17Bold,
} from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { BaseModal, type BaseModalProps } from './base-modal'

interface ConfirmProps extends Pick<BaseModalProps, 'onRequestClose'> {
  title: string
  body?: ReactNode
  negativeButtonLabel: string
  positiveButtonLabel: string
  /** By default, the dialog just closes. */
  onClickNegativeButton?(): void
  /**
   * Has no fallback: the dialog stays open after a press unless this handler closes it.
   */
  onClickPositiveButton?(): void
  /** For actions that cannot be undone. */
  isPositiveButtonLabelColorRed?: boolean
}

interface ImageConfirmModalProps extends ConfirmProps {
  image?: ReactNode
  positiveFontWeight?: FontWeight
}

export function ImageConfirmModal({
  image,
  title,
  body,
  negativeButtonLabel,
  positiveButtonLabel,
  onClickNegativeButton,
  onClickPositiveButton,
  onRequestClose,
  isPositiveButtonLabelColorRed = false,
  positiveFontWeight = FontWeight.semibold,
}: ImageConfirmModalProps) {
  // A caller's handler replaces `dismissModal` instead of running before it, so it has to close
  // the dialog itself. The two fallbacks are separate: a custom `onClickNegativeButton` doesn't
  // run on the back button or on a press beside the card.
  const { dismissModal } = useModality()
  return (
    <BaseModal
      maxWidth={280}
      overlayColor={opacityGray30}
      onRequestClose={onRequestClose ?? dismissModal}
      style={styles.card}
    >
      <View style={styles.content}>
        {image}
        <Title17Bold color={gray100} textAlign="center" style={[styles.text, styles.title]}>
          {title}
        </Title17Bold>
        <Body16Regular color={gray90} textAlign="center" style={styles.text}>
          {body}
        </Body16Regular>
      </View>
      <View style={styles.buttons}>
        <Touchable onPress={onClickNegativeButton ?? dismissModal} style={styles.button}>
          <Body16Medium color={gray100} textAlign="center">
            {negativeButtonLabel}
          </Body16Medium>
        </Touchable>
        <View style={styles.divider} />
        <Touchable onPress={onClickPositiveButton} style={styles.button}>
          <Title16SemiBold
            fontWeight={positiveFontWeight}
            color={isPositiveButtonLabelColorRed ? LIGHT_COLORS.lightRed40 : routineGreen60}
            textAlign="center"
          >
            {positiveButtonLabel}
          </Title16SemiBold>
        </Touchable>
      </View>
    </BaseModal>
  )
}

/**
 * A new member also needs an entry in `poses`, or `ConfirmModal` fails when it takes the lookup
 * apart.
 */
export enum ConfirmModalPelkoType {
  basic = 'basic',
  check = 'check',
  warning = 'warning',
  cheer = 'cheer',
}

/**
 * Holds the names of the pictures, not the pictures, so that they are looked up in `resourceRef`
 * on rendering. `as const` keeps the names as literal types, which that lookup needs. The widths
 * differ, but the height is 60 for all.
 */
const poses = {
  [ConfirmModalPelkoType.basic]: { picture: 'pelkoBasicSmall', width: 60 },
  [ConfirmModalPelkoType.check]: { picture: 'pelkoCheckSmall', width: 70 },
  [ConfirmModalPelkoType.warning]: { picture: 'pelkoWarningSmall2x', width: 60 },
  [ConfirmModalPelkoType.cheer]: { picture: 'pelkoCheeringSmall', width: 85 },
} as const

/**
 * The bold weight and the image come after the spread, so they win over anything of the same name
 * in `rest`.
 */
export function ConfirmModal({
  pelkoType = ConfirmModalPelkoType.basic,
  ...rest
}: ConfirmProps & { pelkoType?: ConfirmModalPelkoType }) {
  const { picture, width } = poses[pelkoType]
  return (
    <ImageConfirmModal
      {...rest}
      positiveFontWeight={FontWeight.bold}
      image={
        <Image
          source={resourceRef.current[picture]}
          contentFit="contain"
          style={{ width, height: 60 }}
        />
      }
    />
  )
}

/**
 * A row stretches its children by default, so the divider needs only a width and still spans the
 * full height when a label wraps.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16 },
  content: { alignItems: 'center', paddingTop: 28, paddingBottom: 24, paddingHorizontal: 20 },
  /** Breaks long words in the user's texts, which would widen the text beyond the card. */
  text: { maxWidth: '100%' },
  title: { marginTop: 20, marginBottom: 8 },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: gray10 },
  button: { flex: 1, justifyContent: 'center', paddingVertical: 14, paddingHorizontal: 8 },
  divider: { width: 1, backgroundColor: gray10 },
})
