/** Analytics for visits to another person's home. */
import { useEffect, useEffectEvent, useRef } from 'react'
import { dayNumber } from '#/domain/dates'
import { hasAnswer } from '#/domain/diary/daily-retrospect'
import { HomeTabValue } from '#/domain/enums'
import { getBadgesArray } from '#/domain/lights/badge-levels'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import type { PeerWeek } from '#/domain/people/peer-week'
import type { UserProfile } from '#/domain/people/user-profile'
import { isFollowing } from '#/features/social/following'
import { trackEvent } from '#/services/analytics'
import { formatBoolean, formatDateToWhen, numberToDayString } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { useAppStore } from '#/store/hooks'

const has = (text?: string | null) => formatBoolean(Boolean(text))

const describePeer = (peer: UserProfile) => ({
  Dizidaza: peer.nickname,
  ProfilePicture: has(peer.profileImage),
  Badge: getBadgesArray(peer),
})

/** The week is missing if the account is private. */
export const describeFollow = (peer: UserProfile, week?: PeerWeek) => ({
  ...describePeer(peer),
  ActiveRoutineCount: week?.activeRoutineCount ?? 0,
  WeeklyDiaryCount: week?.dailyRetrospects.length ?? 0,
  Introduction: has(peer.introduction),
  Instagram: has(peer.urls.instagram),
  ExternalLink: has(peer.urls.externalUrl),
})

export const trackTabChange = (tab: HomeTabValue): void =>
  trackEvent({
    eventName: EventNames.swipe_routine_and_retrospect,
    data: {
      FromTo: tab === HomeTabValue.routine ? '회고 -> 루틴' : '루틴 -> 회고',
      isMe: formatBoolean(false),
    },
  })

interface Visit {
  peer: UserProfile
  week?: PeerWeek
  selectedDate: Date
  tab: HomeTabValue
  fromWhere?: string
}

/** Sends one event per visit of a tab, as soon as the week has loaded. */
export function useViewEvent({ peer, week, selectedDate, tab, fromWhere }: Visit): void {
  const store = useAppStore()
  const isSent = useRef(false)

  const send = useEffectEvent((week: PeerWeek) => {
    const isOfDay = ({ date }: { date: Date }) => dayNumber(date) === dayNumber(selectedDate)
    const visit = {
      ...describePeer(peer),
      Where: fromWhere,
      Following: formatBoolean(isFollowing(store.getState(), peer.userUid)),
      Day: numberToDayString(selectedDate.getDay()),
      When: formatDateToWhen(selectedDate),
    }
    if (tab === HomeTabValue.todo) {
      const Diary = formatBoolean(week.dailyRetrospects.filter(isOfDay).some(hasAnswer))
      trackEvent({ eventName: EventNames.view_other_peer_retrospect, data: { ...visit, Diary } })
      return
    }
    trackEvent({
      eventName: EventNames.view_other_peer_routine,
      data: {
        ...visit,
        ActiveRoutineCount: week.activeRoutineCount,
        'Signal Light': week.storedLights.find(isOfDay)?.light ?? TrafficLightColor.empty,
        isSnsLink: has(peer.urls.instagram || peer.urls.externalUrl),
      },
    })
  })

  const visitedTab = useRef(tab)
  useEffect(() => {
    if (visitedTab.current !== tab) isSent.current = false
    visitedTab.current = tab
    if (!week || !fromWhere || isSent.current) return
    isSent.current = true
    send(week)
  }, [tab, week, fromWhere])
}
