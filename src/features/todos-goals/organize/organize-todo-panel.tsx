import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'
import { useAnimatedRef } from 'react-native-reanimated'
import { addDays, dayNumber, daysBetween } from '#/domain/dates'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { EventNames } from '#/services/analytics-names'
import { BottomSheetModalWithCalendar } from '#/ui/calendar'
import { WeekSwiper } from '#/ui/calendar/week-swiper'
import { gray5, gray40, gray60, gray80, gray100, LIGHT_COLORS, routineGreen60 } from '#/ui/colors'
import { ArrowDownIcon } from '#/ui/icons/later'
import { Empty, Loading, LoadingFailed } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { SortableList } from '#/ui/sortable/sortable-list'
import { Detail13Medium, Detail13SemiBold, Title17Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { OrganizeItemRowWithoutRecordCell } from './item-row'
import { type PanelProps, SaveBar } from './save-bar'
import { useOrganizeTodo } from './use-organize-todo'

interface DateButtonProps {
  day: Date
  isActive: boolean
  isEmpty: boolean
  onPress(): void
}

function DateButton({ day, isActive, isEmpty, onPress }: DateButtonProps) {
  const language = useAtomValue(languageAtom)
  const numberColor = isEmpty ? gray40 : gray80
  return (
    <Touchable aria-pressed={isActive} onPress={onPress} style={styles.day}>
      <Detail13Medium color={isActive ? gray80 : gray60} numberOfLines={1}>
        {capitalize(formatLocaleDateString(day, 'weekday_short', language))}
      </Detail13Medium>
      <View style={[styles.disc, isActive && styles.active]}>
        <Detail13SemiBold color={isActive ? LIGHT_COLORS.white : numberColor}>
          {day.getDate()}
        </Detail13SemiBold>
      </View>
    </Touchable>
  )
}

export function OrganizeTodoPanel({ isModified, onModify, onSaved }: PanelProps) {
  const {
    week,
    startDate,
    activeDate,
    setActiveDate,
    getTodos,
    changeWeek,
    reorder,
    submitTodoOrders,
  } = useOrganizeTodo()
  const language = useAtomValue(languageAtom)
  const scrollRef = useAnimatedRef<ScrollView>()
  const [isCalendarOpen, setIsCalendarOpen] = useState(false)
  const todos = getTodos(activeDate)

  const save = () => {
    submitTodoOrders()
    onSaved(EventNames.change_todo_order)
  }

  const renderWeek = (firstDay: Date) => (
    <View style={styles.week}>
      {daysBetween(firstDay, addDays(firstDay, 6)).map(day => (
        <DateButton
          key={day.getTime()}
          day={day}
          isActive={dayNumber(day) === dayNumber(activeDate)}
          isEmpty={!getTodos(day)?.length}
          onPress={() => setActiveDate(day)}
        />
      ))}
    </View>
  )

  function renderTodos() {
    if (!todos)
      return week.status === 'failed' ? <LoadingFailed onRetry={week.refresh} /> : <Loading />
    if (todos.length === 0) return <Empty text={t('ORGANIZE_TODO_PANEL_EMPTY_LABEL')} />
    return (
      <SortableList
        key={activeDate.getTime()}
        items={todos}
        keyOf={({ id }) => id}
        titleOf={({ title }) => title}
        scrollRef={scrollRef}
        onReorder={items => {
          reorder(items)
          onModify()
        }}
        renderItem={(info, { index, handle }) => (
          <OrganizeItemRowWithoutRecordCell
            info={info}
            number={index + 1}
            handle={handle}
            isFirst={index === 0}
            isLast={index === todos.length - 1}
          />
        )}
      />
    )
  }

  return (
    <>
      <Touchable onPress={() => setIsCalendarOpen(true)} style={styles.month}>
        <Title17Bold color={gray100}>
          {capitalize(formatLocaleDateString(activeDate, 'numeric_year_short_month', language))}
        </Title17Bold>
        <ArrowDownIcon width={16} height={16} fillColor={gray100} />
      </Touchable>
      <WeekSwiper startDate={startDate} changeWeek={changeWeek} renderWeek={renderWeek} />
      <Page
        scrollRef={scrollRef}
        footer={<SaveBar isModified={isModified} onSave={save} />}
        style={styles.page}
      >
        {renderTodos()}
      </Page>
      <BottomSheetModalWithCalendar
        isOpen={isCalendarOpen}
        onRequestClose={() => setIsCalendarOpen(false)}
        selectedDate={activeDate}
        onPressCalendarDay={setActiveDate}
      />
    </>
  )
}

const styles = StyleSheet.create({
  month: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingTop: 20,
    paddingBottom: 12,
    paddingHorizontal: 20,
  },
  week: { flexDirection: 'row', paddingHorizontal: 16, paddingBottom: 8 },
  day: { flex: 1, alignItems: 'center', gap: 4 },
  disc: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: gray5,
  },
  active: { backgroundColor: routineGreen60 },
  page: { paddingTop: 12, paddingHorizontal: 8 },
})
