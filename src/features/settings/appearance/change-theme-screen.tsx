/*
 * Lets the person choose between the system, light and dark themes, and applies the choice by
 * restarting the app. The selection is local until the person confirms it; then it is stored and
 * handed to setSystemTheme before the restart. One table supplies the labels and the colours of
 * the swatches.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { THEME_KEY } from '#/assets/palettes'
import { themePreference } from '#/assets/theme'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { setSystemTheme } from '#/platform/system-theme'
import { restartAtHome } from '#/platform/updates'
import { gray20, LIGHT_COLORS, ownColors } from '#/ui/colors'
import { confirm } from '#/ui/modals'
import { Title15Bold } from '#/ui/text-presets'
import { ChoicePage } from './choice-page'

const { white, black } = LIGHT_COLORS

const themes = {
  system: { label: 'CHANGE_THEME_SCREEN_SYSTEM_LABEL', left: white, right: black },
  light: { label: 'CHANGE_THEME_SCREEN_LIGHT_LABEL', left: white, right: white },
  dark: { label: 'CHANGE_THEME_SCREEN_DARK_LABEL', left: black, right: black },
} as const

type Theme = keyof typeof themes

/**
 * The circle is filled with the right colour, and a view of half its width covers the left side
 * with the other. The system theme therefore looks half white and half black, while light and dark
 * each show a single colour.
 */
function renderTheme(theme: Theme) {
  const { label, left, right } = themes[theme]
  return (
    <View style={styles.theme}>
      <View style={[styles.swatch, { backgroundColor: right }]}>
        <View style={[styles.half, { backgroundColor: left }]} />
      </View>
      <Title15Bold>{t(label)}</Title15Bold>
    </View>
  )
}

export default function ChangeThemeScreen() {
  // The cast is not checked at run time. A preference that is not a key of themes would leave
  // every row unselected.
  const [selected, setSelected] = useState(themePreference as Theme)
  const ask = () =>
    confirm({
      key: 'changeThemeCheckModal',
      title: t('CHANGE_THEME_SCREEN_MODAL_TITLE'),
      body: t('CHANGE_THEME_SCREEN_MODAL_DESCRIPTION'),
      positiveButtonLabel: t('CHANGE_THEME_SCREEN_MODAL_POSITIVE_LABEL'),
      onConfirm() {
        // The choice has to be in storage before the restart, which discards the state of this
        // screen.
        kvStorage.set(THEME_KEY, selected)
        // Runs before the restart, when the app reads the system's theme again.
        setSystemTheme(selected)
        inBackground(restartAtHome(), 'restartAtHome')
      },
    })
  return (
    <ChoicePage
      values={Object.keys(themes) as Theme[]}
      selected={selected}
      onSelect={setSelected}
      renderValue={renderTheme}
      submitLabel={t('CHANGE_THEME_SCREEN_BUTTON_LABEL')}
      onSubmit={ask}
    />
  )
}

const styles = StyleSheet.create({
  theme: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  swatch: {
    ...ownColors,
    width: 30,
    height: 30,
    borderWidth: 1,
    borderRadius: 15,
    borderColor: gray20,
    overflow: 'hidden',
  },
  half: { width: '50%', height: '100%' },
})
