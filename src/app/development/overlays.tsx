/*
 * Offers a button for each modal and toast, and one for the confetti. The elements are prepared in
 * a table by name, and a press hands one of them to the parent through `show`, which decides where
 * it is rendered. Closing uses the same path: the modals call `show(null)`. Nothing here remembers
 * which overlay is open.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { TextButton } from '#/ui/buttons'
import { confettiRef } from '#/ui/celebration'
import { dimmedColor, gray5 } from '#/ui/colors'
import { PelkoCelebrateIcon, PelkoWarnIcon } from '#/ui/icons'
import {
  AlertModal,
  BaseModalWithoutWrapper,
  ButtonModal,
  ConfirmModal,
  ConfirmModalPelkoType,
  ImageAlertModal,
  MinorUserCertificationModal,
  SimpleButtonModal,
  SimpleConfirmModal,
  SimpleModal,
  TextOnlyConfirmModal,
} from '#/ui/modals'
import { Toast } from '#/ui/toast'
import { Headline5, Paragraph1 } from '#/ui/typography'
import { Section } from './section'
import type { Words } from './words'

/**
 * Makes one element for each sample. Creating an element doesn't mount it, so no modal opens
 * before its element is shown. The names serve as button labels and React keys, and the buttons
 * keep the order of this table.
 */
const overlays = (words: Words, close: () => void): Record<string, ReactNode> => {
  // Props for the modals that take their overlay colour and close request from outside.
  const frame = { overlayColor: dimmedColor, onRequestClose: close }
  // Both buttons just close the modal. An empty list of segments has no first entry, so the label
  // then falls back to an empty text.
  const choice = {
    positiveButtonLabel: words.save,
    negativeButtonLabel: words.segments[0] ?? '',
    onClickPositiveButton: close,
    onClickNegativeButton: close,
  }
  // Reused by several modals. At most one of them is shown at a time, and each would get its own
  // instance anyway.
  const mascot = <PelkoCelebrateIcon width={80} height={80} />
  const body = <Paragraph1 textAlign="center">{words.long}</Paragraph1>
  // ConfirmModal gets its body as a plain text and its picture as a `pelkoType`, so it uses
  // neither `body` nor `mascot` from above.
  const confirm = { ...choice, title: words.title, body: words.long, onRequestClose: close }
  return {
    ConfirmModal: <ConfirmModal {...confirm} pelkoType={ConfirmModalPelkoType.cheer} />,
    'ConfirmModal, red': (
      <ConfirmModal
        {...confirm}
        pelkoType={ConfirmModalPelkoType.warning}
        isPositiveButtonLabelColorRed
      />
    ),
    SimpleModal: <SimpleModal {...frame}>{body}</SimpleModal>,
    SimpleButtonModal: (
      <SimpleButtonModal {...frame} buttonLabel={words.save} onPressButton={close}>
        {body}
      </SimpleButtonModal>
    ),
    AlertModal: (
      <AlertModal
        {...frame}
        image={mascot}
        body={words.long}
        buttonLabel={words.save}
        onPressButton={close}
      />
    ),
    ImageAlertModal: (
      <ImageAlertModal {...frame} image={mascot} buttonLabel={words.save} onClickButton={close}>
        {body}
      </ImageAlertModal>
    ),
    TextOnlyConfirmModal: (
      <TextOnlyConfirmModal {...frame} {...choice} title={words.question} image={mascot} />
    ),
    ButtonModal: (
      <ButtonModal
        {...frame}
        {...choice}
        image={mascot}
        title={words.title}
        subTitle={words.long}
        footerText={words.question}
      />
    ),
    SimpleConfirmModal: (
      <SimpleConfirmModal {...frame} {...choice}>
        {body}
      </SimpleConfirmModal>
    ),
    MinorUserCertificationModal: <MinorUserCertificationModal onClickPositiveButton={close} />,
    BaseModalWithoutWrapper: <BaseModalWithoutWrapper {...frame}>{mascot}</BaseModalWithoutWrapper>,
    Toast: <Toast toast={{ key: 'toast', text: words.long, icon: 'PelkoGoodIcon' }} />,
    'Toast, link': (
      <Toast
        toast={{
          key: 'link',
          text: words.title,
          icon: 'PelkoDefaultIcon',
          link: { label: words.save, onPress: close },
        }}
      />
    ),
    'Toast, error': (
      <Toast
        toast={{
          key: 'error',
          type: 'error',
          text: <Headline5 color="#E84C3D">{words.title}</Headline5>,
          icon: <PelkoWarnIcon width={24} height={24} />,
        }}
      />
    ),
  }
}

interface OverlaysProps {
  words: Words
  /**
   * Replaces the overlay that is shown now, and null removes it.
   */
  show(overlay: ReactNode): void
}

/**
 * The table is built again on each render, so the next press uses the current words, while an
 * overlay that is already open keeps the element it was shown with. The plain and the error toast
 * get no way to close, so they stay with the parent until another overlay replaces them. The
 * confetti is started through its ref and not through `show`, and the press does nothing while no
 * cannon is mounted.
 */
export function Overlays({ words, show }: OverlaysProps) {
  return (
    <Section title="Over the screen">
      <View style={styles.buttons}>
        {Object.entries(overlays(words, () => show(null))).map(([name, overlay]) => (
          <TextButton
            key={name}
            padding="8px 12px"
            style={styles.button}
            onPress={() => show(overlay)}
          >
            <Headline5>{name}</Headline5>
          </TextButton>
        ))}
        <TextButton style={styles.button} onPress={() => confettiRef.current?.start()}>
          <Headline5>Confetti cannon</Headline5>
        </TextButton>
      </View>
    </Section>
  )
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { backgroundColor: gray5 },
})
