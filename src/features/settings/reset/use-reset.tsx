/*
 * Erases the chosen kinds of records one after another behind a full-screen waiting modal, and
 * reports the outcome. For each chosen target the remote call is awaited first and the store is
 * dealt with after it, so the two move on together. The success message, the completion event and
 * the navigation home follow when the whole run is reported as done.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { dayNumber } from '#/domain/dates'
import type { ResetTarget } from '#/domain/people/user-profile'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { eraseBehind } from '#/features/settings/erase-behind'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { startOver } from '#/store/start-over'
import { gray70, routineGreen50, white } from '#/ui/colors'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { Headline3, Paragraph1 } from '#/ui/typography'

/** In the order of deletion. */
const resets: [ResetTarget, () => Promise<unknown>][] = [
  ['routines', core.functions.resetRoutines],
  ['retrospects', core.functions.resetRetrospects],
  ['todo', core.functions.resetTodos],
]

/**
 * Shown by eraseBehind while the deletions run; it offers no button of its own.
 */
const ResetWait = () => (
  <BaseModalWithoutWrapper isFullScreen>
    <View style={styles.wait}>
      <Mascot picture="pelkoEggIcon" width={65} />
      <Headline3 textAlign="center">{t('RESET_BOTTOM_SHEET_MODAL_HEADLINE')}</Headline3>
      <Paragraph1 color={gray70} textAlign="center">
        {t('RESET_BOTTOM_SHEET_MODAL_DESCRIPTION')}
      </Paragraph1>
      <ActivityIndicator aria-label={t('COMMON_LOADING')} size="large" color={routineGreen50} />
    </View>
  </BaseModalWithoutWrapper>
)

export function useReset() {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const startedAt = useAppSelector(({ user }) => user.profile?.startedAt)
  // Gives the difference between two day numbers, so day 103 with a start on day 100 yields 3.
  // Without a start date the result is 0, which analytics cannot tell from a start today.
  const countDays = () => (startedAt ? dayNumber(new Date()) - dayNumber(startedAt) : 0)

  /** `label` is the name of the targets in analytics. */
  async function reset(targets: ResetTarget[], label: string): Promise<void> {
    // A number of days despite its name. It is taken before the wait, so a deletion that runs past
    // midnight does not change it.
    const date = countDays()
    const isDone = await eraseBehind('ResetFullSizeModal', <ResetWait />, async () => {
      for (const [target, erase] of resets) {
        if (!targets.includes(target)) continue
        // A rejection here leaves the loop: this target's startOver and the later targets are
        // skipped, while targets handled earlier stay erased.
        await erase()
        startOver(store, target)
      }
    })
    // Without success the user stays where they are, and no completion event is sent.
    if (!isDone) return
    notify({ text: t('RESET_BOTTOM_SHEET_MODAL_COMPLETE_MESSAGES'), delay: 2_000 })
    trackEvent({ eventName: EventNames.complete_reset, data: { resetTaget: label, date } })
    navigateToHome()
  }

  return { reset, startedAt, countDays }
}

const styles = StyleSheet.create({
  wait: { flex: 1, justifyContent: 'center', gap: 16, padding: 32, backgroundColor: white },
})
