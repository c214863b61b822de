/** The runner's texts for speech and notifications. */
import type { Cue } from '#/domain/routines/group-run'
import { t } from '#/localization/translation'

/**
 * Any cue other than 'start' and 'warning' gets the text for a completed member. Only there does
 * nextTitle matter, with null for the last member.
 */
export function describeCue(cue: Cue, title: string, nextTitle: string | null): string {
  if (cue === 'start') return t('ROUTINE_GROUP_RUNNER_TTS_START', { title })
  if (cue === 'warning') return t('ROUTINE_GROUP_RUNNER_TTS_READY_ALARM', { title })
  return nextTitle === null
    ? t('ROUTINE_GROUP_RUNNER_TTS_COMPLETE_ALARM_NO_NEXT_INFO', { currentTitle: title })
    : t('ROUTINE_GROUP_RUNNER_TTS_COMPLETE_ALARM_NEXT_INFO', { currentTitle: title, nextTitle })
}

/**
 * The group's title is used only after the last member. Before that the heading names nothing, as
 * describeCue's text has both titles.
 */
export const getEndHeading = (groupTitle: string, nextTitle: string | null): string =>
  nextTitle === null
    ? t('ROUTINE_GROUP_RUNNER_TTS_COMPLETE_ALARM_NO_NEXT_INFO_TITLE', {
        currentOwnerTitle: groupTitle,
      })
    : t('ROUTINE_GROUP_RUNNER_TTS_COMPLETE_ALARM_NEXT_INFO_TITLE')
