/*
 * Renders three sections of sample controls: buttons, inputs and layout pieces. Each section takes
 * the words for its labels as a prop and keeps its values in its own state, so a press changes the
 * samples in place and nothing is reported to the parent. Several samples read the same state
 * value and therefore change together. Remounting a section brings back its starting values.
 */
import { useState } from 'react'
import { View } from 'react-native'
import {
  ActiveButton,
  BaseButton,
  CheckBoxButton,
  ContainButton,
  GreenRadioButton,
  HeaderGoBackButton,
  IconButton,
  OutlineButton,
  RadioButton,
  RoundSegmentButtonsContainer,
  SegmentButton,
  SquareSegmentButtonsContainer,
  SubmitButton,
  TextButton,
} from '#/ui/buttons'
import { gray80, gray100, oliveGreen5, routineGreen60, white } from '#/ui/colors'
import { PlusIcon } from '#/ui/icons'
import {
  Banner,
  DailyRetrospectField,
  PlainTextInput,
  Switch,
  TextInput,
  Tooltip,
} from '#/ui/inputs'
import { Accordion, ArrowType, HorizontalLine, ProgressBar, VerticalSpacer } from '#/ui/layout'
import { Headline4, Headline5, Paragraph2 } from '#/ui/typography'
import { Sample, Section } from './section'
import type { Words } from './words'

/**
 * Shows one segmented control in its round or square form. The labels are also the React keys, so
 * they have to differ from each other.
 */
function Segments({ words, isRound }: { words: Words; isRound: boolean }) {
  // Both containers take the same props, so only the component type is chosen here. The variable
  // needs its capital letter, because JSX reads a lowercase tag as the name of a built-in element.
  const Container = isRound ? RoundSegmentButtonsContainer : SquareSegmentButtonsContainer
  // Index into `words.segments`. The selected button is disabled, so only a press on another
  // segment changes this.
  const [selected, setSelected] = useState(0)
  // The width and the offset start at 0 and change only through the setters given to the segment
  // buttons. The container gets both values, so its highlight depends on what the buttons report,
  // and each report renders this component again.
  const [width, setWidth] = useState(0)
  const [offset, setOffset] = useState(0)
  return (
    <View style={{ flexDirection: 'row' }}>
      <Container
        width={width}
        selectedButtonOffset={offset}
        backgroudColor={oliveGreen5}
        borderColor={oliveGreen5}
        activeBackgroundColor={white}
      >
        {words.segments.map((label, index) => (
          <SegmentButton
            key={label}
            disabled={index === selected}
            setSelectedButtonWidth={setWidth}
            setSelectedButtonOffset={setOffset}
            onPressSegmentButton={() => setSelected(index)}
          >
            <Headline5 color={index === selected ? routineGreen60 : gray80}>{label}</Headline5>
          </SegmentButton>
        ))}
      </Container>
    </View>
  )
}

/**
 * Two state values drive all the interactive samples here. The buttons without `onPress` only show
 * their looks.
 */
export function Buttons({ words }: { words: Words }) {
  // Shared by the RadioButton and GreenRadioButton groups, so a press in one also moves the other.
  // The green group has just the indexes 0 and 1: choosing index 1 above checks its second button,
  // while index 2 or higher leaves both of them unchecked.
  const [choice, setChoice] = useState(0)
  // Shared by ActiveButton and CheckBoxButton, so a press on either toggles both.
  const [isChecked, setIsChecked] = useState(true)
  // One element is reused in many buttons. This works because a React element is only a
  // description, and each place that renders it gets its own instance.
  const label = <Headline4>{words.save}</Headline4>
  // For the buttons with a green background. The disabled SubmitButton has no such background here
  // and takes the plain label.
  const whiteLabel = <Headline4 color={white}>{words.save}</Headline4>
  return (
    <Section title="Buttons">
      <Sample name="BaseButton, disabled">
        <BaseButton>{label}</BaseButton>
        <BaseButton disabled>{label}</BaseButton>
      </Sample>
      <Sample name="ContainButton, IconButton">
        <ContainButton fill background={routineGreen60}>
          {whiteLabel}
        </ContainButton>
        <IconButton
          icon={<PlusIcon width={20} height={20} fillColor={gray100} />}
          border={`1px solid ${routineGreen60}`}
        >
          {label}
        </IconButton>
      </Sample>
      <Sample name="OutlineButton, TextButton, ActiveButton">
        <OutlineButton>{label}</OutlineButton>
        <TextButton>{label}</TextButton>
        <ActiveButton active={isChecked} onPress={() => setIsChecked(!isChecked)}>
          {label}
        </ActiveButton>
      </Sample>
      <Sample name="SubmitButton, disabled">
        <SubmitButton background={routineGreen60}>{whiteLabel}</SubmitButton>
        <SubmitButton disabled>{label}</SubmitButton>
      </Sample>
      <Sample name="RadioButton">
        {words.segments.map((title, index) => (
          <RadioButton
            key={title}
            title={title}
            checked={index === choice}
            onPress={() => setChoice(index)}
          />
        ))}
      </Sample>
      <Sample name="CheckBoxButton">
        <CheckBoxButton
          title={words.title}
          description={words.long}
          checked={isChecked}
          onPress={() => setIsChecked(!isChecked)}
        />
      </Sample>
      <Sample name="GreenRadioButton">
        {[words.title, words.long].map((title, index) => (
          <GreenRadioButton
            key={title}
            title={title}
            checked={index === choice}
            onPress={() => setChoice(index)}
          />
        ))}
      </Sample>
      <Sample name="Segments">
        <Segments words={words} isRound />
        <Segments words={words} isRound={false} />
      </Sample>
      <Sample name="HeaderGoBackButton">
        <View style={{ width: 48, height: 48 }}>
          <HeaderGoBackButton />
        </View>
      </Sample>
    </Section>
  )
}

