import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { getChangeResource, resourceRef } from '#/assets/resources'
import { Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { gray90 } from '#/ui/colors'
import { Screenshot } from '#/ui/screenshot'
import { Paragraph1 } from '#/ui/typography'
import { PreviewPage } from './preview-page'

/** The aspect ratios of the pictures' frames. */
const frames = { counting: 1.21, graph: 0.62, memo: { ko: 1.34, ja: 1.1, others: 0.97 } }

interface SectionProps {
  text: string
  picture: number
  aspectRatio: number
}

const Section = ({ text, picture, aspectRatio }: SectionProps) => (
  <View style={styles.section}>
    <Paragraph1 fontWeight="600" color={gray90} textAlign="center">
      {text}
    </Paragraph1>
    <Screenshot source={picture} style={{ width: '100%', aspectRatio }} />
  </View>
)

interface PicturedPreviewProps {
  texts: Record<'counting' | 'graph' | 'memo', string>
  onAdd(): void
}

/** Explains how a tracker counts, and how it shows the numbers and memos. */
export function PicturedPreview({ texts, onAdd }: PicturedPreviewProps) {
  const language = useAtomValue(languageAtom)
  const memoFrame =
    language === Language.KO || language === Language.JA
      ? frames.memo[language]
      : frames.memo.others
  const { bookTrackPreviewImage1, bookTrackPreviewImage3 } = resourceRef.current
  const { bookTrackPreviewImage2 } = getChangeResource(language)
  return (
    <PreviewPage onAdd={onAdd}>
      <Section
        text={texts.counting}
        picture={bookTrackPreviewImage1}
        aspectRatio={frames.counting}
      />
      <Section text={texts.graph} picture={bookTrackPreviewImage3} aspectRatio={frames.graph} />
      <Section text={texts.memo} picture={bookTrackPreviewImage2} aspectRatio={memoFrame} />
    </PreviewPage>
  )
}

const styles = StyleSheet.create({
  section: { alignItems: 'center', gap: 14, paddingHorizontal: 20, marginBottom: 48 },
})
