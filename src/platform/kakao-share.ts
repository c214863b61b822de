import { silentService } from './outside-services'
import { shareText } from './share'

interface Link {
  webUrl: string
  mobileWebUrl: string
}

export interface KakaoFeed {
  content: { title: string; description: string; imageUrl: string; link: Link }
  buttons: { title: string; link: Link }[]
}

/** Without Kakao's own library, the message is sent as text through the system's share sheet. */
export const kakaoShare = silentService<{ sendFeed(feed: KakaoFeed): Promise<void> }>(
  'kakaoShare',
  {
    sendFeed: ({ content }) => shareText(`${content.title}\n${content.link.mobileWebUrl}`),
  },
)
