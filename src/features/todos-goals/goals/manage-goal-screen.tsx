import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import { resourceRef } from '#/assets/resources'
import type { GoalWithRoutines } from '#/domain/routines/goal'
import { type TranslationKey, t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { isLoading } from '#/store/status'
import { ActionButton } from '#/ui/buttons'
import { gray70, gray90, highlightColor13, white } from '#/ui/colors'
import { PlusIcon } from '#/ui/icons'
import { Image } from '#/ui/image'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { MascotPage } from '#/ui/screen/mascot-page'
import { Page } from '#/ui/screen/page'
import { Headline3, Headline4, Paragraph1 } from '#/ui/typography'
import { CreateGoalModal } from './create-goal-modal'
import { GoalSettingModal } from './goal-setting-modal'
import { ManageGoalPanel } from './manage-goal-panel'
import { useGoals } from './use-goals'

const NoGoals = ({ onAdd }: { onAdd(): void }) => (
  <MascotPage mascot={<Image source={resourceRef.current.GoalImage} style={styles.picture} />}>
    <Headline3 textAlign="center">{t('MANAGE_GOAL_SCREEN_EMPTY_TITLE')}</Headline3>
    <Paragraph1 color={gray70} textAlign="center">
      {t('MANAGE_GOAL_SCREEN_EMPTY_DESCRIPTION')}
    </Paragraph1>
    <ActionButton
      label={`+ ${t('MANAGE_GOAL_SCREEN_EMPTY_ADD_ROUTINE_BUTTON_TITLE')}`}
      onPress={onAdd}
      style={styles.add}
    />
  </MascotPage>
)

export default function ManageGoalScreen({ route: { params } }: ScreenProps<RouteName.ManageGoal>) {
  const goals = useGoals()
  const isKnown = useAppSelector(({ goal }) => !isLoading(goal.goalsStatus))
  const [sheet, setSheet] = useState<'create' | 'settings'>()
  // Stays set while the sheet closes, because the sheet still shows it.
  const [chosenGoal, setChosenGoal] = useState<GoalWithRoutines>()
  const close = () => setSheet(undefined)

  useEffect(() => {
    trackEvent({ eventName: EventNames.view_manage_goal, data: { from: params?.from } })
  }, [params])

  const add = (where: string) => {
    setSheet('create')
    trackEvent({ eventName: EventNames.press_add_goal_button, data: { where } })
  }

  useHeaderButtons({
    right: (
      <HeaderButton
        label={t('CREATE_GOAL_MODAL_ADD_GOAL_TITLE')}
        icon={<PlusIcon width={24} height={24} fillColor={gray90} />}
        onPress={() => add('right top')}
      />
    ),
  })

  const section = (heading: TranslationKey, members: GoalWithRoutines[]) =>
    members.length > 0 && (
      <>
        <Headline4 role="heading" color={gray70} style={styles.heading}>
          {t(heading)}
        </Headline4>
        {members.map(goal => (
          <ManageGoalPanel
            key={goal.id}
            goal={goal}
            onPressMore={() => {
              setChosenGoal(goal)
              setSheet('settings')
            }}
          />
        ))}
      </>
    )

  return (
    <Page color={goals.length > 0 ? highlightColor13 : white} style={styles.page}>
      {isKnown && goals.length === 0 && <NoGoals onAdd={() => add('empty screen')} />}
      {section(
        'MANAGE_GOAL_SCREEN_IN_COMPLETE_GOAL_TITLE',
        goals.filter(goal => !goal.completedAt),
      )}
      {section(
        'MANAGE_GOAL_SCREEN_COMPLETE_GOAL_TITLE',
        goals.filter(goal => goal.completedAt),
      )}
      <CreateGoalModal isOpen={sheet === 'create'} onRequestClose={close} />
      {chosenGoal && (
        <GoalSettingModal goal={chosenGoal} isOpen={sheet === 'settings'} onRequestClose={close} />
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { gap: 12, paddingTop: 8 },
  heading: { marginTop: 12 },
  picture: { width: 84, height: 84 },
  add: { flexGrow: 0, paddingHorizontal: 28, borderRadius: 28 },
})
