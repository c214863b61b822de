/*
 * Gives the intro screen its two ways in, as a guest or as a tester. Both go through the same run,
 * so one isBusy covers them.
 */
import { notify } from '#/services/modality'
import { useAppStore } from '#/store/hooks'
import { useBusy } from '#/ui/screen/use-busy'
import { startAsGuest, tellGuestFailure } from './guest'
import { createTester, hasTesterMode } from './tester'

export function useIntroSignIn() {
  const store = useAppStore()
  const { isBusy, run } = useBusy()

  function startAsTester(skipsQuestions: boolean): void {
    if (!hasTesterMode) return
    notify({ text: skipsQuestions ? 'vek!!!' : 'Quentaloy!!!' })
    void run(() => createTester(store, skipsQuestions, { dynamicLinkInviterInfo: undefined }))
  }

  // Unlike the tester's path, this one passes its own failure handler and returns the promise of
  // run to the caller.
  const start = () => run(() => startAsGuest(store, 'intro'), { onFailure: tellGuestFailure })
  return { isBusy, start, startAsTester }
}
