/*
 * Runs a small navigator of its own inside a framed box, to try the screen components in a real
 * stack. The first screen loads its lines through `useLoad` and hands the result to both `Page`
 * and `Loaded`; its header button opens the second screen as a sheet over it. The sheet leaves by
 * going back, either at once on a close request or after a confirmation. The texts reach both
 * screens as an extra prop beside those of the navigator.
 */
import { NavigationContainer } from '@react-navigation/native'
import {
  createNativeStackNavigator,
  type NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { wait } from '#/domain/wait'
import { TextButton } from '#/ui/buttons'
import { gray10, gray90, white } from '#/ui/colors'
import { TextInput } from '#/ui/inputs'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { Loaded } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { SheetPage } from '#/ui/screen/sheet-page'
import { useLoad } from '#/ui/screen/use-load'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { Sample, Section } from './section'
import type { Words } from './words'

/**
 * `undefined` means that a route takes no parameters, so `navigate('Sheet')` compiles without a
 * second argument.
 */
type Routes = { Page: undefined; Sheet: undefined }
type Props = NativeStackScreenProps<Routes> & { words: Words }

const Stack = createNativeStackNavigator<Routes>()

function LoadingScreen({ navigation, words }: Props) {
  // Has three outcomes: an error when offline, an empty list about half of the time, and the lines
  // otherwise. The connection is checked after the 600 ms wait, so one lost in the meantime still
  // counts as offline.
  const lines = useLoad('lines', async () => {
    await wait(600)
    if (!navigator.onLine) throw new Error('Offline')
    return Math.random() < 0.5 ? [] : words.segments
  })
  useHeaderButtons({
    right: <HeaderButton label="SheetPage" onPress={() => navigation.navigate('Sheet')} />,
  })
  return (
    <Page pull={lines}>
      <Loaded data={lines} empty={words.question}>
        {value => value.map(line => <Paragraph2 key={line}>{line}</Paragraph2>)}
      </Loaded>
    </Page>
  )
}

function SheetScreen({ navigation, words }: Props) {
  const [text, setText] = useState('')
  // Only confirming goes back. The typed text is not read here, and it is gone once the sheet
  // unmounts, because it lives in this screen's state.
  const ask = () =>
    confirm({
      key: 'KitQuestion',
      pelkoType: ConfirmModalPelkoType.cheer,
      title: words.title,
      body: words.long,
      positiveButtonLabel: words.save,
      onConfirm: navigation.goBack,
    })
  return (
    <SheetPage aria-label={words.title} onRequestClose={navigation.goBack}>
      <View style={styles.form}>
        <TextInput autoFocus aria-label={words.title} value={text} onChangeText={setText} />
        <TextButton onPress={ask}>
          <Headline5>{words.save}</Headline5>
        </TextButton>
      </View>
    </SheetPage>
  )
}

/**
 * The screens are render callbacks so that they can receive `words`. An inline function given as
 * `component` would be a new component type on each render, and the screens would lose their
 * state. `documentTitle` is off so that this inner container leaves the browser tab's title alone.
 */
export const Screens = ({ words }: { words: Words }) => (
  <Section title="Screens">
    <Sample name="Page and Loaded: every pull brings lines or none">
      <View testID="screens" style={styles.window}>
        <NavigationContainer documentTitle={{ enabled: false }}>
          <Stack.Navigator
            screenOptions={{ headerTintColor: gray90, headerStyle: { backgroundColor: white } }}
          >
            <Stack.Screen name="Page">
              {props => <LoadingScreen {...props} words={words} />}
            </Stack.Screen>
            <Stack.Screen
              name="Sheet"
              options={{ headerShown: false, presentation: 'transparentModal' }}
            >
              {props => <SheetScreen {...props} words={words} />}
            </Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </View>
    </Sample>
  </Section>
)

/**
 * The navigator fills its parent and has no height of its own, so the fixed 420 is what makes it
 * visible within a scrolling page.
 */
const styles = StyleSheet.create({
  window: { height: 420, borderWidth: 1, borderColor: gray10 },
  form: { gap: 12, padding: 20 },
})
