import { useEffect, useRef, useState } from 'react'
import { OrganizeTabValue } from '#/domain/enums'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { TabLabels } from '#/ui/tab-labels'
import { OrganizeRoutinePanel } from './organize-routine-panel'
import { OrganizeTodoPanel } from './organize-todo-panel'

const tabs = [
  { value: OrganizeTabValue.routine, label: 'COMMON_ROUTINE', Panel: OrganizeRoutinePanel },
  { value: OrganizeTabValue.todo, label: 'COMMON_TODO', Panel: OrganizeTodoPanel },
] as const

/** Only the open tab's panel is mounted. It holds its own edits, so changing tabs drops them. */
export default function OrganizeItemScreen({ route }: ScreenProps<RouteName.OrganizeItem>) {
  const navigateToHome = useNavigateToHome()
  const [index, setIndex] = useState(
    Math.max(
      0,
      tabs.findIndex(({ value }) => value === route.params?.initialTabValue),
    ),
  )
  const [isModified, setIsModified] = useState(false)
  const { Panel } = tabs[index]!

  const { allowLeaving } = useConfirmLeave(isModified, {
    key: 'organizeItemGoBackModal',
    title: t('ORGANIZE_ITEM_SCREEN_EXIT_CONFIRM_MODAL_TITLE'),
    body: t('ORGANIZE_ITEM_SCREEN_EXIT_CONFIRM_MODAL_DESCRIPTION'),
    negativeButtonLabel: t('ORGANIZE_ITEM_SCREEN_EXIT_CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL'),
    positiveButtonLabel: t('ORGANIZE_ITEM_SCREEN_EXIT_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL'),
  })

  const isSaved = useRef(false)
  useEffect(
    () => () => {
      if (!isSaved.current)
        trackEvent({ eventName: EventNames.change_routine_order, data: { Change: 'X' } })
    },
    [],
  )

  function chooseTab(chosen: number): void {
    if (chosen === index) return
    const show = () => {
      setIndex(chosen)
      setIsModified(false)
    }
    if (!isModified) show()
    else
      confirm({
        key: 'organizeItemChangeTabModal',
        pelkoType: ConfirmModalPelkoType.warning,
        title: t('ORGANIZE_ITEM_CHANGE_TAB_MODAL_TITLE'),
        body: t('ORGANIZE_ITEM_CHANGE_TAB_MODAL_BODY'),
        negativeButtonLabel: t('ORGANIZE_ITEM_CHANGE_TAB_MODAL_NEGATIVE_BUTTON_LABEL'),
        positiveButtonLabel: t('ORGANIZE_ITEM_CHANGE_TAB_MODAL_POSITIVE_BUTTON_LABEL'),
        isPositiveButtonLabelColorRed: true,
        onConfirm: show,
      })
  }

  function leaveSaved(eventName: string): void {
    isSaved.current = true
    trackEvent({ eventName, data: { Change: 'O' } })
    notify({ text: t('ORGANIZE_ITEM_SCREEN_SUCCESS_TOAST_MESSAGE') })
    allowLeaving()
    navigateToHome({ shouldRefresh: false })
  }

  return (
    <>
      <TabLabels
        tabs={tabs.map(({ label }) => ({ label: t(label) }))}
        index={index}
        onChoose={chooseTab}
      />
      <Panel isModified={isModified} onModify={() => setIsModified(true)} onSaved={leaveSaved} />
    </>
  )
}
