/*
 * Lets the user pick from the routines in the route params and hands the choice to the group form
 * through groupingInfosAtom, then goes back.
 */
import { useSetAtom } from 'jotai'
import { groupingInfosAtom } from '#/features/todos-goals/organize/use-organize-item'
import { RoutinePicker } from '#/features/todos-goals/routine-picker'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'

/** Adds existing routines to the group in the form below. */
export default function SelectRoutineInfoScreen({
  route: { params },
  navigation,
}: ScreenProps<RouteName.SelectRoutineInfoScreen>) {
  const setMembers = useSetAtom(groupingInfosAtom)
  return (
    <RoutinePicker
      items={params.itemInfos}
      emptyText={t('SELECT_ROUTINE_INFO_SCREEN_EMPTY_ITEM')}
      submitLabel={t('SELECT_ROUTINE_INFO_SCREEN_CTA')}
      onSubmit={chosen => {
        // Appends to the latest members, in the order of the picker and without comparing ids.
        setMembers(members => [...members, ...chosen])
        navigation.goBack()
      }}
    />
  )
}
