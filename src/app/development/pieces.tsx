/*
 * Shows larger shared components with made-up data: a week strip, a table of records, profile
 * pieces and calendars. Each section is a component with its own small state, so pressing
 * something in one leaves the others as they are. Texts come in through `words`, and `language`
 * goes on to the components and the date format that depend on it. No handler here saves anything:
 * a press changes local state, plays an animation or does nothing.
 */
import { addDays } from 'date-fns/addDays'
import { startOfToday } from 'date-fns/startOfToday'
import { startOfWeek } from 'date-fns/startOfWeek'
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { formatDateId } from '#/domain/dates'
import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { DayOfTheWeek, type Language } from '#/domain/language'
import { getWeekFormattedDayOfTheWeek } from '#/localization/date-formats'
import type { AnimationPlayer } from '#/ui/animation'
import { TextButton } from '#/ui/buttons'
import { BottomSheetModalWithCalendar, Calendar, useCalendar } from '#/ui/calendar'
import { NumberCell, RecordCell, Row, TextCell } from '#/ui/cells'
import { gray5, pastelColor1 } from '#/ui/colors'
import {
  Badges,
  Chip,
  EmoticonBox,
  MobileUserInfoAvatar,
  ProfileCard,
  ProfileImage,
} from '#/ui/profile'
import {
  BasicRoutineRecordOptionToggle,
  TodoOptionToggle,
  TrackRoutineRecordOptionToggle,
} from '#/ui/record-options'
import { Skeleton } from '#/ui/skeleton'
import { MobileTrafficLight, TrafficLightStatus } from '#/ui/traffic-light'
import { Headline5 } from '#/ui/typography'
import { Sample, Section } from './section'
import type { Words } from './words'

/**
 * One shape serves all four sections, though `Week` reads only `language`, `People` and `Month`
 * read only `words`, and `Table` reads both.
 */
interface PiecesProps {
  words: Words
  language: Language
}

/**
 * These names are taken for the whole module, which is why the second destructuring further down
 * has to rename its own `empty`.
 */
const { green, yellow, red, empty, off } = TrafficLightStatus
/**
 * One light for each day from Sunday to Saturday. The strip gets as many buttons as this list has
 * entries, so it must keep seven: an eighth would add the next Sunday, for which there is no
 * weekday label.
 */
const lights = [green, yellow, red, green, off, empty, empty]

/**
 * `selected` is a position in the strip, not a date. It can start as `getDay()` because the strip
 * begins on Sunday, which `getDay()` counts as 0: on a Wednesday it is 3, and the button at index
 * 3 is Wednesday.
 */
export function Week({ language }: PiecesProps) {
  const today = startOfToday()
  const [selected, setSelected] = useState(today.getDay())
  // The labels must start on the same day as `startOfWeek`, which is Sunday by default. With
  // another first day here, the labels would shift against the dates.
  const labels = getWeekFormattedDayOfTheWeek(DayOfTheWeek.Sunday, language)
  return (
    <Section title="Week strip">
      <MobileTrafficLight
        selectedIndex={selected}
        onDateButtonPress={setSelected}
        dateButtons={lights.map((light, index) => {
          // Counts from the start of the week, not from today: if today is Wednesday the 15th, the
          // week starts on Sunday the 12th, and index 3 gives the 15th again.
          const day = addDays(startOfWeek(today), index)
          // The id stands for the calendar day, so it can be compared as text below. Two `Date`
          // objects for the same day are never equal with `===`. The day that matches today shows
          // yellow in place of its entry in `lights`.
          const key = formatDateId(day)
          return {
            key,
            dateDisplay: key,
            dayOfWeek: labels[index] ?? '',
            dayDisplay: String(day.getDate()),
            light: key === formatDateId(today) ? yellow : light,
            dayRatio: 0.35,
            greenLightSuccessRatio: 0.6,
            isContentEmpty: index % 3 !== 0,
          }
        })}
      />
    </Section>
  )
}

/**
 * `empty` becomes `noRecord` because the module already has an `empty` from the traffic lights,
 * and a second `const` of that name would not compile.
 */
const { success, rest, skip, empty: noRecord, vacation } = HomeTableItemStatus

/**
 * The rows go through different statuses, icon forms and memo lengths, down to a last row with no
 * icon and no memo. Only the first row's cell receives the `burst` ref, yet a press on the record
 * cell of any row calls `play()` on it. While the ref is still null, the press does nothing.
 */
