/*
 * Supplies the four handlers behind a group's menu. Each press looks up the group and its template
 * for the row's day in the store; modify then opens the form, and the other three ask for
 * confirmation. On confirmation the store is updated first, then the event is sent and a toast is
 * shown. Release and finish both use the row's day as the finish date, and their dialogs name that
 * same day.
 */
import { dayNumber, formatDateId } from '#/domain/dates'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { formatLocaleDateString } from '#/localization/date-formats'
import { getCurrentLanguage, t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { unlessSecret } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RoutineGroupFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import {
  routineGroupDeleted,
  routineGroupFinished,
  routineGroupTermination,
} from '#/store/slices/routine-group-owner'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'

/** The actions of a group's menu. They use the group's settings on the row's day. */
export function useRoutineGroupOwnerActions(info: HomeTableItemInfo) {
  // The state is read at each press through getState, so the handlers do not depend on a render to
  // be up to date.
  const { dispatch, getState } = useAppStore()

  /** Does nothing if the group is no longer in the store. */
  const withGroup =
    (act: (owner: RoutineGroupOwner, ownerTemplate: RoutineGroupOwnerTemplate) => void) => () => {
      const { routineGroupOwner, routineGroupOwnerTemplate } = getState()
      const owner = routineGroupOwner.routineGroupOwners.find(({ id }) => id === info.id)
      // The templates are stored per group under its id. The one in effect on the row's day
      // supplies the title, the occasion and the secrecy setting.
      const version = getEffectiveTemplate({
        allTemplates: routineGroupOwnerTemplate.routineGroupOwnerTemplates[info.id],
        selectedDate: info.date,
      })
      // A group that has no template for the row's day is left alone too.
      if (owner && version) act(owner, version)
    }

  // Shared by the three confirmations, which all use the warning look and a red confirm button.
  const warning = { pelkoType: ConfirmModalPelkoType.warning, isPositiveButtonLabelColorRed: true }
  // A function, so the date is formatted in the language that is set when the dialog opens.
  const date = () =>
    formatLocaleDateString(info.date, 'month_long_day_numeric', getCurrentLanguage())

  // The handlers do not check the day themselves. RoutineGroupOwnerRowPopOver replaces modify,
  // release and finish by a refusal on the days when they are not available, so another caller
  // must apply the same limits.
  return {
    modify: withGroup((owner, ownerTemplate) =>
      navigateTo(RouteName.RoutineGroupForm, {
        mode: RoutineGroupFormMode.Update,
        owner,
        ownerTemplate,
      }),
    ),
    release: withGroup((owner, { title, isSecret }) =>
      confirm({
        ...warning,
        key: 'terminationRoutineConfirmModal',
        title: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_TERMINATION_BUTTON'),
        body: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_TERMINATION_BODY', { date: date() }),
        negativeButtonLabel: t(
          'ROUTINE_GROUP_OWNER_ROW_POP_OVER_TERMINATION_NEGATIVE_BUTTON_LABEL',
        ),
        positiveButtonLabel: t(
          'ROUTINE_GROUP_OWNER_ROW_POP_OVER_TERMINATION_POSITIVE_BUTTON_LABEL',
        ),
        onConfirm() {
          // Ends the group as of the row's day through its own action, separate from finishing and
          // deleting. The owner passed along is the one found at the press.
          dispatch(routineGroupTermination({ finishDate: info.date, owner }))
          trackEvent({
            eventName: EventNames.termination_active_routine_group,
            data: {
              ...unlessSecret({ isSecret }, { Title: title }),
              finishDate: formatDateId(info.date),
            },
          })
          notify({ text: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_TERMINATION_TOAST_TEXT') })
        },
      }),
    ),
    finish: withGroup((owner, { title, occasion, isSecret }) =>
      confirm({
        ...warning,
        key: 'DeleteRoutineConfirmModal',
        title: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_FINISH_BUTTON'),
        body: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_FINISH_BODY', { date: date() }),
        negativeButtonLabel: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_FINISH_NEGATIVE_BUTTON_LABEL'),
        positiveButtonLabel: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_FINISH_POSITIVE_BUTTON_LABEL'),
        onConfirm() {
          dispatch(routineGroupFinished({ owner, finishDate: info.date }))
          // The start date is needed for the event's dates and duration. A group without one is
          // still finished, but no event is sent.
          if (owner.startDate)
            trackEvent({
              eventName: EventNames.complete_active_routine_group,
              data: {
                ...unlessSecret({ isSecret }, { Title: title, MomentDetail: occasion }),
                'Start Date': formatDateId(owner.startDate),
                'Delete Date': formatDateId(info.date),
                FromStartToRest: dayNumber(new Date()) - dayNumber(owner.startDate),
              },
            })
          // Outside the condition above, so the toast appears whether or not an event was sent.
          notify({ text: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_FINISH_ROUTINE') })
        },
      }),
    ),
    remove: withGroup((owner, { title, isSecret }) =>
      confirm({
        ...warning,
        key: 'DeleteRoutineConfirmModal',
        title: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_DELETE_BUTTON'),
        body: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_DELETE_BODY'),
        negativeButtonLabel: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_DELETE_NEGATIVE_BUTTON_LABEL'),
        positiveButtonLabel: t('ROUTINE_GROUP_OWNER_ROW_POP_OVER_DELETE_POSITIVE_BUTTON_LABEL'),
        // Deletion takes the whole owner and no date, unlike the two actions above. The event's
        // title goes through unlessSecret together with the template's secrecy setting.
        onConfirm() {
          dispatch(routineGroupDeleted(owner))
          trackEvent({
            eventName: EventNames.delete_active_routine_group,
            data: unlessSecret({ isSecret }, { Title: title }),
          })
          notify({ text: t('BOTTOM_SHEET_MODAL_WITH_SELECTOR_TOAST_TEXT_DELETE_ROUTINE') })
        },
      }),
    ),
  }
}
