import { useAtomValue } from 'jotai'
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native'
import { findTwin } from '#/assets/find-twin'
import { languageAtom } from '#/localization/atoms'
import { Image } from '#/ui/image'

/** A picture of the app itself, in the person's language and theme. */
export function Screenshot({ source, style }: { source: number; style: StyleProp<ImageStyle> }) {
  const twin = findTwin(source, useAtomValue(languageAtom))
  return <Image source={twin} contentFit="contain" style={[styles.picture, style]} />
}

const styles = StyleSheet.create({ picture: { borderRadius: 12 } })
