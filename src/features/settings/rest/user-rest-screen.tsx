/*
 * Shows the user's rest as none, scheduled or running, and lets them plan or cancel it. Two sets
 * of days exist side by side: the booked ones from the profile and the user's own picks, which win
 * while they are set. Submitting closes the sheet, asks, dispatches the request and remembers what
 * was asked for. The screen goes home once the profile holds exactly those days, so it reacts to
 * the saved result and not to the press.
 */
import equal from 'fast-deep-equal'
import { useAtomValue } from 'jotai'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import type { RestPicks } from '#/domain/people/rest-period'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { userRestFinishRequested, userRestStartRequested } from '#/store/slices/user'
import { ActionButton } from '#/ui/buttons'
import { gray60, gray70, gray90, gray100, isLightTheme, routineGreen50 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { BusyOverlay } from '#/ui/screen/busy-overlay'
import { Page } from '#/ui/screen/page'
import { Touchable } from '#/ui/touchable'
import { Headline3, Headline4, Paragraph1, Paragraph2, Paragraph3 } from '#/ui/typography'
import { askToCancelRest, askToStartRest } from './rest-questions'
import { UserRestCalendarSheet } from './user-rest-calendar-sheet'

/**
 * Each state has its headline first and its description second; the component destructures them in
 * that order.
 */
const titles = {
  scheduled: [
    'USER_REST_SCREEN_TITLE_ELEMENT_REST_HEADLINE',
    'USER_REST_SCREEN_TITLE_ELEMENT_REST_DESCRIPTION',
  ],
  resting: [
    'USER_REST_SCREEN_TITLE_ELEMENT_RESTING_HEADLINE',
    'USER_REST_SCREEN_TITLE_ELEMENT_RESTING_PERIOD',
  ],
  none: [
    'USER_REST_SCREEN_TITLE_ELEMENT_NOT_RESTING_HEADLINE',
    'USER_REST_SCREEN_TITLE_ELEMENT_NOT_RESTING_DESCRIPTION',
  ],
} as const

/**
 * The const assertions keep the numbers literal, so the results are typed as exact translation
 * keys instead of plain strings.
 */
const notes = ([1, 2, 3, 4, 5, 6] as const).map(n => `USER_REST_SCREEN_DESCRIPTION${n}` as const)

const Scenery = ({ text }: { text: string }) => (
  <View style={styles.scenery}>
    <Image
      source={resourceRef.current[isLightTheme ? 'restBackground' : 'restBackgroundDark']}
      contentFit="cover"
      style={StyleSheet.absoluteFill}
    />
    <Headline4 color={gray100} textAlign="center">
      {text}
    </Headline4>
  </View>
)

/**
 * The text is either a date or a placeholder; isMissing greys out the latter, as the text alone
 * does not tell them apart.
 */
const PickedDay = ({ text, isMissing }: { text: string; isMissing: boolean }) => (
  <View style={styles.pickedDay}>
    <Paragraph1 color={isMissing ? gray60 : gray90} fontWeight="500" textAlign="center">
      {text}
    </Paragraph1>
  </View>
)

export default function UserRestScreen() {
  const dispatch = useAppDispatch()
  const navigateToHome = useNavigateToHome()
  const language = useAtomValue(languageAtom)
  const profile = useAppSelector(({ user }) => user.profile)
  const today = useAppSelector(({ home }) => home.currentDate)
  const isBusy = useAppSelector(({ user }) => user.restProgress)
  // The selected days, shown instead of the stored vacation until the cloud has saved them.
  const [ownPicks, setPicks] = useState<RestPicks>()
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  // Set after a confirmed request and undefined before, which keeps the screen from leaving just
  // because a rest was already stored when it opened.
  const [asked, setAsked] = useState<RestPicks>()
  // Has the same shape as the picks, with null for a missing date, so it can stand in for them and
  // be compared with them.
  const booked = {
    start: profile?.restStartDate ?? null,
    finish: profile?.restFinishDate ?? null,
  }
  // A new booked object is made on each render, so identity would not do; the deep comparison also
  // compares dates by their time.
  const isBooked = equal(asked, booked)
  // Gives the effect the latest navigateToHome without making it a dependency; otherwise a new
  // function could run the effect again and navigate twice.
  const leave = useEffectEvent(() => navigateToHome())
  useEffect(() => {
    if (isBooked) leave()
  }, [isBooked])
  // Must stay below the hooks, since React needs the same hooks in the same order on each render.
  if (!profile) return null

  const picks = ownPicks ?? booked
  // Strictly later than today counts as scheduled. With today at 10 May, a start on 11 May is
  // scheduled and one on 10 May is resting.
  const stateOfBooking = booked.start && booked.start > today ? 'scheduled' : 'resting'
  // Both dates are needed; a start without a finish is treated as no rest.
  const state = booked.start && booked.finish ? stateOfBooking : 'none'
  const [headline, description] = titles[state]
  // Gives an empty string for a missing day, which is falsy and so lets the placeholder texts
  // below take over.
  const format = (day: Date | null) =>
    day ? formatLocaleDateString(day, 'dateStyle_long', language) : ''

  // Shared by the sheet and by the button on the page, which appears when there are own picks and
  // the sheet is closed.
  const submit = () => {
    const { start, finish } = picks
    // Also narrows both dates to non-null for the dispatch, which the calendar's disabled button
    // cannot do for the compiler.
    if (!start || !finish) return
    // Closes by state and not through the sheet's close handler below, which would drop the picks.
    // If the question is declined, they remain on the page and can be submitted again.
    setIsSheetOpen(false)
    askToStartRest(() => {
      dispatch(userRestStartRequested({ restStartDate: start, restFinishDate: finish }))
      // Remembers the very picks that were sent; the comparison above turns true when the profile
      // shows the same two dates.
      setAsked(picks)
    })
  }

  const cancel = () =>
    askToCancelRest(() => {
      // Drops unsaved picks, so the page follows the stored dates again and shows them disappear
      // once the cancellation arrives.
      setPicks(undefined)
      dispatch(userRestFinishRequested())
    })

  return (
    <>
      <Page style={styles.page}>
        <Scenery
          text={t(
            state === 'resting'
              ? 'USER_REST_SCREEN_BACKGROUND_TITLE1'
              : 'USER_REST_SCREEN_BACKGROUND_TITLE2',
          )}
        />
        <View style={styles.content}>
          <Headline3 role="heading" textAlign="center">
            {t(headline)}
          </Headline3>
          <Paragraph2 color={gray70} textAlign="center">
            {t(description, {
              restStartDate: format(booked.start),
              restFinishDate: format(booked.finish),
            })}
          </Paragraph2>
          {state !== 'resting' && (
            <Touchable onPress={() => setIsSheetOpen(true)} style={styles.period}>
              <PickedDay
                text={format(picks.start) || t('USER_REST_SCREEN_REST_START_DATE')}
                isMissing={!picks.start}
              />
              <Paragraph1 color={gray70}>{' - '}</Paragraph1>
              <PickedDay
                text={format(picks.finish) || t('USER_REST_SCREEN_REST_FINISH_DATE')}
                isMissing={!picks.finish}
              />
            </Touchable>
          )}
          {state !== 'resting' && ownPicks && !isSheetOpen && (
            <ActionButton
              label={t('USER_REST_SCREEN_SUBMIT_BUTTON_LABEL4')}
              onPress={submit}
              style={styles.submit}
            />
          )}
          {state === 'scheduled' && (
            <Touchable onPress={cancel} style={styles.cancel}>
              <Paragraph2 color={gray70} style={styles.underlined}>
                {t('USER_REST_SCREEN_CANCEL_BUTTON_LABEL')}
              </Paragraph2>
            </Touchable>
          )}
        </View>
        {state !== 'resting' && (
          <View style={styles.notes}>
            {notes.map(key => (
              <Paragraph3 key={key} color={gray70}>
                {t(key)}
              </Paragraph3>
            ))}
          </View>
        )}
      </Page>
      <UserRestCalendarSheet
        isOpen={isSheetOpen}
        onRequestClose={() => {
          setIsSheetOpen(false)
          // Dismissing the sheet discards the picks, and the page returns to the booked days.
          setPicks(undefined)
        }}
        profile={profile}
        picks={picks}
        setPicks={setPicks}
        onSubmit={submit}
      />
      <BusyOverlay isBusy={isBusy} />
    </>
  )
}

const styles = StyleSheet.create({
  page: { paddingTop: 0, paddingHorizontal: 0, paddingBottom: 40 },
  scenery: { height: 164, paddingTop: 16, paddingHorizontal: 20 },
  content: { flexGrow: 1, gap: 4, paddingVertical: 32, paddingHorizontal: 20 },
  period: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 28 },
  pickedDay: { flex: 1, paddingVertical: 10, borderBottomWidth: 2, borderColor: routineGreen50 },
  submit: { flexGrow: 0, marginTop: 20 },
  cancel: { alignSelf: 'center', marginTop: 12, padding: 12 },
  underlined: { textDecorationLine: 'underline' },
  notes: { gap: 4, paddingHorizontal: 20 },
})
