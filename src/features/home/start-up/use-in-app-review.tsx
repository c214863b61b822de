/*
 * Decides when to ask for a store review and shows the dialog that comes first on Android. There
 * are two triggers: a second yellow or green light leads straight to askForReview, while enough
 * successes only mark a review as available in the store. A delayed check records whether asking
 * is still an option. The dialog is driven by a store flag, so code elsewhere can open it through
 * the slice, and ReviewModal resets that flag when it closes.
 */
import { useEffect } from 'react'
import { core } from '#/data/core'
import { TodoStatus } from '#/domain/home-table/todo'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { kvStorage } from '#/platform/storage'
import { isStoreReviewAvailable, requestStoreReview } from '#/platform/store-review'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import type { AppDispatch } from '#/store/create-store'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import {
  IN_APP_REVIEW_MODAL_SHOWN_KEY,
  inAppReviewModalDismissed,
  inAppReviewModalOpened,
  isInAppReviewAvailableUpdated,
  isInAppReviewShownUpdated,
} from '#/store/slices/onboarding'
import { gray10, LIGHT_COLORS, oliveGreen100, opacityGray50 } from '#/ui/colors'
import { PelkoCheerIcon } from '#/ui/icons'
import { ButtonModal } from '#/ui/modals'
import { closeStartUpModal, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'HomeInAppReviewModal'
const LIGHTS_KEY = 'YELLOW_RIGHT_IN_APP_REVIEW_MODAL_SHOWN_KEY'
const CHECK_DELAY = 10_000
const SUCCESSES = 2
const LIGHTS = 2

function ReviewModal({ dispatch }: { dispatch: AppDispatch }) {
  // Both steps are needed. The entry disappears through closeStartUpModal, while the dispatch
  // resets the state that opened it, so that a later opening is seen as a change.
  const close = () => {
    dispatch(inAppReviewModalDismissed())
    closeStartUpModal(ENTRY_KEY)
  }
  const review = () => {
    inBackground(requestStoreReview(), 'requestStoreReview')
    trackEvent({ eventName: EventNames.press_android_in_app_review_modal_cta })
    close()
  }
  // Also handles onRequestClose, so dismissing the dialog without a button is reported as a
  // refusal.
  const decline = () => {
    trackEvent({ eventName: EventNames.press_android_in_app_review_modal_close })
    close()
  }
  return (
    <ButtonModal
      overlayColor={opacityGray50}
      image={<PelkoCheerIcon width={60} height={60} />}
      title={t('USE_IN_APP_REVIEW_TITLE')}
      subTitle={t('USE_IN_APP_REVIEW_SUB_TITLE')}
      positiveButtonLabel={t('USE_IN_APP_REVIEW_POSITIVE_BUTTON_LABEL')}
      positiveButtonColor={LIGHT_COLORS.oliveGreen100}
      positiveBackgroundColor={LIGHT_COLORS.routineGreen40}
      onClickPositiveButton={review}
      negativeButtonLabel={t('USE_IN_APP_REVIEW_NEGATIVE_BUTTON_LABEL')}
      negativeButtonColor={oliveGreen100}
      negativeBackgroundColor={gray10}
      onClickNegativeButton={decline}
      onRequestClose={decline}
      buttonStyles={{ height: 52 }}
    />
  )
}

async function askForReview(dispatch: AppDispatch): Promise<void> {
  if (!(await isStoreReviewAvailable())) return
  const isAndroid = device.system === 'android'
  // On Android only the slice is told here, and the store's own request waits for the positive
  // button in ReviewModal. Other systems get the request at once.
  if (isAndroid) dispatch(inAppReviewModalOpened())
  else inBackground(requestStoreReview(), 'requestStoreReview')
  trackEvent({
    eventName: EventNames.view_in_app_review_pop_up,
    data: { platform: isAndroid ? 'android' : 'iOS' },
  })
}

/** Asks for a store review after the person's second yellow or green day. */
function useReviewAfterLights(): void {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    // A stored key means the question was already triggered, so no subscription is opened at all.
    if (!userUid || kvStorage.getString(LIGHTS_KEY)) return
    return core.trafficLight.onLimitedYellowOrGreenLightList(
      lights => {
        // The listener can fire more than once, so the key is read again here. One light is not
        // enough; two are.
        if (lights.length < LIGHTS || kvStorage.getString(LIGHTS_KEY)) return
        // Set before the request starts, so another call of the listener cannot ask twice. It
        // stays set even if askForReview finds no store review available.
        kvStorage.set(LIGHTS_KEY, 'true')
        inBackground(askForReview(dispatch), 'askForReview')
      },
      { userUid, limit: LIGHTS },
    )
  }, [dispatch, userUid])
}

/** Decides whether the app may ask for a store review after a success. */
export function useInAppReview(): void {
  const dispatch = useAppDispatch()
  const isShown = useAppSelector(({ onboarding }) => onboarding.isInAppReviewShown)
  const isModalOpen = useAppSelector(({ onboarding }) => onboarding.isInAppReviewModalOpen)
  const hasSucceeded = useAppSelector(({ user, todo, statistics }) => {
    const done = todo.todos.filter(({ status }) => status === TodoStatus.success).length
    const recorded = statistics.routineSuccessOrRestCount.value ?? 0
    return Boolean(user.profile) && done + recorded >= SUCCESSES
  })
  useReviewAfterLights()

  useEffect(() => {
    const check = async () => {
      const wasShown = kvStorage.getString(IN_APP_REVIEW_MODAL_SHOWN_KEY) === 'true'
      // An unavailable store review is recorded as already shown, which keeps the effect below
      // from offering it. If the key is set, availability is not queried.
      dispatch(isInAppReviewShownUpdated(wasShown || !(await isStoreReviewAvailable())))
    }
    const timer = setTimeout(() => inBackground(check(), 'useInAppReview'), CHECK_DELAY)
    return () => clearTimeout(timer)
  }, [dispatch])

  useEffect(() => {
    if (hasSucceeded && !isShown) dispatch(isInAppReviewAvailableUpdated(true))
  }, [dispatch, hasSucceeded, isShown])

  useEffect(() => {
    if (isModalOpen)
      openStartUpModal(ENTRY_KEY, <ReviewModal dispatch={dispatch} />, RouteName.Home)
  }, [dispatch, isModalOpen])
}
