/*
 * Welcomes back people who have been away, with one of three modals chosen by `variant`.
 * `ReactivationModal` looks the component up in `modals` and passes the nickname and `onClose` on.
 * Each button reports its translated label through `onClose` before anything else happens, such as
 * a navigation or a toast; closing the modal itself is up to that callback. The three share
 * `Texts` and the twinkling frame, and two of them the mascot.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { ContainButton } from '#/ui/buttons'
import {
  gray10,
  gray80,
  gray90,
  gray100,
  LIGHT_COLORS,
  opacityGray20,
  opacityGray30,
  opacityGray40,
} from '#/ui/colors'
import { Image } from '#/ui/image'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { getRandomInt } from '#/ui/numbers'
import { Body15Regular, Title16SemiBold, Title18Bold } from '#/ui/text-presets'
import type { Reactivation } from './reactivation'
import { BottomButton, Twinkles } from './start-up-modal'

interface ReactivationModalProps {
  nickname: string
  /** Receives the label of the pressed button. */
  onClose(cta: string): void
}

interface TextsProps {
  title: string
  text: string
}

const Texts = ({ title, text }: TextsProps) => (
  <>
    <Title18Bold color={gray100} textAlign="center" style={styles.title}>
      {title}
    </Title18Bold>
    <Body15Regular color={gray90} textAlign="center">
      {text}
    </Body15Regular>
  </>
)

/**
 * `number` selects the title and message keys, while `picture` and `corner` name entries in the
 * resources. `as const` keeps the literal types, so that the keys built from them can be checked.
 */
const greetings = [
  { number: 1, picture: 'partyPopperIcon', size: 64, corner: 'balloonIcon' },
  { number: 2, picture: 'clappingHandsIcon', size: 68, corner: 'balloonIcon' },
  { number: 3, picture: 'brownBagIcon', size: 70, corner: 'umbrellaIcon' },
  { number: 4, picture: 'desertIslandIcon', size: 76, corner: 'umbrellaIcon' },
] as const

/** After two days: a random greeting. */
function GreetingModal({ nickname, onClose }: ReactivationModalProps) {
  // The initializer runs on the first render only, so the greeting does not change while the modal
  // is open. The `!` relies on `getRandomInt(4)` giving 0 to 3.
  const [{ number, picture, size, corner }] = useState(
    () => greetings[getRandomInt(greetings.length)]!,
  )
  const cancel = () => onClose(t('REACTIVATION_MODAL_CTA_TEXT1'))
  const agree = t('REACTIVATION_MODAL_CTA_TEXT5')
  // This card lets its contents overflow for the corner picture, so `lowerEdge` has to round and
  // clip the bottom button, which would otherwise show square corners.
  return (
    <BaseModal overlayColor={opacityGray40} onRequestClose={cancel} style={styles.open}>
      <Image source={resourceRef.current[corner]} style={styles.corner} />
      <DialogCloseButton size={32} onPress={cancel} />
      <View style={styles.content}>
        <Twinkles>
          <Image
            source={resourceRef.current[picture]}
            contentFit="contain"
            style={{ width: size, height: size }}
          />
        </Twinkles>
        <Texts
          title={t(`REACTIVATION_MODAL_TITLE${number}`)}
          text={t(`REACTIVATION_MODAL_MESSAGES${number}`, { nickname })}
        />
      </View>
      <View style={styles.lowerEdge}>
        <BottomButton label={agree} onPress={() => onClose(agree)} />
      </View>
    </BaseModal>
  )
}

const tellOfRests = () => notify({ text: t('REACTIVATION_MODAL_TOAST_TEXT') })

/** After three days: offers to turn the missed days into rest days. */
function RestModal({ onClose }: ReactivationModalProps) {
  const agree = t('REACTIVATION_MODAL_CTA_TEXT3')
  // Builds a press handler for a label. The close button and the grey button differ only in the
  // label they report; both then show the toast, which agreeing skips.
  const refuse = (cta: string) => () => {
    onClose(cta)
    tellOfRests()
  }
  // No `onRequestClose` is passed, unlike in the greeting: the reply comes from one of the three
  // buttons.
  return (
    <BaseModal overlayColor={opacityGray20}>
      <DialogCloseButton size={32} onPress={refuse(t('REACTIVATION_MODAL_CTA_TEXT1'))} />
      <View style={styles.content}>
        <Mascot width={95} />
        <Texts title={t('REACTIVATION_MODAL_HEADLINE2')} text={t('REACTIVATION_MODAL_CONTENT2')} />
        <ContainButton
          fill
          background={LIGHT_COLORS.routineGreen40}
          onPress={() => {
            onClose(agree)
            navigateTo(RouteName.Rest)
          }}
          style={styles.first}
        >
          <Title16SemiBold color={LIGHT_COLORS.oliveGreen100}>{agree}</Title16SemiBold>
        </ContainButton>
        <ContainButton
          fill
          background={gray10}
          onPress={refuse(t('REACTIVATION_MODAL_CTA_TEXT4'))}
          style={styles.second}
        >
          <Title16SemiBold color={gray80}>{t('REACTIVATION_MODAL_CTA_TEXT4')}</Title16SemiBold>
        </ContainButton>
      </View>
    </BaseModal>
  )
}

/** After a week: offers a fresh start. */
function RestartModal({ nickname, onClose }: ReactivationModalProps) {
  const agree = t('REACTIVATION_MODAL_CTA_TEXT2')
  // The bottom button sits outside `content`, so that its background is not held back from the
  // card's edges by the padding.
  return (
    <BaseModal overlayColor={opacityGray30}>
      <DialogCloseButton size={32} onPress={() => onClose(t('REACTIVATION_MODAL_CTA_TEXT1'))} />
      <View style={styles.content}>
        <Mascot width={85} />
        <Texts
          title={t('REACTIVATION_MODAL_HEADLINE1', { nickname })}
          text={t('REACTIVATION_MODAL_CONTENT1', { nickname })}
        />
      </View>
      <BottomButton
        label={agree}
        onPress={() => {
          onClose(agree)
          navigateTo(RouteName.HomeItemRegroupSelector)
        }}
      />
    </BaseModal>
  )
}

/**
 * The given width and the fixed height of 80 form a box, and `contain` fits the picture inside it
 * without distortion.
 */
const Mascot = ({ width }: { width: number }) => (
  <Twinkles>
    <Image
      source={resourceRef.current.pelkoCelebrateSmileIcon2x}
      contentFit="contain"
      style={{ width, height: 80 }}
    />
  </Twinkles>
)

/**
 * Keyed by the variants in `reactivations`: a new variant there needs an entry here, or the lookup
 * below fails type checking.
 */
const modals = { greeting: GreetingModal, rest: RestModal, restart: RestartModal }

export function ReactivationModal({
  variant,
  ...rest
}: ReactivationModalProps & Pick<Reactivation, 'variant'>) {
  // Capitalised, because JSX reads a lower-case tag as the name of a built-in element.
  const Modal = modals[variant]
  return <Modal {...rest} />
}

const styles = StyleSheet.create({
  /** The corner picture extends above the card. */
  open: { overflow: 'visible' },
  corner: { position: 'absolute', top: -26, left: 24, width: 52, height: 52 },
  content: { alignItems: 'center', paddingTop: 48, paddingBottom: 24, paddingHorizontal: 24 },
  lowerEdge: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12, overflow: 'hidden' },
  title: { marginTop: 20, marginBottom: 8 },
  first: { marginTop: 24 },
  second: { marginTop: 8 },
})