export function Table({ words, language }: PiecesProps) {
  const burst = useRef<AnimationPlayer>(null)
  const rows = [
    { status: success, icon: '💧', shortMemo: '', longMemo: 'memo' },
    { status: rest, icon: '📚', shortMemo: '', longMemo: 'memo' },
    { status: skip, icon: '🏃', shortMemo: '3 km', longMemo: '' },
    { status: success, icon: ':plumet-emoji:', shortMemo: '2/3', longMemo: '' },
    { status: noRecord, icon: ':timer_play:', shortMemo: '0/4', longMemo: '' },
    { status: vacation, icon: '', shortMemo: '', longMemo: '' },
  ]
  // These groups are spread into the toggles below. `handlers` contains `memos`, so the two
  // routine toggles get four handlers, while the to-do toggle takes only the two for memos and
  // adds its own for delaying.
  const times = { isRecurrenceTimesRoutine: true, language }
  const none = () => {}
  const memos = { onPressLongMemo: none, onPressShortMemo: none }
  const handlers = { ...memos, onPressRest: none, onPressSkip: none }
  return (
    <Section title="Table">
      <View>
        {rows.map((row, index) => {
          // With six rows, index 0 is the first and index 5 the last. Both flags come from the
          // position, so rows can be added or moved freely, as long as no two share both status
          // and icon: that pair is the React key. Status alone would not do, since `success`
          // occurs twice.
          const place = { isFirstRow: index === 0, isLastRow: index === rows.length - 1 }
          return (
            <Row key={`${row.status}${row.icon}`}>
              <NumberCell label={String(index + 1)} isAlarmEnabled={index === 1} />
              <TextCell
                {...place}
                text={index % 2 ? words.question : ''}
                style={{ width: undefined, flex: 1 }}
                onPress={() => {}}
              />
              <TextCell
                {...place}
                isHighlightBorder
                text={index === 2 ? words.long : words.title}
                numberOfLines={3}
                style={{ width: undefined, flex: 2 }}
                onPress={() => {}}
              />
              <RecordCell
                {...row}
                width={46}
                isFirstInRow={place.isFirstRow}
                isLastInRow={place.isLastRow}
                aria-label={`record ${index + 1}`}
                starBurstLottieRef={index === 0 ? burst : undefined}
                onPress={() => burst.current?.play()}
              />
            </Row>
          )
        })}
      </View>
      <Sample name="Record options">
        <View style={{ gap: 12, padding: 12, borderRadius: 12, backgroundColor: gray5 }}>
          <BasicRoutineRecordOptionToggle {...handlers} {...times} status="empty" />
          <TrackRoutineRecordOptionToggle
            {...handlers}
            {...times}
            status="success"
            onPressSuccess={none}
          />
          <TodoOptionToggle {...memos} language={language} status="empty" onPressDelay={none} />
        </View>
      </Sample>
    </Section>
  )
}

/**
 * The two cards show opposite ends: the first has a long introduction, a badge and an address too
 * long for its line, the second is compact and read-only with no badges, an empty introduction and
 * a day count of 1.
 */
export function People({ words }: PiecesProps) {
  const [face, setFace] = useState('🙂')
  // Months count from 0 in this constructor, so this is 1 February 2024, 09:00:07 local time. The
  // two avatars further down use the same minute with seconds 3 and 8, so their creation times
  // differ both from each other and from this one.
  const person = { nickname: words.nickname, createdAt: new Date(2024, 1, 1, 9, 0, 7) }
  return (
    <Section title="People">
      <ProfileCard
        {...person}
        searchname="maple_tree"
        profileSize={76}
        badges={{ routineBadges: '🌱' }}
        dayCount={128}
        introduction={words.long}
        urls={{ externalUrl: 'https://example.com/a/very/long/address/that/needs/to/be/cut/off' }}
      />
      <ProfileCard
        {...person}
        compact
        readonly
        searchname="maple_tree"
        badges={{}}
        dayCount={1}
        introduction=""
        urls={{ instagram: 'maple' }}
      />
      <View style={{ flexDirection: 'row', gap: 12, flexWrap: 'wrap', alignItems: 'center' }}>
        <ProfileImage {...person} isCameraIconShown />
        <ProfileImage {...person} loading />
        <Badges badges={['🌱', '📔']} flexDirection="row" padding={6} />
        <Chip label={words.save} isActive background={pastelColor1} />
        <Chip label={words.save} />
      </View>
      <View style={{ flexDirection: 'row', gap: 4 }}>
        {[true, false].map(isMyAvatar => (
          <MobileUserInfoAvatar
            key={String(isMyAvatar)}
            nickname={words.nickname}
            userCreatedAt={new Date(2024, 1, 1, 9, 0, isMyAvatar ? 3 : 8)}
            badges={['🌱', '📔']}
            isMyAvatar={isMyAvatar}
            isTranslucent={isMyAvatar}
            isHighlight={!isMyAvatar}
            isUserActive
          />
        ))}
      </View>
      <EmoticonBox selectedEmoticon={face} onEmoticonPress={setFace} />
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 12 }}>
        <Skeleton circle width={48} height={48} />
        <Skeleton width={180} />
      </View>
    </Section>
  )
}

/**
 * The calendar on the page and the one in the bottom sheet write to the same `date`, so a day
 * pressed in either reaches both. Choosing a day does not touch `isOpen`; here the sheet closes
 * only through `onRequestClose`.
 */
export function Month({ words }: PiecesProps) {
  const [date, setDate] = useState(startOfToday())
  const [isOpen, setIsOpen] = useState(false)
  // `getMonth()` counts from 0, hence the added 1: a date in March gives 2 and is passed as 3. The
  // weeks follow `date`, so picking a day of a neighbouring month moves the grid to that month.
  // The first weekday must be the same as the one given to `Calendar`, or columns and headings
  // would disagree.
  const { weeks } = useCalendar(date.getFullYear(), date.getMonth() + 1, DayOfTheWeek.Monday)
  return (
    <Section title="Calendar">
      <Calendar
        weeks={weeks}
        weekStartsOn={DayOfTheWeek.Monday}
        selectedDate={addDays(date, 1)}
        onPressDay={setDate}
      />
      <TextButton onPress={() => setIsOpen(true)}>
        <Headline5>BottomSheetModalWithCalendar: {words.save}</Headline5>
      </TextButton>
      <BottomSheetModalWithCalendar
        isOpen={isOpen}
        onRequestClose={() => setIsOpen(false)}
        selectedDate={date}
        onPressCalendarDay={setDate}
      />
    </Section>
  )
}
