/*
 * Compares the enabled questions at mount with those at unmount and sends the result to analytics.
 * Both readings go through `getState` rather than a selector, so the cleanup sees the store as it
 * is on leaving and edits cause no extra render here.
 */
import equal from 'fast-deep-equal'
import { useEffect } from 'react'
import { DEFAULT_TEMPLATE_LABELS } from '#/domain/diary/daily-retrospect'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames, UserProperty } from '#/services/analytics-names'
import { useAppStore } from '#/store/hooks'

/** Reports the enabled questions to analytics when the editor closes. */
export function useLeavingEvent(): void {
  const { getState } = useAppStore()
  useEffect(() => {
    const readAsked = () =>
      getState()
        .dailyRetrospect.dailyRetrospectTemplate?.items.filter(({ enabled }) => enabled)
        .map(({ label }) => label)
    const atOpening = readAsked()
    return () => {
      const asked = readAsked()
      // A list is undefined when no template was in the store at that moment, and then nothing is
      // sent. An empty list is truthy, so having no question enabled is still reported, with a
      // count of 0.
      if (!atOpening || !asked) return
      const hasOwn = asked.some(label => !DEFAULT_TEMPLATE_LABELS.includes(label))
      identifyUserProperty({
        set: {
          [UserProperty.retrospect_template_count]: asked.length,
          [UserProperty.retrospect_template]: asked,
          [UserProperty.custom_retrospect_template_enabled]: formatBoolean(hasOwn),
        },
      })
      // The comparison depends on order: going from ['a', 'b'] to ['b', 'a'] counts as a change,
      // while switching a question off and on again does not.
      trackEvent({
        eventName: EventNames.quit_retrospect_template_screen,
        data: { Change: formatBoolean(!equal(atOpening, asked)), 'Diary Order': asked },
      })
    }
  }, [getState])
}
