/*
 * Creates the chosen routines in the store and then offers a link to the home page. `add` keeps a
 * fixed order: overlay on, dispatch, overlay off, notice, tracking event. If the dispatch throws,
 * the overlay still goes away, but the promise rejects and neither the notice nor the event
 * follows.
 */
import { useState } from 'react'
import { wait } from '#/domain/wait'
import type {
  RoutineSetPageInfo,
  RoutineSetRoutineInfo,
} from '#/features/discover/content/routine-set'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { t } from '#/localization/translation'
import { onNextFrame } from '#/platform/schedule'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { useAppStore } from '#/store/hooks'
import { routineChunkCreated } from '#/store/slices/routine'
import { getNewRoutines } from './new-routines'

const OVERLAY_TIME = 300

/** Adds several routines in one step, without waiting for the cloud. */
export function useAddRoutines({ title, routinesInfo }: RoutineSetPageInfo) {
  const store = useAppStore()
  const navigateToHome = useNavigateToHome()
  const [isAdding, setIsAdding] = useState(false)

  async function add(chosen: RoutineSetRoutineInfo[]): Promise<void> {
    // Reads the profile at the time of the call, so the hook needs no subscription to it. Without
    // a profile, nothing happens and no overlay appears.
    const { profile } = store.getState().user
    if (!profile) return
    setIsAdding(true)
    // Waiting for a frame gives React a chance to show the overlay before the dispatch occupies
    // the thread. One date serves the whole batch, so three routines get the orders `now`, `now +
    // 1` and `now + 2`.
    const created = new Promise<void>(onNextFrame).then(() =>
      store.dispatch(routineChunkCreated(getNewRoutines(profile.userUid, chosen, new Date()))),
    )
    // The slower of the two decides: a dispatch that is done after 40 ms still leaves the overlay
    // up for 300 ms, so it does not just flash.
    await Promise.all([created, wait(OVERLAY_TIME)]).finally(() => setIsAdding(false))
    notify({
      text: t('RECOMMEND_ROUTINE_INFO_SCREEN_ROUTINE_CREATE_TOAST_TEXT1'),
      link: {
        label: t('RECOMMEND_ROUTINE_INFO_SCREEN_ROUTINE_CREATE_TOAST_TEXT2'),
        onPress: () => navigateToHome({ shouldRefresh: false }),
      },
      delay: 2_500,
    })
    // Three of five routines give 'X', and five of five give 'O'.
    trackEvent({
      eventName: EventNames.save_recommend_routine_set,
      data: {
        setTitle: title,
        count: chosen.length,
        title: chosen.map(routine => routine.title),
        isAllSelected: chosen.length === routinesInfo.length ? 'O' : 'X',
      },
    })
  }

  return { isAdding, add }
}
