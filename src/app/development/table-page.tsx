/*
 * Shows the home table on its own, fed by a sample store in place of the app's. The outer
 * component prepares the app's basics first and mounts the table only afterwards. The inner one
 * opens the sample day once and offers a bar of buttons that push the store into other states,
 * such as loading, empty or resting. The panel, the memo form and the dialogs share that store
 * through the `Provider`.
 */
import { getDefaultStore } from 'jotai'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { prepare } from '#/app/launch/prepare'
import { ModalityProvider } from '#/app/modality-provider'
import { addDays } from '#/domain/dates'
import { RoutineRecordMemoForm } from '#/features/home/memo/routine-record-memo-form'
import { openRowMenu } from '#/features/home/menus/open-row-menu'
import { HomeTablePanel } from '#/features/home/table/panel'
import { languageAtom } from '#/localization/atoms'
import { currentRouteNameAtom } from '#/services/current-route'
import { RouteName } from '#/services/routes'
import { loadingHomeTablePanelFinished, loadingHomeTablePanelStarted } from '#/store/slices/home'
import { TextButton } from '#/ui/buttons'
import { white } from '#/ui/colors'
import { Headline7 } from '#/ui/typography'
import { openLivedInDay } from './lived-in-day'

/**
 * Without `rows` in the address, or where there is no `location` at all, `get` returns null and
 * the count becomes 0; `?rows=200` gives 200.
 */
const count = Number(new URLSearchParams(globalThis.location?.search).get('rows'))

function TablePage() {
  // The initializer form keeps one store for the life of the page. Called directly,
  // `openLivedInDay` would run again on each render, for example after `setAsked`. The language is
  // read only at this moment, so a later change does not rebuild the sample data.
  const [{ store, showDay, setProfile, today }] = useState(() =>
    openLivedInDay(getDefaultStore().get(languageAtom), count),
  )
  const [asked, setAsked] = useState('')
  // The keys double as button labels. `yesterday` and `tomorrow` count from the fixed `today`, not
  // from the day on show, so pressing `tomorrow` twice still shows tomorrow. `loading` dispatches
  // only the start, and no finish follows by itself.
  const actions = {
    today: () => showDay(today),
    yesterday: () => showDay(addDays(today, -1)),
    tomorrow: () => showDay(addDays(today, 1)),
    loading: () => store.dispatch(loadingHomeTablePanelStarted()),
    empty: () => store.dispatch(loadingHomeTablePanelFinished([])),
    newcomer: () => setProfile({ interactionFlag: {} }),
    rest: () => setProfile({ restStartDate: today, restFinishDate: addDays(today, 10) }),
  }
  return (
    <Provider store={store}>
      <View style={styles.bar}>
        {Object.entries(actions).map(([name, act]) => (
          <TextButton key={name} padding="8px" onPress={act}>
            <Headline7>{name}</Headline7>
          </TextButton>
        ))}
        <Headline7 numberOfLines={1}>{asked}</Headline7>
      </View>
      <HomeTablePanel
        refreshing={false}
        onRefresh={() => setAsked('refresh')}
        onFinishUserRest={() => setProfile()}
        openRowMenu={openRowMenu}
      />
      <RoutineRecordMemoForm />
      <ModalityProvider />
    </Provider>
  )
}

/** The home table with sample data: `?page=table` or `?page=table&rows=200` while developing. */
export default function PreparedTablePage() {
  const [isPrepared, setIsPrepared] = useState(false)
  useEffect(() => {
    // Some dialogs wait until the Home screen is shown.
    getDefaultStore().set(currentRouteNameAtom, RouteName.Home)
    // Until this resolves, only the blank page is rendered. `TablePage` reads the language on its
    // first render, so it must not mount earlier.
    prepare().then(() => setIsPrepared(true))
  }, [])
  return (
    <GestureHandlerRootView style={styles.page}>
      <SafeAreaProvider>{isPrepared && <TablePage />}</SafeAreaProvider>
    </GestureHandlerRootView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  bar: { flexDirection: 'row', alignItems: 'center' },
})
