import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useState } from 'react'
import { HomeTabValue } from '#/domain/enums'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  habitDetailModalVisibleUpdated,
  homeActionButtonVisibleUpdated,
} from '#/store/slices/extra'
import { gray80, LIGHT_COLORS, routineGreen60, routineGreen70, white } from '#/ui/colors'
import { AddMenu } from './add-menu'
import { RoundAddButton } from './round-add-button'

/** Set once the person has opened the explanation of routines. Hides the bubble with its link. */
const EXPLAINED_KEY = 'ROUTINE_INFO_TOOLTIP_MODAL_ALREADY_SHOWN'

function TodoButton() {
  const dispatch = useAppDispatch()
  const addTodo = () => {
    dispatch(homeActionButtonVisibleUpdated(false))
    navigateTo(RouteName.TodoQuickFormModal)
    trackEvent({ eventName: EventNames.press_new_todo })
  }
  return (
    <RoundAddButton
      label={t('HOME_ACTION_BUTTON_TODO_ITEM_BUTTON_LABEL')}
      color={gray80}
      plusColor={white}
      onPress={addTodo}
    />
  )
}

function RoutineButton() {
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const isForced = useAppSelector(({ extra }) => extra.homeActionButtonVisible)
  const [isOpen, setIsOpen] = useState(isForced)

  const close = () => {
    setIsOpen(false)
    if (isForced) dispatch(homeActionButtonVisibleUpdated(false))
  }
  const leave = useEffectEvent(close)
  useEffect(() => {
    if (isForced) setIsOpen(true)
  }, [isForced])
  useEffect(() => {
    if (!isFocused) leave()
  }, [isFocused])

  const press = () => {
    trackEvent({
      eventName: EventNames.press_floating_action_button,
      data: { 'On-Off': isOpen ? 'on' : 'off', isMe: formatBoolean(true) },
    })
    if (isOpen) close()
    else setIsOpen(true)
  }

  const explain = () => {
    kvStorage.set(EXPLAINED_KEY, true)
    dispatch(homeActionButtonVisibleUpdated(true))
    dispatch(habitDetailModalVisibleUpdated(true))
    trackEvent({ eventName: EventNames.press_routine_onboarding_tooltip_cta })
  }

  return (
    <>
      {isOpen && (
        <AddMenu
          onClose={close}
          onExplain={kvStorage.getBoolean(EXPLAINED_KEY) ? undefined : explain}
        />
      )}
      <RoundAddButton
        label={t('HOME_ACTION_BUTTON_TOOLTIP_LABEL')}
        color={routineGreen60}
        ringColor={routineGreen70}
        plusColor={LIGHT_COLORS.routineGreen100}
        isOpen={isOpen}
        onPress={press}
      />
    </>
  )
}

/** The floating add button, for a routine or a to-do depending on the selected tab. */
export const HomeActionButton = ({ selectedTab }: { selectedTab: HomeTabValue }) =>
  selectedTab === HomeTabValue.todo ? <TodoButton /> : <RoutineButton />
