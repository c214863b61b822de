import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { dayNumber } from '#/domain/dates'
import type { GoalWithRoutines } from '#/domain/routines/goal'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t, translate } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import {
  gray10,
  gray60,
  gray70,
  gray90,
  lightGreen10,
  oliveGreen100,
  routineGreen60,
  white,
} from '#/ui/colors'
import { MoreIcon } from '#/ui/icons'
import { RoundPlusFillIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph2, Paragraph3, Paragraph4 } from '#/ui/typography'

function Period({ goal: { startDate, finishDate, completedAt } }: { goal: GoalWithRoutines }) {
  const language = useAtomValue(languageAtom)
  const today = useAppSelector(({ home }) => home.currentDate)
  if (!startDate || !finishDate) return null
  const format = (day: Date) => formatLocaleDateString(day, 'dateStyle_short', language)
  const daysLeft = dayNumber(finishDate) - dayNumber(today)
  const countdown = completedAt ? '' : ` (D-${daysLeft > 0 ? daysLeft : 'day'})`
  return (
    <>
      <Paragraph3 color={gray70}>
        {`${format(startDate)} ~ ${format(completedAt ?? finishDate)}${countdown}`}
      </Paragraph3>
      {!completedAt && daysLeft <= 0 && (
        <Paragraph3 color={routineGreen60}>{t('GOAL_UI_FINISHED_DATE_PASSED_MESSAGE')}</Paragraph3>
      )}
    </>
  )
}

const AddRoutineButton = ({ goal }: { goal: GoalWithRoutines }) => (
  <Touchable
    onPress={() => {
      navigateTo(RouteName.EditGoal, { goal })
      trackEvent({ eventName: EventNames.press_add_routine_button, data: { where: '목표 페이지' } })
    }}
    style={styles.line}
  >
    <RoundPlusFillIcon width={22} height={22} fillColor={routineGreen60} />
    <Paragraph2 color={gray70}>{t('GOAL_UI_ADD_ROUTINE_BUTTON_TEXT')}</Paragraph2>
  </Touchable>
)

export function ManageGoalPanel({
  goal,
  onPressMore,
}: {
  goal: GoalWithRoutines
  onPressMore(): void
}) {
  const { title, routines, completedAt, isSelected } = goal
  const marker = completedAt ? '✅' : isSelected ? '📌' : '🔥'
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Headline4>{`${marker} ${title}`}</Headline4>
          <Period goal={goal} />
        </View>
        <Touchable
          aria-label={`${translate(RouteName.Settings)}: ${title}`}
          onPress={onPressMore}
          style={styles.more}
        >
          <MoreIcon width={20} height={20} fillColor={gray60} />
        </Touchable>
      </View>
      {(routines.length > 0 || !completedAt) && (
        <View style={styles.body}>
          {routines.length === 0 && <AddRoutineButton goal={goal} />}
          {routines.map(routine => (
            <View key={routine.id} style={styles.line}>
              <Paragraph2 color={gray90} style={styles.routine}>
                {routine.title}
              </Paragraph2>
              {routine.isCompleted && !completedAt && (
                <Paragraph4 color={oliveGreen100} style={styles.tag}>
                  {t('GOAL_UI_COMPLETE_TAG_TEXT')}
                </Paragraph4>
              )}
            </View>
          ))}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 12, borderColor: gray10, backgroundColor: white },
  head: { flexDirection: 'row', alignItems: 'flex-start' },
  texts: { flex: 1, gap: 2, padding: 16, paddingRight: 0 },
  more: { padding: 16, transform: [{ rotate: '90deg' }] },
  body: { marginHorizontal: 16, paddingVertical: 8, borderTopWidth: 1, borderColor: gray10 },
  line: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
  routine: { flexShrink: 1, minWidth: 0 },
  tag: { paddingHorizontal: 8, borderRadius: 6, backgroundColor: lightGreen10, overflow: 'hidden' },
})
