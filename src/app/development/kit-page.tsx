/*
 * Puts all sample sections on one scrolling page, below a bar that switches the language and the
 * theme. The page supplies what the samples need around them: the store, the safe area, the
 * modality provider and the confetti cannon. The chosen language gives the words that are passed
 * down to most sections. Overlays travel the other way: a section hands an element up, and the
 * page renders it over the list.
 */
import { useAtom } from 'jotai'
import { type ReactNode, useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { ModalityProvider } from '#/app/modality-provider'
import { Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { changeLanguage } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { store } from '#/store/store'
import { TextButton } from '#/ui/buttons'
import { ConfettiCannon, confettiRef } from '#/ui/celebration'
import { gray10, THEME_KEY, white } from '#/ui/colors'
import { useAccessibilityInfo } from '#/ui/reduced-motion'
import { Headline5 } from '#/ui/typography'
import { Buttons, Inputs, Layout } from './controls'
import { Colors, Icons, Texts } from './foundations'
import { Lists } from './lists'
import { Overlays } from './overlays'
import { Animations, Pictures } from './pictures'
import { Month, People, Table, Week } from './pieces'
import { Screens } from './screens'
import { Sheets } from './sheets'
import { getWords } from './words'

/**
 * The theme is stored before the reload, because nothing on the running page is changed here. The
 * reload also resets the samples and closes an open overlay.
 */
const setTheme = (theme: string) => {
  kvStorage.set(THEME_KEY, theme)
  location.reload()
}

/** Shows all UI components. Open `?page=kit` in a development build. */
export default function KitPage() {
  useAccessibilityInfo()
  const [language, setLanguage] = useAtom(languageAtom)
  // The element that a sample has asked to show, or null for none. It is rendered outside the
  // ScrollView, so it neither scrolls with the samples nor disappears when they are remounted.
  const [overlay, setOverlay] = useState<ReactNode>(null)
  const words = getWords(language)
  // Texts are translated while rendering, so the page re-renders once a language has loaded.
  const [spoken, setSpoken] = useState<Language>()
  // `spoken` follows `language` only after the texts have loaded, and it is the key of the
  // ScrollView. Going from KO to EN first renders the new words under the old key. Once loading
  // ends the key changes and React remounts all sections, which also resets their state and the
  // scroll position.
  useEffect(() => {
    changeLanguage(language).then(() => setSpoken(language))
  }, [language])

  // Later siblings are drawn over earlier ones, so the overlay, the modality provider and the
  // confetti come after the ScrollView.
  return (
    <Provider store={store}>
      <SafeAreaProvider style={styles.page}>
        <View style={styles.bar}>
          {[Language.KO, Language.EN, Language.JA, Language.DE].map(next => (
            <TextButton key={next} padding="8px" onPress={() => setLanguage(next)}>
              <Headline5>{next}</Headline5>
            </TextButton>
          ))}
          {['light', 'dark'].map(theme => (
            <TextButton key={theme} padding="8px" onPress={() => setTheme(theme)}>
              <Headline5>{theme}</Headline5>
            </TextButton>
          ))}
        </View>
        <ScrollView key={spoken}>
          <Week words={words} language={language} />
          <Table words={words} language={language} />
          <Overlays words={words} show={setOverlay} />
          <Screens words={words} />
          <Sheets words={words} />
          <Lists words={words} />
          <People words={words} language={language} />
          <Month words={words} language={language} />
          <Buttons words={words} />
          <Inputs words={words} />
          <Layout words={words} />
          <Icons />
          <Pictures />
          <Animations />
          <Texts />
          <Colors />
        </ScrollView>
        {overlay}
        <ModalityProvider />
        <ConfettiCannon slot={confettiRef} fallDuration={2_000} />
      </SafeAreaProvider>
    </Provider>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  bar: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: gray10 },
})
