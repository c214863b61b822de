import { useEffect, useEffectEvent, useState } from 'react'
import { core } from '#/data/core'
import { placeGroup } from '#/domain/home-table/group-members'
import type { RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { warnIfMuted } from '#/features/routine-editing/alarm/warn-if-muted'
import { askForVersions } from '#/features/routine-editing/ask-for-versions'
import type { RouteParamList } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { createGroup, getSettings, saveHabits, updateGroup } from './save-group'
import { offerExactAlarms } from './timer-alarm-permission-modal'
import type { GroupForm } from './use-group-form'

/** Saves the form, and asks before leaving it with unsaved changes. */
export function useSaveGroup(
  { owner, ownerTemplate }: RouteParamList[RouteName.RoutineGroupForm],
  form: GroupForm,
) {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const { allowLeaving } = useConfirmLeave(form.hasChanges)
  // Requested when the form opens, so that saving seldom has to wait.
  const [getVersions] = useState(
    () =>
      owner &&
      askForVersions(core.routineGroupOwnerTemplate, { userUid: owner.userUid, groupId: owner.id }),
  )
  const [isSaving, setIsSaving] = useState(false)
  /** Set once saving only has to wait for the order to load. */
  const [versions, setVersions] = useState<RoutineGroupOwnerTemplate[]>()

  // Synchronous, so that the app cannot close before the group is in the order. A group that is
  // missing from the order is never shown.
  const write = useEffectEvent((known: RoutineGroupOwnerTemplate[]) => {
    const { profile } = store.getState().user
    if (!profile) return
    const settings = getSettings(form, ownerTemplate)
    saveHabits(store)
    const entry =
      owner && ownerTemplate
        ? updateGroup(store, { owner, ownerTemplate, versions: known }, settings)
        : createGroup(store, profile.userUid, settings)
    form.order.submitOrganizeItem(placeGroup(form.order.itemInfos, entry, form.members))
    warnIfMuted(profile, settings, { before: ownerTemplate })
    allowLeaving()
    navigateToHome({ shouldRefresh: false })
  })
  // Saving before the order has loaded would drop all other groups.
  const isOrderLoading = form.order.isVisibleIndicator
  useEffect(() => {
    if (versions && !isOrderLoading) write(versions)
  }, [versions, isOrderLoading])

  const save = async () => {
    setIsSaving(true)
    if (form.values.isTimerEnabled) await offerExactAlarms()
    setVersions((await getVersions?.()) ?? [])
  }
  return { isSaving, save }
}
