import { useIsFocused } from '@react-navigation/native'
import { useAtomValue } from 'jotai'
import { useEffect, useEffectEvent, useState } from 'react'
import { RecommendRoutineTabValue } from '#/domain/enums'
import { SHOULD_RENDER_RECOMMEND_TAB_DOT_241024 } from '#/features/home/start-up/discover-hints'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAppDispatch } from '#/store/hooks'
import { recommendRoutineOnboardingPopupDismissed } from '#/store/slices/onboarding'
import { recommendRoutineTabAlertHidden } from '#/store/slices/recommend-routine'
import { getFeed } from './content/feed'
import { DISCOVER_TABS } from './discover-tab-bar'
import { openEntry } from './feed/feed-card'

const ROUTINE_SET_RED_DOT_ALREADY_SHOWN_241024 = 'ROUTINE_SET_RED_DOT_ALREADY_SHOWN_241024'
const CURRENT_TAB_INDEX = 'CURRENT_TAB_INDEX'

type DiscoverProps = ScreenProps<RouteName.RecommendRoutines>

/** Opens the page of a set if the URL names one. */
function useWantedSet({ route, navigation }: DiscoverProps): void {
  const wanted = route.params?.setId
  const feed = getFeed(useAtomValue(languageAtom), useAtomValue(countryAtom))
  const open = useEffectEvent(() => {
    const entry = feed.find(({ id }) => id === wanted)
    if (entry && 'contents' in entry) openEntry(entry)
    navigation.setParams({ setId: undefined })
  })
  useEffect(() => {
    if (wanted) open()
  }, [wanted])
}

/** The selected tab. Visiting the screen also dismisses all hints that point to it. */
export function useDiscoverTabs(props: DiscoverProps) {
  const { route, navigation } = props
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const requested = route.params?.initialTabValue
  const [chosen, setChosen] = useState(requested ?? RecommendRoutineTabValue.routines)
  const [hasSetsDot, setHasSetsDot] = useState(
    () => !kvStorage.getString(ROUTINE_SET_RED_DOT_ALREADY_SHOWN_241024),
  )

  if (requested && requested !== chosen) setChosen(requested)
  // Clears the parameter, so that the same link works again.
  useEffect(() => {
    if (requested) navigation.setParams({ initialTabValue: undefined })
  }, [navigation, requested])

  useWantedSet(props)

  useEffect(() => {
    if (!isFocused) return
    dispatch(recommendRoutineOnboardingPopupDismissed())
    dispatch(recommendRoutineTabAlertHidden())
    kvStorage.set(SHOULD_RENDER_RECOMMEND_TAB_DOT_241024, 'true')
    kvStorage.set(ROUTINE_SET_RED_DOT_ALREADY_SHOWN_241024, 'true')
  }, [dispatch, isFocused])

  useEffect(() => navigation.addListener('blur', () => setHasSetsDot(false)), [navigation])

  useEffect(() => {
    const tab = DISCOVER_TABS.find(({ key }) => key === chosen)?.trackedAs
    if (isFocused && tab) trackEvent({ eventName: EventNames.view_discover_tab, data: { tab } })
  }, [isFocused, chosen])

  const onChoose = (index: number) => {
    const { key, title } = DISCOVER_TABS[index]
    if (key === chosen) return
    setChosen(key)
    setHasSetsDot(false)
    kvStorage.set(CURRENT_TAB_INDEX, index)
    trackEvent({ eventName: EventNames.press_recommend_routine_page, data: { page: t(title) } })
  }

  return { chosen, hasSetsDot, onChoose }
}
