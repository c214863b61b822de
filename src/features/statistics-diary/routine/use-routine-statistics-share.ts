/*
 * Keeps the share sheet's state and builds its handlers. Each way of sharing captures the view
 * behind the ref, hands the picture to a platform function and logs its button. They differ in
 * when the sheet closes and in whether they ask for permission first.
 */
import { type RefObject, useState } from 'react'
import type { View } from 'react-native'
import { useSavePermission } from '#/features/home/images/save-permission'
import { usePictureWork } from '#/features/home/images/use-picture-work'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { savePicture, sharePicture, shareToInstagram } from '#/platform/share'
import { captureView } from '#/platform/view-capture'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'

const trackShare = (button: 'image' | 'instagram' | 'others') =>
  trackEvent({ eventName: EventNames.press_share_monthly_stats, data: { button } })

/**
 * Derived from the hook, so the sheet's props follow whatever it returns.
 */
export type RoutineStatisticsShare = ReturnType<typeof useRoutineStatisticsShare>

export function useRoutineStatisticsShare(singlePageRef: RefObject<View | null>) {
  const [isShareModalOpen, setIsShareModalOpen] = useState(false)
  const requestPermission = useSavePermission()
  const hide = () => setIsShareModalOpen(false)
  const run = usePictureWork(hide)
  // Returns a handler instead of starting the work, so the result can serve as an onPress.
  const start = (work: () => Promise<void>, name: string) => () =>
    run(`RoutineStatisticsScreen.${name}`, work)

  // The event and the notice wait for the saving, so a save that throws triggers neither. A
  // refused permission just closes the sheet.
  async function save() {
    if (await requestPermission()) {
      await savePicture(await captureView(singlePageRef))
      trackShare('image')
      notify({ icon: null, text: t('SAVE_HOME_TABLE_ITEM_FEED_SCREEN_TOAST_TEXT') })
    }
    hide()
  }

  // Closes the sheet before asking for permission, so it is gone whatever the answer.
  async function shareInstagram() {
    hide()
    if (!(await requestPermission())) return
    await shareToInstagram(await captureView(singlePageRef))
    trackShare('instagram')
  }

  // Does not wait for the sharing to end: the event is logged once it has started, and the sheet
  // closes only after it succeeds.
  async function shareOthers() {
    const sharing = sharePicture(await captureView(singlePageRef))
    trackShare('others')
    inBackground(sharing.then(hide), 'RoutineStatisticsScreen.handleShareOthers')
  }

  return {
    isShareModalOpen,
    hide,
    handlePressShareModalButton() {
      setIsShareModalOpen(true)
      trackEvent({ eventName: EventNames.press_share_button, data: { from: 'statistics' } })
    },
    handlePressShareModalCloseButton() {
      hide()
      trackEvent({ eventName: EventNames.press_statistics_share_modal_close })
    },
    handleSave: start(save, 'handleSave'),
    handleShareInstagram: start(shareInstagram, 'handleShareInstagram'),
    handleShareOthers: start(shareOthers, 'handleShareOthers'),
  }
}
