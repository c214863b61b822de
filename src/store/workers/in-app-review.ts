import { call, put, select } from 'typed-redux-saga'
import { device } from '#/platform/device'
import { kvStorage } from '#/platform/storage'
import { requestStoreReview } from '#/platform/store-review'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { RootState } from '#/store/reducers'
import {
  IN_APP_REVIEW_MODAL_SHOWN_KEY,
  inAppReviewModalOpened,
  isInAppReviewShownUpdated,
} from '#/store/slices/onboarding'

/** Asks for a rating after a success, once per installation. Callers `spawn` it and do not wait. */
export function* askInAppReviewOnSuccess({ status }: { status: string }) {
  const { user, onboarding } = yield* select((state: RootState) => state)
  const mayAsk = onboarding.isInAppReviewAvailable && !onboarding.isInAppReviewShown
  if (!user.profile?.userUid || !mayAsk || status !== 'success') return
  const isAndroid = device.system === 'android'
  if (isAndroid) yield* put(inAppReviewModalOpened())
  else yield* call(requestStoreReview)
  // If the request fails, the next success repeats it.
  kvStorage.set(IN_APP_REVIEW_MODAL_SHOWN_KEY, 'true')
  yield* put(isInAppReviewShownUpdated(true))
  trackEvent({
    eventName: EventNames.view_in_app_review_pop_up,
    data: { platform: isAndroid ? 'android' : 'iOS' },
  })
}
