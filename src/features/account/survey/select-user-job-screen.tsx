/*
 * Lets the person pick or type a job, or open the employee entry and pick or type an occupation.
 * The selection is kept in two forms: `marks` says what to highlight in the lists, and
 * `selectedJob` is the pair of texts to hand back. `choose` updates both in one go. With a
 * `prevRoute` the pair goes to the store at every change; otherwise it travels as a route param
 * when the person leaves.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppDispatch } from '#/store/hooks'
import { selectedJobUpdated } from '#/store/slices/user'
import { HeaderGoBackButton } from '#/ui/buttons'
import { gray10, gray50, gray60, gray90, routineGreen60, routineGreen70 } from '#/ui/colors'
import { ArrowDownIcon, ArrowUpIcon, CheckIcon } from '#/ui/icons/later'
import { PlainTextInput } from '#/ui/inputs'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { Page } from '#/ui/screen/page'
import { Body16Regular, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { jobs, occupations } from './jobs'

/** The selected entry of a list: one of its rows, or the text typed below them. */
interface Mark {
  row?: string
  typed?: string
}

interface ListProps {
  rows: string[]
  mark: Mark | undefined
  color: string
  onMark(mark: Mark): void
}

/**
 * The mark comes from the caller, and just the border of the focused field is local state. A mark
 * built here has a row, a typed text or neither, so picking a row empties the field and typing
 * takes the check off a row.
 */
function ChoiceList({ rows, mark, color, onMark }: ListProps) {
  const [isTyping, setIsTyping] = useState(false)
  return (
    <>
      {rows.map(row => {
        const isChosen = row === mark?.row
        return (
          <Touchable
            key={row}
            aria-pressed={isChosen}
            onPress={() => onMark(isChosen ? {} : { row })}
            style={styles.row}
          >
            <RowText color={color} isBold={isChosen} text={row} />
            {isChosen && <CheckIcon width={20} height={20} fillColor={color} />}
          </Touchable>
        )
      })}
      <PlainTextInput
        value={mark?.typed ?? ''}
        onChangeText={typed => onMark({ typed })}
        onFocus={() => setIsTyping(true)}
        onBlur={() => setIsTyping(false)}
        placeholder={t('SELECT_USER_JOB_SCREEN_PLACEHOLDER')}
        color={gray90}
        style={[styles.field, isTyping && styles.typing]}
      />
    </>
  )
}

const RowText = ({ text, color, isBold }: { text: string; color: string; isBold: boolean }) => (
  <Body16Regular
    color={isBold ? color : gray60}
    fontWeight={isBold ? FontWeight.bold : FontWeight.regular}
    style={styles.rowText}
  >
    {text}
  </Body16Regular>
)

/**
 * Uses empty strings rather than undefined, so both parts can be compared and shown without a null
 * check.
 */
const nothing = { job: '', occupation: '' }

/**
 * Restores a mark from stored text. A text that equals a row comes back as that row, even if it
 * was typed; any other text goes to the field.
 */
const findMark = (rows: string[], text: string): Mark =>
  rows.includes(text) ? { row: text } : { typed: text }

/**
 * An occupation takes precedence, because the job beside it is then just the employee label and
 * not a choice from the job list.
 */
const findMarks = ({ job, occupation }: typeof nothing): { job?: Mark; occupation?: Mark } =>
  occupation ? { occupation: findMark(occupations(), occupation) } : { job: findMark(jobs(), job) }

/** Returns the choice to `prevRoute` through the store. Without a `prevRoute`, opens the survey. */
export default function SelectUserJobScreen({ route }: ScreenProps<RouteName.SelectJob>) {
  const dispatch = useAppDispatch()
  const prevRoute = route.params?.prevRoute
  const [selectedJob, setSelectedJob] = useState(route.params?.selectedJob ?? nothing)
  const [marks, setMarks] = useState(() => findMarks(selectedJob))
  // Opens the occupations at once if one was chosen before, as its highlight would otherwise be
  // hidden.
  const [isOpen, setIsOpen] = useState(selectedJob.occupation !== '')
  const employee = t('SELECT_USER_JOB_SCREEN_JOB_EMPLOYEE')

  const choose = (list: 'job' | 'occupation') => (mark: Mark) => {
    const text = mark.row ?? mark.typed ?? ''
    // Tells an empty text from no mark. Picking 'Designer' gives the employee label with
    // 'Designer'. Pressing that row again sends `{}`, which clears both parts. Emptying the typed
    // field sends `{ typed: '' }`, which still counts as an employee, with occupation ''.
    const isEmployee = list === 'occupation' && (mark.row ?? mark.typed) !== undefined
    const choice = isEmployee ? { job: employee, occupation: text } : { ...nothing, job: text }
    // Replaces the whole object, so a mark in the other list disappears: there is one selection
    // across both lists.
    setMarks({ [list]: mark })
    setSelectedJob(choice)
    // Dispatches `choice`, since `selectedJob` still holds the previous pair until the next
    // render.
    if (prevRoute) dispatch(selectedJobUpdated(choice))
  }

  function toggleEmployee(): void {
    setIsOpen(!isOpen)
    setMarks({ job: marks.job })
  }

  // Serves both header buttons, so going back keeps the choice just as completing does. For a
  // `prevRoute` no param is needed, because `choose` has already put the choice in the store.
  function handBack(): void {
    if (prevRoute) navigateTo(prevRoute)
    else navigateTo(RouteName.RequestInfo, { selectedJob })
  }

  useHeaderButtons({
    left: <HeaderGoBackButton onPress={handBack} />,
    right: <HeaderButton label={t('SELECT_USER_JOB_SCREEN_COMPLETE')} onPress={handBack} />,
  })

  const Arrow = isOpen ? ArrowUpIcon : ArrowDownIcon
  return (
    <Page style={styles.page}>
      <Touchable aria-expanded={isOpen} onPress={toggleEmployee} style={styles.row}>
        <RowText color={gray90} isBold={isOpen} text={employee} />
        <Arrow width={20} height={20} fillColor={gray50} />
      </Touchable>
      {isOpen && (
        <View style={styles.occupations}>
          <ChoiceList
            rows={occupations()}
            mark={marks.occupation}
            color={routineGreen70}
            onMark={choose('occupation')}
          />
        </View>
      )}
      <ChoiceList rows={jobs()} mark={marks.job} color={gray90} onMark={choose('job')} />
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { paddingTop: 8 },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  rowText: { flex: 1 },
  occupations: {
    marginBottom: 8,
    paddingLeft: 20,
    paddingBottom: 20,
    borderBottomWidth: 1,
    borderBottomColor: gray10,
  },
  field: {
    maxWidth: 268,
    marginTop: 8,
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  typing: { borderColor: routineGreen60 },
})
