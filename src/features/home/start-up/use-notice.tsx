/*
 * Finds a notice for the person's language and account age, and shows it as a modal or hands it to
 * the caller as a banner. useNotice keeps two values: the latest notice found, and the banner on
 * screen, which may lag behind it. Modals open from the first, banners are returned from the
 * second. Both kinds end in markRead, either directly or through follow, which also opens the
 * link.
 */
import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { Image } from 'react-native'
import type { Notice } from '#/domain/people/notice'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray10, LIGHT_COLORS, lightGreen40, oliveGreen100, opacityGray50 } from '#/ui/colors'
import { Banner } from '#/ui/inputs/banner'
import { ButtonModal } from '#/ui/modals'
import { findNotice, markNoticeRead, readKeptBanner } from './find-notice'
import { closeStartUpModal, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'NoticeModal'
const PICTURE_WIDTH = 288

/** Opens the notice's link, if any, and marks the notice as read. */
function follow({ link }: Notice, markRead: () => void): void {
  // Without a link the positive button only marks the notice as read, and nothing is reported.
  if (link) trackEvent({ eventName: EventNames.press_notice_detail })
  markRead()
  if (link) inBackground(openUrl(link), 'openUrl')
}

/** Takes up no space until its size is known. */
function NetworkImage({ url, alt, width }: { url: string; alt: string; width: number }) {
  // A height of 0 also makes the width 0. A picture of 1200 by 600 shown 288 wide gets a height of
  // 600 * 288 / 1200 = 144. If the size cannot be read, the height stays 0 and the picture takes
  // no room.
  const [height, setHeight] = useState(0)
  useEffect(() => {
    Image.getSize(
      url,
      (fullWidth, fullHeight) => setHeight((fullHeight * width) / fullWidth),
      () => {},
    )
  }, [url, width])
  return <Image aria-label={alt} source={{ uri: url }} style={{ width: height && width, height }} />
}

interface NoticeProps {
  notice: Notice
  markRead(): void
}

const NoticeModal = ({ notice, markRead }: NoticeProps) => (
  <ButtonModal
    overlayColor={opacityGray50}
    maxWidth={PICTURE_WIDTH + 48}
    image={
      notice.imageUrl && (
        <NetworkImage url={notice.imageUrl} alt={notice.shortTitle} width={PICTURE_WIDTH} />
      )
    }
    positiveButtonLabel={t('USE_NOTICE_POSITIVE_BUTTON_LABEL')}
    positiveButtonColor={LIGHT_COLORS.oliveGreen100}
    positiveBackgroundColor={LIGHT_COLORS.routineGreen40}
    onClickPositiveButton={() => follow(notice, markRead)}
    negativeButtonLabel={t('USE_NOTICE_NEGATIVE_BUTTON_LABEL')}
    negativeButtonColor={oliveGreen100}
    negativeBackgroundColor={gray10}
    onClickNegativeButton={markRead}
    onRequestClose={markRead}
    buttonStyles={{ height: 52 }}
  />
)

export const NoticeBanner = ({ notice, markRead }: NoticeProps) => (
  <Banner
    isOpen
    background={lightGreen40}
    onPositive={() => follow(notice, markRead)}
    onNegative={markRead}
  >
    {notice.shortTitle}
  </Banner>
)

/** Opens the notice if it is a modal, or returns it if it is a banner. */
export function useNotice(isFocused: boolean): NoticeProps | null {
  const language = useAtomValue(languageAtom)
  // A number instead of a Date, so that an equal creation time in a new profile object does not
  // start another search.
  const createdAt = useAppSelector(({ user }) => user.profile?.createdAt.getTime())
  // Read once, on the first render, so a kept banner is in place from the start and does not push
  // rows down later.
  const [notice, setNotice] = useState(() => readKeptBanner({ language, createdAt }))
  // A banner moves the rows, so it only appears or disappears while nobody can tap them.
  const hasRows = useAppSelector(({ home }) => !home.isLoadingHomeTablePanel)
  const [banner, setBanner] = useState(notice)
  // Sets state during the render, which React repeats at once; the two values are then equal, so
  // it does not loop. While Home is focused and has rows, a new notice waits here until either of
  // these ends.
  if (banner !== notice && !(isFocused && hasRows)) setBanner(notice)

  useEffect(() => {
    inBackground(findNotice({ language, createdAt }).then(setNotice))
  }, [language, createdAt])

  const markRead = () => {
    closeStartUpModal(ENTRY_KEY)
    // For banners the one on screen is marked, since notice may already hold a newer one that the
    // person has not seen.
    const read = notice?.type === 'modal' ? notice : banner
    if (read) markNoticeRead(read)
    // Clears both values directly, so the banner goes away at once instead of waiting for Home to
    // lose focus.
    setNotice(null)
    setBanner(null)
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: a notice opens once
  useEffect(() => {
    if (notice?.type === 'modal')
      openStartUpModal(
        ENTRY_KEY,
        <NoticeModal notice={notice} markRead={markRead} />,
        RouteName.Home,
      )
  }, [notice])

  // The banner state can also hold a modal notice, which must not be returned as a banner.
  return banner?.type === 'banner' ? { notice: banner, markRead } : null
}
