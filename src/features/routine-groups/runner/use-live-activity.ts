/*
 * Starts one live activity when the first effect runs and sends later changes of the run, the
 * member or the overdue state to it as updates. The ref holds the promise of the id rather than
 * the id, so a change that comes before the start has finished waits for it instead of starting a
 * second activity.
 */
import { useEffect, useRef } from 'react'
import { getRemaining } from '#/domain/routines/group-run'
import { inBackground } from '#/platform/background'
import {
  endAllRoutineTimerLiveActivity,
  startNewRoutineTimerLiveActivity,
  updateRoutineTimerLiveActivity,
} from '#/platform/live-activity'
import type { Playing } from './use-group-run'

/** Mirrors the clock on an iPhone's lock screen while the caller is mounted. */
export function useLiveActivity({ run, member, nextTitle }: Playing, isOverdue: boolean): void {
  const { title, icon } = member
  const started = useRef<Promise<string | undefined>>(undefined)

  useEffect(() => {
    const isRunning = run.pausedAt === null
    const state = {
      title,
      icon,
      nextTitle,
      isRunning,
      isOverdue,
      leftTime: getRemaining(run, Date.now()),
      timerSeconds: isOverdue && isRunning ? 0 : run.planned,
    }
    // After a failed start the id is undefined, and updates do nothing.
    const update = async (id?: string) => {
      if (id) await updateRoutineTimerLiveActivity(id, state)
    }
    if (started.current) inBackground(started.current.then(update), 'updateLiveActivity')
    // The start fails for people who have turned live activities off.
    else started.current = startNewRoutineTimerLiveActivity(state).catch(() => undefined)
  }, [run, title, icon, nextTitle, isOverdue])

  useEffect(
    () => () => {
      // If React runs the effects again after this cleanup, as Strict Mode does, an empty ref
      // makes them start a new activity.
      started.current = undefined
      inBackground(endAllRoutineTimerLiveActivity(), 'endLiveActivity')
    },
    [],
  )
}
