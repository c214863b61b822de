import { useState } from 'react'
import { StyleSheet } from 'react-native'
import type { GoalRoutineItem } from '#/domain/routines/goal'
import { t } from '#/localization/translation'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { ActionButton, ActiveButton, ButtonBar } from '#/ui/buttons'
import { elevation1, gray80, lightYellow10, lightYellow30, white } from '#/ui/colors'
import { Page } from '#/ui/screen/page'
import { Paragraph1 } from '#/ui/typography'

export default function GetRoutineForGoalScreen({
  route,
}: ScreenProps<RouteName.GetRoutineForGoal>) {
  const { goal, nullFinishDateGoalRoutinesInfo: pickable } = route.params
  const [routines, setRoutines] = useState(goal.routines)
  const isChosen = ({ id }: GoalRoutineItem) => routines.some(chosen => chosen.id === id)
  const toggle = (item: GoalRoutineItem) =>
    setRoutines(isChosen(item) ? routines.filter(({ id }) => id !== item.id) : [...routines, item])

  const submit = (
    <ButtonBar>
      <ActionButton
        label={t('GET_ROUTINE_FOR_GOAL_SCREEN_FIXED_BUTTON_TITLE')}
        disabled={routines.length === 0}
        onPress={() => navigateTo(RouteName.EditGoal, { goal: { ...goal, routines } })}
      />
    </ButtonBar>
  )

  return (
    <Page footer={submit} style={styles.page}>
      {pickable.map(item => (
        <ActiveButton
          key={item.id}
          active={isChosen(item)}
          background={white}
          activeBackgroundColor={lightYellow10}
          activeBorderColor={lightYellow30}
          padding="12px 24px"
          onPress={() => toggle(item)}
          style={styles.pill}
        >
          <Paragraph1 color={gray80} fontWeight={isChosen(item) ? '700' : '400'} textAlign="center">
            {item.title}
          </Paragraph1>
        </ActiveButton>
      ))}
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', gap: 16 },
  pill: { maxWidth: '100%', borderRadius: 26, ...elevation1 },
})
