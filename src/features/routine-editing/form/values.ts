/*
 * Works out what the routine form holds when it opens. Without a template it starts from defaults
 * that depend on the mode and the variant; with one, it starts from the stored settings. The
 * result is split in two, because the form keeps its own values while the choices of the
 * sub-screens belong to the store.
 */
import { addDays } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { getRoutineInitialStartDate } from '#/domain/routines/routine-form'
import { DEFAULT_CHALLENGE_ICON, DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import {
  type OwnSettings,
  type RoutineFormState,
  readChoices,
  readOwnSettings,
} from '#/domain/routines/routine-settings'
import { isChallengeRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import { getValidCategory } from '#/features/routine-editing/labels'
import { DEFAULT_HIGHLIGHT_COLOR } from '#/features/routine-editing/rows/highlight-palette'
import { type RouteParams, RoutineFormMode } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { calibrateHighlightColor } from '#/ui/colors'

export type RoutineFormParams = RouteParams[RouteName.RoutineForm]

/** The form's own state. The choices of its sub-screens are in the store. */
export interface RoutineFormValues extends OwnSettings {
  startDate: Date
  /** The last day of a new challenge. For a stored challenge, the day after its last day. */
  finishDate: Date | null
  variant: RoutineVariant
}

/** The initial length of a challenge that has a last day. */
export const CHALLENGE_DAYS = 7

/**
 * Choices are partial: an empty object means that the template offers nothing to put in place of
 * the store's own values.
 */
interface OpenedForm {
  values: RoutineFormValues
  choices: Partial<RoutineFormState>
}

function openEmptyForm(
  mode: RoutineFormMode,
  variant: RoutineVariant,
  startDate: Date,
): RoutineFormValues {
  const isChallenge = isChallengeRoutine(variant)
  const isNewChallenge = mode === RoutineFormMode.CreateChallenge
  // Only a new basic routine has the icon in its title, followed by a space so that typing
  // continues after it.
  const isNamedByIcon = mode === RoutineFormMode.Create && variant === RoutineVariant.Basic
  return {
    title: isNamedByIcon ? `${DEFAULT_ICON} ` : '',
    icon: isChallenge ? DEFAULT_CHALLENGE_ICON : DEFAULT_ICON,
    reason: '',
    highlightColor: isNewChallenge ? DEFAULT_HIGHLIGHT_COLOR : null,
    isSecret: false,
    category: [],
    isAlarmEnabled: false,
    isSoundAlarm: false,
    alarmTime: null,
    alarmOffset: null,
    startDate,
    finishDate:
      isNewChallenge && variant === RoutineVariant.PeriodChallenge
        ? addDays(startDate, CHALLENGE_DAYS)
        : null,
    variant,
  }
}

export function openForm(
  params: RoutineFormParams,
  profile: UserProfile | null,
  selectedDate: Date,
): OpenedForm {
  const { routedRoutineFormMode: mode, routine, routineRecordTemplate: version } = params
  const variant = params.routedRoutineVariant ?? RoutineVariant.Basic
  // Built even when there is a template, since its start date stands in when the route has no
  // routine.
  const empty = openEmptyForm(mode, variant, getRoutineInitialStartDate(profile, selectedDate))
  if (!version) return { values: empty, choices: {} }
  // A template without a routine gets no last day, not the initial challenge length. An empty
  // colour and a goal count of 0 both become null, which here means that none is set.
  return {
    values: {
      ...readOwnSettings(version),
      highlightColor: calibrateHighlightColor(version.highlightColor) || null,
      category: getValidCategory(version.category),
      startDate: routine?.startDate ?? empty.startDate,
      finishDate: routine?.finishDate ?? null,
      variant,
    },
    choices: { ...readChoices(version), goalCount: routine?.goalCount || null },
  }
}
