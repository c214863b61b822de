/*
 * Draws the three pages of a feedback form: a choice of kind, a free text and an optional email
 * address. Each page hands its title and button settings to Step, which puts the buttons in the
 * footer and the page's own controls between the heading and the mascot. The kind, the text and
 * the address arrive through props together with their setters, so they outlive the page that
 * shows them. Only the consent tick of the email page is local state. The pages don't know each
 * other and report a move through onPrevious and onNext.
 */
import { type ReactNode, useRef, useState } from 'react'
import { Keyboard, type TextInput as PlatformTextInput, StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { type FormInput, fieldProps } from '#/features/account/form/use-form-input'
import { TermsAndPolicy } from '#/features/account/policy-links'
import { t } from '#/localization/translation'
import { onNextFrame } from '#/platform/schedule'
import { ActionButton, ButtonBar, GreenRadioButton, RoundCheck } from '#/ui/buttons'
import { gray70 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { TextInput } from '#/ui/inputs'
import { RichText } from '#/ui/rich-text'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline3, Paragraph3 } from '#/ui/typography'

/** Analytics depends on these keys, including the misspelt one and the swapped labels. */
const commentVariants = [
  ['question', 'GET_COMMENT_VARIANT_DATA_LABEL_1'],
  ['bug-report', 'GET_COMMENT_VARIANT_DATA_LABEL_2'],
  ['suggestion', 'GET_COMMENT_VARIANT_DATA_LABEL_3'],
  ['complaints', 'GET_COMMENT_VARIANT_DATA_LABEL_5'],
  ['complimnet', 'GET_COMMENT_VARIANT_DATA_LABEL_4'],
] as const

/**
 * The union of the first items of the pairs above, such as 'question' or 'bug-report'. It needs
 * the "as const" there, without which it would widen to string. A new pair extends both this type
 * and the list of radio buttons.
 */
export type CommentVariant = (typeof commentVariants)[number][0]

interface StepProps {
  tag?: string
  title: string
  /**
   * Without this, the footer holds the next button alone, as on the first page.
   */
  previous?: { label: string; onPress(): void }
  /**
   * The disabled flag is required, so each page has to state its own condition for going on.
   */
  next: { label: string; disabled: boolean; onPress(): void }
  children: ReactNode
}

/**
 * The button settings are spread into ActionButton, so their fields must match its props. The tag
 * is tested with !! because an empty string would otherwise end up as a bare child of the page,
 * and React Native wants strings inside a text component.
 */
const Step = ({ tag, title, previous, next, children }: StepProps) => (
  <Page
    style={styles.page}
    footer={
      <ButtonBar>
        {previous && <ActionButton kind="plain" {...previous} />}
        <ActionButton {...next} />
      </ButtonBar>
    }
  >
    {!!tag && (
      <Paragraph3 color="#1E3D5B" style={styles.tag}>
        {tag}
      </Paragraph3>
    )}
    <Headline3 role="heading" textAlign="center" style={styles.title}>
      {title}
    </Headline3>
    {children}
    <Image
      source={resourceRef.current.pelkoSmileIcon2x}
      contentFit="contain"
      style={styles.mascot}
    />
  </Page>
)

interface CommentOptionSelectorProps {
  variant?: CommentVariant
  setVariant(variant: CommentVariant): void
  onNext(): void
}

/**
 * A controlled choice: the parent holds the variant, and the button whose key equals it is
 * checked. While it is undefined, nothing is checked and the next button is disabled. A press can
 * replace the selection but can't clear it.
 */
export const CommentOptionSelector = ({
  variant,
  setVariant,
  onNext,
}: CommentOptionSelectorProps) => (
  <Step
    title={t('COMMENT_OPTION_SELECTOR_TITLE')}
    next={{
      label: t('COMMENT_OPTION_SELECTOR_NEXT_BUTTON_LABEL'),
      disabled: !variant,
      onPress: onNext,
    }}
  >
    <View role="radiogroup" style={styles.options}>
      {commentVariants.map(([key, label]) => (
        <GreenRadioButton
          key={key}
          title={t(label)}
          checked={key === variant}
          onPress={() => setVariant(key)}
        />
      ))}
    </View>
  </Step>
)

interface Neighbours {
  onPrevious(): void
  onNext(): void
}

/**
 * The next button is disabled only while the text is empty. The text is not trimmed, so a single
 * space already enables it.
 */
export const CommentForm = ({
  comments,
  setComments,
  onPrevious,
  onNext,
}: Neighbours & { comments: string; setComments(text: string): void }) => (
  <Step
    title={t('COMMENT_FORM_TITLE')}
    previous={{ label: t('COMMENT_FORM_PREV_BUTTON_LABEL'), onPress: onPrevious }}
    next={{ label: t('COMMENT_FORM_NEXT_BUTTON_LABEL'), disabled: !comments, onPress: onNext }}
  >
    <TextInput
      value={comments}
      onChangeText={setComments}
      placeholder={t('COMMENT_FORM_PLACEHOLDER')}
      multiline
      autoFocus
      autoCapitalize="none"
      textAlignVertical="top"
      style={styles.comments}
    />
  </Step>
)

/**
 * The address belongs to the parent, but the consent starts as false on each mount. Someone who
 * goes back to the text and returns finds the address still filled in, and has to tick the box
 * again before it can be submitted.
 */
export function EmailForm({ email, onPrevious, onNext }: Neighbours & { email: FormInput }) {
  const [address, isValid] = email
  const [hasConsent, setHasConsent] = useState(false)
  // Lets toggleConsent move the focus into the field after the tick.
  const field = useRef<PlatformTextInput>(null)
  const consent = t('EMAIL_FORM_PRIVACY_POLICY_AND_TERMS_AND_CONDITIONS')
  const policies = `${t('PROFILE_INFORMATION_PRIVACY_POLICY')} & ${t('PROFILE_INFORMATION_TERMS_OF_SERVICE')}`

  // The hasConsent tested below is still the value from before the press, because the setter only
  // affects the next render. The first branch is therefore the removal of the tick.
  const toggleConsent = () => {
    setHasConsent(!hasConsent)
    // Without consent the field becomes disabled, so the keyboard has no more use. In the other
    // direction the focus waits a frame, since the field is still disabled until the new state has
    // been rendered.
    if (hasConsent) Keyboard.dismiss()
    else onNextFrame(() => field.current?.focus())
  }

  // An empty address can be submitted with or without the tick, which makes this step optional.
  // Once something is typed, it has to be valid and the box has to be ticked: a valid address
  // without the tick keeps the button disabled, and clearing the field enables it again.
  return (
    <Step
      tag={t('EMAIL_FORM_SUB_TITLE')}
      title={t('EMAIL_FORM_TITLE')}
      previous={{ label: t('EMAIL_FORM_PREV_BUTTON_LABEL'), onPress: onPrevious }}
      next={{
        label: t('EMAIL_FORM_SUBMIT_BUTTON_LABEL'),
        disabled: address !== '' && !(isValid && hasConsent),
        onPress: onNext,
      }}
    >
      <View style={styles.consent}>
        <Touchable
          role="checkbox"
          aria-checked={hasConsent}
          aria-label={consent.replace(/<link\s*\/>/, policies)}
          hitSlop={12}
          onPress={toggleConsent}
        >
          <RoundCheck checked={hasConsent} />
        </Touchable>
        <Paragraph3 color={gray70} style={styles.consentText}>
          <RichText text={consent} tags={{ link: () => <TermsAndPolicy color={gray70} /> }} />
        </Paragraph3>
      </View>
      <TextInput
        {...fieldProps(email)}
        hasLiveMessage
        inputRef={field}
        placeholder={t('EMAIL_FORM_PLACEHOLDER')}
        disabled={!hasConsent}
        keyboardType="email-address"
        returnKeyType="done"
      />
    </Step>
  )
}

/**
 * The negative margins move the mascot 39 to the right and 64 down, and the hidden overflow of the
 * page cuts off what sticks out. The automatic top margin takes up the free height, which pushes
 * the mascot to the bottom on a tall screen.
 */
const styles = StyleSheet.create({
  page: { gap: 8, overflow: 'hidden' },
  // The mascot overlaps the page's corner. On a short screen, it stays below the choices.
  mascot: {
    alignSelf: 'flex-end',
    marginTop: 'auto',
    marginRight: -39,
    marginBottom: -64,
    width: 160,
    height: 160,
  },
  tag: {
    alignSelf: 'center',
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 8,
    backgroundColor: '#e8f7ff',
    overflow: 'hidden',
  },
  title: { marginBottom: 16 },
  options: { gap: 8 },
  comments: { height: 160 },
  consent: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  consentText: { flex: 1 },
})
