import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { Image } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { core } from '#/data/core'
import type { Notice } from '#/domain/people/notice'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { openUrl } from '#/platform/links'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray10, LIGHT_COLORS, lightGreen40, oliveGreen100, opacityGray50 } from '#/ui/colors'
import { Banner } from '#/ui/inputs'
import { ButtonModal } from '#/ui/modals'
import { closeStartUpModal, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'NoticeModal'
const LATEST_READ_NOTICE_ID = 'latestReadNoticeId'
const PICTURE_WIDTH = 288
const DAY = 86_400_000

/** The newest notice of the operators, unless it has been read or is not meant for the person. */
async function findNotice(language: Notice['language'], createdAt: Date): Promise<Notice | null> {
  const notice = await core.notice.getLatest(device.system, language)
  if (!notice || notice.id === kvStorage.getString(LATEST_READ_NOTICE_ID)) return null
  return !notice.untilSignUpDate || createdAt < notice.untilSignUpDate ? notice : null
}

/** Follows the notice and reads it: one without a link has nothing more to say either. */
function follow({ link }: Notice, markRead: () => void): void {
  if (link) trackEvent({ eventName: EventNames.press_notice_detail })
  markRead()
  if (link) inBackground(openUrl(link), 'openUrl')
}

/** Takes no room until its size is known, or when it cannot be had. */
function NetworkImage({ url, width }: { url: string; width: number }) {
  const [height, setHeight] = useState(0)
  useEffect(() => {
    Image.getSize(
      url,
      (fullWidth, fullHeight) => setHeight((fullHeight * width) / fullWidth),
      () => {},
    )
  }, [url, width])
  return <Image source={{ uri: url }} style={{ width: height && width, height }} />
}

interface NoticeProps {
  notice: Notice
  markRead(): void
}

const NoticeModal = ({ notice, markRead }: NoticeProps) => (
  <ButtonModal
    overlayColor={opacityGray50}
    maxWidth={PICTURE_WIDTH + 48}
    image={notice.imageUrl && <NetworkImage url={notice.imageUrl} width={PICTURE_WIDTH} />}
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

/** Comes when the day is already on the screen, so it makes its room gently. */
export const NoticeBanner = ({ notice, markRead }: NoticeProps) => (
  <Animated.View style={styles.banner}>
    <Banner
      isOpen
      background={lightGreen40}
      onPositive={() => follow(notice, markRead)}
      onNegative={markRead}
    >
      {notice.shortTitle}
    </Banner>
  </Animated.View>
)

/** Opens a notice that is a modal; returns one that belongs into a banner. */
export function useNotice(): NoticeProps | null {
  const language = useAtomValue(languageAtom)
  const createdAt = useAppSelector(({ user }) => user.profile?.createdAt.getTime())
  const [notice, setNotice] = useState<Notice | null>(null)

  useEffect(() => {
    // Newcomers have enough to take in.
    if (createdAt === undefined || Date.now() - createdAt < DAY) return
    inBackground(findNotice(language, new Date(createdAt)).then(setNotice), 'findNotice')
  }, [language, createdAt])

  const markRead = () => {
    closeStartUpModal(ENTRY_KEY)
    if (notice) kvStorage.set(LATEST_READ_NOTICE_ID, notice.id)
    setNotice(null)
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

  return notice?.type === 'banner' ? { notice, markRead } : null
}

const styles = css.create({
  banner: {
    overflow: 'hidden',
    animationName: { from: { maxHeight: 0 }, to: { maxHeight: 120 } },
    animationDuration: 600,
    animationTimingFunction: 'ease-in-out',
  },
})
