/*
 * Defines the fields of the group form and their starting values, taken from a stored version or
 * from defaults. updateGroup builds its baseline with the same function, so a colour that was only
 * calibrated for display does not show up as an edit.
 */
import type { RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { AlarmSettings } from '#/features/routine-editing/rows/alarm-row'
import { DEFAULT_HIGHLIGHT_COLOR } from '#/features/routine-editing/rows/highlight-palette'
import { calibrateHighlightColor } from '#/ui/colors'

export const DEFAULT_GROUP_ICON = '☑️'

/** The form's own state. The occasion is in the store, members and times are in the draft. */
export interface GroupFormValues extends AlarmSettings {
  title: string
  icon: string
  isTimerEnabled: boolean
  /**
   * A stored null stays null and is not calibrated.
   */
  highlightColor: string | null
}

/**
 * Copies the fields one by one, so nothing else from the version gets into the form's state.
 * Without a version, the title starts with the default icon and a space.
 */
export const getInitialValues = (version?: RoutineGroupOwnerTemplate): GroupFormValues =>
  version
    ? {
        title: version.title,
        icon: version.icon,
        isTimerEnabled: version.isTimerEnabled,
        isAlarmEnabled: version.isAlarmEnabled,
        isSoundAlarm: version.isSoundAlarm,
        alarmTime: version.alarmTime,
        alarmOffset: version.alarmOffset,
        highlightColor: version.highlightColor && calibrateHighlightColor(version.highlightColor),
      }
    : {
        title: `${DEFAULT_GROUP_ICON} `,
        icon: DEFAULT_GROUP_ICON,
        isTimerEnabled: true,
        isAlarmEnabled: false,
        isSoundAlarm: false,
        alarmTime: null,
        alarmOffset: null,
        highlightColor: DEFAULT_HIGHLIGHT_COLOR,
      }
