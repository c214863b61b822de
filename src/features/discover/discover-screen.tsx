import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { white } from '#/ui/colors'
import { TrackRoutineFeed } from './track-routine-feed'

/** The trackers stand here alone until there is more to discover. */
export default function DiscoverScreen() {
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <TrackRoutineFeed />
    </View>
  )
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: white } })
