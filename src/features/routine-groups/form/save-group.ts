/*
 * Turns the state of the group form into store actions and analytics events. getSettings first
 * joins the form's values with the planned times from the draft, and the result goes to
 * createGroup for a new group or to updateGroup for a stored one. Both return an entry that the
 * caller still has to place in the order. The draft is read from jotai's default store, while
 * routines and groups are dispatched to the app store that the caller passes in.
 */
import { getDefaultStore } from 'jotai'
import { startOfDay } from '#/domain/dates'
import { ALL_ROUTINE_TIMES } from '#/domain/enums'
import { isGroupMarker } from '#/domain/home-table/home-table'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { OrganizeItemInfo } from '#/domain/home-table/organize-item'
import { getPlannedSeconds, type TimerInfo } from '#/domain/routines/group-run'
import { RoutineGroupOwner, type RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { openEnd, pickChangedSettings } from '#/domain/routines/version-edit'
import {
  greet,
  ROUTINE_CREATION_SUCCESS_MESSAGES,
} from '#/features/routine-editing/creation-toasts'
import {
  deferredCreateRoutinePayloadsAtom,
  deferredModifyHabitPayloadsAtom,
  timerInfoAtom,
} from '#/features/routine-groups/draft'
import { trackEvent } from '#/services/analytics'
import { formatAlarmData } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import type { AppStore } from '#/store/create-store'
import { routineChunkCreated } from '#/store/slices/routine'
import {
  type RoutineGroupSettings,
  routineGroupOwnerCreated,
} from '#/store/slices/routine-group-owner'
import { routineGroupOwnerTemplateUpdated } from '#/store/slices/routine-group-owner-template'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import type { GroupForm } from './use-group-form'
import { getInitialValues } from './values'

/**
 * createGroup fills in isSecret itself, as false.
 */
type Settings = Omit<RoutineGroupSettings, 'isSecret'>

/**
 * Lets these plain functions read the draft outside React. useDraft writes to the same default
 * store.
 */
const atoms = getDefaultStore()

const planTimes = (timerInfo: TimerInfo, ids: string[]) =>
  Object.fromEntries(ids.map(id => [id, getPlannedSeconds(timerInfo, id)]))

/** The form does not show paused members, so they keep the times of the opened `version`. */
export function getSettings(
  { values, occasion, members, order }: GroupForm,
  version?: RoutineGroupOwnerTemplate,
): Settings {
  // The order mixes items with group markers, so markers are skipped before ids are compared.
  const isShown = (id: string) =>
    order.itemInfos.some(item => !isGroupMarker(item) && item.id === id)
  // Stored times for a, b and c with an order that holds only a and b give paused = [c]. A member
  // that was removed in the form but is still in the order counts as shown, so its time is
  // dropped.
  const paused = Object.keys(version?.timerInfo ?? {}).filter(id => !isShown(id))
  const ids = [...members.map(({ id }) => id), ...paused]
  // The draft was filled with the version's times on opening, so it also has the stored times of
  // the paused ids.
  return { ...values, occasion, timerInfo: planTimes(atoms.get(timerInfoAtom), ids) }
}

const describe = ({ isTimerEnabled, isAlarmEnabled, isSoundAlarm }: Settings) => ({
  timerEnabled: isTimerEnabled,
  Alarm: formatAlarmData(isAlarmEnabled, isSoundAlarm),
})

/** Saves the new and edited routines from the habit sheet. */
export function saveHabits({ dispatch }: AppStore): void {
  // Routines created in the form exist only in the draft until this point. An empty list
  // dispatches nothing.
  const created = atoms.get(deferredCreateRoutinePayloadsAtom)
  if (created.length > 0) dispatch(routineChunkCreated(created))
  for (const edit of Object.values(atoms.get(deferredModifyHabitPayloadsAtom)))
    dispatch(routineRecordTemplateUpdated(edit))
}

/** Returns the group's entry for the order. */
export function createGroup(
  { dispatch, getState }: AppStore,
  userUid: string,
  settings: Settings,
): OrganizeItemInfo {
  // The id is generated here, and both the stored group and the returned entry are built from this
  // object, so they share it.
  const group = {
    ...settings,
    id: RoutineGroupOwner.generateId(),
    userUid,
    isSecret: false,
    startDate: startOfDay(new Date()),
    finishDate: null,
  }
  dispatch(routineGroupOwnerCreated(group))
  const { title, occasion, icon } = settings
  trackEvent({
    eventName: EventNames.save_new_routine_group,
    data: { title, occasion, icon, ...describe(settings) },
  })
  greet(ROUTINE_CREATION_SUCCESS_MESSAGES.Default, getState().user.profile?.nickname)
  return new OrganizeItemInfo({
    ...group,
    variant: HomeTableItemVariant.GroupOwner,
    routineVariant: null,
    time: ALL_ROUTINE_TIMES,
    isFutureItem: false,
    recurrenceDay: [],
    createdAt: new Date(),
  })
}

/**
 * What updateGroup needs to know about the stored group. An empty `versions` is allowed and means
 * that none were obtained.
 */
interface StoredGroup {
  owner: RoutineGroupOwner
  ownerTemplate: RoutineGroupOwnerTemplate
  versions: RoutineGroupOwnerTemplate[]
}

/** Changes the group from today on. Returns its entry for the order. */
export function updateGroup(
  { dispatch, getState }: AppStore,
  { owner, ownerTemplate, versions }: StoredGroup,
  settings: Settings,
): OrganizeItemInfo {
  const { home, routineGroupOwnerTemplate } = getState()
  // The versions the store holds for this owner, or just the opened one if it holds none. They are
  // used only when the caller passes no versions.
  const held = routineGroupOwnerTemplate.routineGroupOwnerTemplates[owner.id] ?? [ownerTemplate]
  // The members' default times and the colours of the theme do not count as changes.
  const { timerInfo } = ownerTemplate
  // The baseline that the settings are compared with. Times on both sides come from
  // getPlannedSeconds, so a member without a stored time gets the same value twice. Spreading the
  // stored times first keeps the ids that the settings no longer have: stored { a: 60, b: 120 }
  // against settings { a: 60 } still differs, so a removed member is noticed.
  const opened = ownerTemplate.copyWith({
    ...getInitialValues(ownerTemplate),
    timerInfo: { ...timerInfo, ...planTimes(timerInfo, Object.keys(settings.timerInfo)) },
  })
  dispatch(
    routineGroupOwnerTemplateUpdated({
      currentTemplate: opened,
      currentTemplates: versions.length > 0 ? versions : held,
      updateParams: pickChangedSettings(opened, settings),
      from: startOfDay(home.currentDate),
      to: openEnd(home.currentDate),
    }),
  )
  trackEvent({ eventName: EventNames.edit_routine_group, data: describe(settings) })
  return OrganizeItemInfo.fromGroup({ owner, ownerTemplate, targetDate: home.currentDate })
}
