import { StyleSheet, View } from 'react-native'
import { white } from '#/ui/colors'
import { Loading } from './loaded'

/** Dims its parent and blocks presses while `useBusy` runs. Render it as the last child. */
export const BusyOverlay = ({ isBusy }: { isBusy: boolean }) =>
  isBusy && (
    <View style={StyleSheet.absoluteFill}>
      <View style={styles.veil} />
      <Loading />
    </View>
  )

const styles = StyleSheet.create({
  veil: { ...StyleSheet.absoluteFill, backgroundColor: white, opacity: 0.6 },
})
