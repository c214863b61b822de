/*
 * Draws three steps side by side, each a picture over a caption, with an arrow before the second
 * and third. The step number selects both the image and the translated text, and `as const` keeps
 * it a literal type so that those keys can be checked.
 */
import { Fragment } from 'react'
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { gray5, gray50, gray80 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Paragraph2, Paragraph4 } from '#/ui/typography'

/** An example of a routine: three habits in a row. */
export const RoutineExample = () => (
  <View style={styles.panel}>
    {([1, 2, 3] as const).map(step => (
      <Fragment key={step}>
        {step > 1 && (
          <Paragraph2 aria-hidden color={gray50} style={styles.arrow}>
            →
          </Paragraph2>
        )}
        <View style={styles.step}>
          <Image
            source={commonImages[`routineGuideImage${step}`]}
            contentFit="contain"
            style={styles.picture}
          />
          <Paragraph4 color={gray80} textAlign="center">
            {t(`ROUTINE_GROUP_GUIDE_TOP_IMAGE_${step}`)}
          </Paragraph4>
        </View>
      </Fragment>
    ))}
  </View>
)

/**
 * Equal `flex` gives the steps the same width, however long their captions are. The arrow's top
 * margin moves it down beside the pictures.
 */
const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    paddingVertical: 16,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: gray5,
  },
  step: { flex: 1, alignItems: 'center', gap: 6 },
  picture: { width: 42, height: 66 },
  arrow: { marginTop: 22 },
})
