/*
 * Shows the article that recruits creators, as six numbered sections in the shared `Article`
 * layout. The number of a section selects its heading and its text from the translations. Sections
 * 1 to 5 form the body, and section 6 goes into the closing area.
 */
import { StyleSheet } from 'react-native'
import { commonImages } from '#/assets/images'
import { addresses } from '#/features/discover/content/addresses'
import type { CreatorArticleInfo } from '#/features/discover/content/routine-set'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { openUrl } from '#/platform/links'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import { Article, BodyText, Section } from './article'

const GIFT_SECTION = 4

/**
 * The union of literal numbers lets TypeScript work out the exact translation keys: 4 gives
 * `ROUTINE_SET_RECRUIT_CREATOR_LABEL_4`. Another section needs both texts and a wider union.
 */
const CreatorSection = ({ number }: { number: 1 | 2 | 3 | 4 | 5 | 6 }) => (
  <Section heading={t(`ROUTINE_SET_RECRUIT_CREATOR_LABEL_${number}`)}>
    {number === GIFT_SECTION && (
      <Image source={commonImages.recruitGiftCardImage} style={styles.gift} />
    )}
    <BodyText>
      <RichText text={t(`ROUTINE_SET_RECRUIT_CREATOR_CONTENT_${number}`)} />
    </BodyText>
  </Section>
)

export function RecruitCreatorPromotionContent({ info }: { info: CreatorArticleInfo }) {
  // Without an address there is no action, so `Article` leaves out the whole button bar.
  const form = addresses.creatorForm
  return (
    <Article
      title={t('ROUTINE_SET_RECRUIT_CREATOR_TITLE')}
      picture={info.headerSrc}
      closing={<CreatorSection number={6} />}
      action={form ? { label: 'Apply Now', onPress: () => inBackground(openUrl(form)) } : undefined}
    >
      {([1, 2, 3, 4, 5] as const).map(number => (
        <CreatorSection key={number} number={number} />
      ))}
    </Article>
  )
}

const styles = StyleSheet.create({ gift: { height: 140, borderRadius: 12 } })
