/*
 * Keeps two pending notifications in step with the current member's clock, one shortly before its
 * end and one at the end. The first effect schedules them and cancels them again when the clock
 * changes, pauses or gives way to recording. The second removes them from view. Both effects use
 * the same two ids, built from the member's id.
 */
import { useEffect } from 'react'
import { SECOND, WARNING_SECONDS } from '#/domain/routines/group-run'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import {
  cancelNotification,
  cancelScheduledNotification,
  scheduleNotification,
} from '#/platform/notifications'
import { describeCue, getEndHeading } from './announcements'
import type { Playing } from './use-group-run'

/** Schedules a reminder and an end notification for the current member while its clock runs. */
export function useEndNotifications(playing: Playing): void {
  const { run, member, nextTitle, groupTitle, isRecording } = playing
  const { itemEnd, pausedAt } = run
  const { title } = member
  const reminderId = `${member.id}_reminder`
  const endId = `${member.id}_ended`

  useEffect(() => {
    if (pausedAt !== null || isRecording) return
    // With less than WARNING_SECONDS left, only the end notification passes the filter. Once the
    // member is overdue, neither does.
    const coming = [
      {
        id: reminderId,
        at: new Date(itemEnd - WARNING_SECONDS * SECOND),
        title: t('ROUTINE_GROUP_RUNNER_TTS_READY_ALARM_TITLE'),
        body: describeCue('warning', title, nextTitle),
      },
      {
        id: endId,
        at: new Date(itemEnd),
        title: getEndHeading(groupTitle, nextTitle),
        body: describeCue('overtime', title, nextTitle),
      },
    ].filter(({ at }) => at > new Date())
    for (const notification of coming)
      inBackground(scheduleNotification(notification), 'scheduleNotification')
    // A new itemEnd runs this cleanup before the effect schedules again, so the old times are
    // cancelled under the ids that the new ones reuse.
    return () => {
      for (const { id } of coming)
        inBackground(cancelScheduledNotification(id), 'cancelScheduledNotification')
    }
  }, [reminderId, endId, title, nextTitle, groupTitle, itemEnd, pausedAt, isRecording])

  // Notifications that are already visible stay during a pause, but go when the member ends.
  useEffect(() => {
    // The dependencies leave out pausedAt, so that a pause does not run this cleanup.
    if (isRecording) return
    return () => {
      for (const id of [reminderId, endId])
        inBackground(cancelNotification(id), 'cancelNotification')
    }
  }, [reminderId, endId, isRecording])
}
