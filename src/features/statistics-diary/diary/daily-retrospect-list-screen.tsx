/*
 * Lists the dated answers to one question, a month at a time. The route's label selects the
 * answers, while its title only names the page. The month starts at Home's selected day and then
 * lives in local state; picking another changes the load key and so fetches that month. The loader
 * also passes on whether the diaries were confirmed, which decides about the notice above the
 * cards.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { resourceRef } from '#/assets/resources'
import { addDays } from '#/domain/dates'
import { listMonths, monthOf } from '#/domain/statistics/periods'
import { MonthPicker } from '#/features/statistics-diary/controls/month-picker'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { listDiaries } from '#/store/diary-lists'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray70, gray90, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { useHeaderButtons } from '#/ui/screen/header-buttons'
import { Loaded } from '#/ui/screen/loaded'
import { MascotPage } from '#/ui/screen/mascot-page'
import { Page } from '#/ui/screen/page'
import { UnconfirmedNotice } from '#/ui/screen/unconfirmed-notice'
import { useLoad } from '#/ui/screen/use-load'
import { Body15Regular, Detail13Regular } from '#/ui/text-presets'

/** Newest first. Also finds answers to a question that the diary no longer asks. */
async function loadAnswers(userUid: string, label: string, month: Date) {
  // The result is an array that also carries isConfirmed. The array from flatMap lacks that
  // property, so it is read from the diaries at the end.
  const diaries = await listDiaries({ userUid, ...monthOf(month) })
  const answers = diaries.flatMap(({ date, items }) => {
    // A day without the question or with an empty answer adds nothing. Three diaries with "a", an
    // empty answer and no such question give one card.
    const contents = items.find(item => item.label === label)?.contents
    return contents ? [{ date, contents }] : []
  })
  // Reversing works in place, but on the new array from flatMap, so the order of the diaries
  // themselves does not change.
  return { answers: answers.reverse(), isConfirmed: diaries.isConfirmed }
}

/**
 * Chosen from a loaded value inside Loaded, so a month that is still loading is not reported as
 * empty.
 */
const NoAnswers = () => (
  <MascotPage mascot={<Image source={resourceRef.current.pelkoHideMouth} style={styles.mascot} />}>
    <Body15Regular color={gray70} textAlign="center">
      {t('DAILY_RETROSPECT_LIST_SCREEN_EMPTY')}
    </Body15Regular>
  </MascotPage>
)

/** A month of the person's answers to one question. */
export default function DailyRetrospectListScreen({
  route,
}: ScreenProps<RouteName.DailyRetrospectList>) {
  const { label, title } = route.params
  const format = useFormatDate()
  const profile = useAppSelector(({ user }) => user.profile)
  const selectedDate = useAppSelector(({ home }) => home.selectedDate)
  const today = useAppSelector(({ home }) => home.currentDate)
  // The first day of the month is needed because the picker matches months by exact timestamp; the
  // 15th would match no row. Home's day is only the initial value, and later changes there do not
  // move this month.
  const [month, setMonth] = useState(monthOf(selectedDate).startDate)
  // Month and question both belong in the key, since both change what the loader returns. Loading
  // needs a profile, whereas the list of months falls back to today without one.
  const data = useLoad(`${+month}/${label}`, () => loadAnswers(profile!.userUid, label, month))
  useHeaderButtons({ title })

  return (
    <Page color={gray5} style={styles.page}>
      <View style={styles.month}>
        <MonthPicker
          months={listMonths(profile?.startedAt ?? today, addDays(today, 1))}
          selectedMonth={month}
          onChangeSelectedMonth={setMonth}
          eventName={EventNames.press_daily_retrospect_list_month_picker}
        />
      </View>
      <UnconfirmedNotice isConfirmed={data.value?.isConfirmed} />
      <Loaded data={data}>
        {({ answers }) =>
          answers.length === 0 ? (
            <NoAnswers />
          ) : (
            answers.map(({ date, contents }) => (
              <Animated.View key={+date} entering={FadeIn.duration(200)} style={styles.card}>
                <Body15Regular selectable color={gray90}>
                  {contents}
                </Body15Regular>
                <Detail13Regular color={gray70} textAlign="right">
                  {format(date, 'dateStyle_long')}
                </Detail13Regular>
              </Animated.View>
            ))
          )
        }
      </Loaded>
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  month: { flexDirection: 'row', marginBottom: 4 },
  card: { gap: 12, padding: 16, borderRadius: 12, backgroundColor: white },
  mascot: { width: 58.68, height: 60 },
})
