import { useAtomValue } from 'jotai'
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native'
import { findLocalized } from '#/assets/find-localized'
import { languageAtom } from '#/localization/atoms'
import { Image } from '#/ui/image'

/** A screenshot of the app in the user's language and theme. */
export function Screenshot({ source, style }: { source: number; style: StyleProp<ImageStyle> }) {
  const picture = findLocalized(source, useAtomValue(languageAtom))
  return <Image source={picture} contentFit="contain" style={[styles.picture, style]} />
}

const styles = StyleSheet.create({ picture: { borderRadius: 12 } })
