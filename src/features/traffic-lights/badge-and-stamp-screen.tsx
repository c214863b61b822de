import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { type FlatList, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { BadgeAndStampPanel } from './badge-and-stamp-panel'
import type { StampGroup } from './stamps/catalogue'

const SCROLL_DELAY = 200

/** The Profile tab, as long as the badges and stamps are its only page. */
export default function BadgeAndStampScreen({ route, navigation }: ScreenProps<RouteName.Profile>) {
  const { top } = useSafeAreaInsets()
  const list = useRef<FlatList<StampGroup>>(null)
  const isFocused = useIsFocused()
  const index = route.params?.scrollToIndex

  useEffect(() => {
    if (!isFocused || index === undefined) return
    const timer = setTimeout(() => {
      navigation.setParams({ scrollToIndex: undefined })
      // A link may name any number, and the list throws at one that it lacks.
      if (list.current?.props.data?.[index]) list.current.scrollToIndex({ index })
    }, SCROLL_DELAY)
    return () => clearTimeout(timer)
  }, [navigation, isFocused, index])

  return (
    <View style={{ flex: 1, paddingTop: top }}>
      <BadgeAndStampPanel badgeAndStampFlatListRef={list} />
    </View>
  )
}