/**
 * Shows inputs in their usual, failed, disabled and read-only states. The first TextInput is
 * controlled by `text`, while the second gets only a `defaultValue`, so what is typed there never
 * reaches this component. Samples that must not change, such as the disabled Switch and the
 * Banner, get empty handlers.
 */
export function Inputs({ words }: { words: Words }) {
  const [text, setText] = useState('')
  const [isOn, setIsOn] = useState(true)
  // Toggled by the tooltip's own `onPress`. The row around the tooltip has `zIndex: 1`, so that a
  // bubble reaching outside the row is drawn above the samples that follow it.
  const [isTooltipShown, setIsTooltipShown] = useState(true)
  const [isSecret, setIsSecret] = useState(false)
  // Rebuilt on each render, so pressing the secret button of the first field also changes the
  // disabled field below it. The read-only field stays secret, because its `secret: true` comes
  // after the spread and wins.
  const answer = { label: words.question, contents: words.long, secret: isSecret, enabled: true }
  return (
    <Section title="Inputs">
      <TextInput
        label={words.title}
        placeholder={words.question}
        value={text}
        onChangeText={setText}
        successMessage={words.save}
      />
      <TextInput label={words.title} defaultValue="user@" errorMessage={words.long} />
      <PlainTextInput placeholder={words.question} />
      <Switch aria-label={words.title} checked={isOn} onChange={() => setIsOn(!isOn)} />
      <Switch aria-label={words.title} checked disabled onChange={() => {}} />
      <View style={{ flexDirection: 'row', zIndex: 1 }}>
        <Tooltip
          text={words.title}
          showTooltip={isTooltipShown}
          onPress={() => setIsTooltipShown(!isTooltipShown)}
        />
      </View>
      <Banner isOpen onPositive={() => {}} onNegative={() => {}}>
        {words.long}
      </Banner>
      <DailyRetrospectField
        isFirstItem
        isWriteMode
        minHeight={80}
        retrospectItem={answer}
        handleClickSecretButton={() => setIsSecret(!isSecret)}
      />
      <DailyRetrospectField minHeight={80} disabled retrospectItem={answer} />
      <DailyRetrospectField readOnly retrospectItem={{ ...answer, secret: true }} />
    </Section>
  )
}

/**
 * Shows a progress bar that a button moves on, and one accordion for each of two arrow types.
 */
export function Layout({ words }: { words: Words }) {
  // Shared by both accordions, so they open and close together and their arrows can be compared in
  // the same state.
  const [isOpen, setIsOpen] = useState(true)
  // Runs from 1 to 4 and starts again: from 3 the button gives 3 % 4 + 1 = 4, and from 4 it gives
  // 4 % 4 + 1 = 1. It never becomes 0, so the bar isn't shown without a step.
  const [step, setStep] = useState(3)
  return (
    <Section title="Layout">
      <ProgressBar totalStep={4} nowStep={step} duration={300} />
      <TextButton onPress={() => setStep((step % 4) + 1)}>
        <Headline5>{step} / 4</Headline5>
      </TextButton>
      <HorizontalLine />
      {[ArrowType.up, ArrowType.right].map(arrowType => (
        <Accordion
          key={arrowType}
          arrowType={arrowType}
          label={words.title}
          expanded={isOpen}
          onChange={() => setIsOpen(!isOpen)}
        >
          <Paragraph2>{words.long}</Paragraph2>
          <VerticalSpacer size={8} />
        </Accordion>
      ))}
    </Section>
  )
}
