/*
 * Puts together the cards of the discover feed for a language and country, and filters them by
 * category chip. The routine sets are in every feed; Korean adds extras after them, and English in
 * two countries puts a creator promotion in front. Cards that depend on an outside address are
 * left out while it is not set.
 */
import { commonImages } from '#/assets/images'
import { colors } from '#/assets/theme'
import { RoutineSetCategory } from '#/domain/enums'
import { Language } from '#/domain/language'
import { t } from '#/localization/translation'
import { addresses } from './addresses'
import { getCatalogue } from './catalogue'
import type { RoutineSet } from './routine-set'

/**
 * The no-break space keeps the emoji on the same line as the first word.
 */
export const GHOST_TEST_TITLE = '👻\u00a0새해 목표를 방해하는 유령 테스트'

/**
 * Matches only what comes before '#', since parameters after it would belong to the fragment.
 * 'page?q=1#top' becomes 'page?q=1&utm_source=inapp&utm_campaign=routinesets#top'.
 */
const withCampaign = (address: string) =>
  address.replace(
    /^[^#]*/,
    page => `${page}${page.includes('?') ? '&' : '?'}utm_source=inapp&utm_campaign=routinesets`,
  )

/**
 * Returns a list of one card or none, so that the caller can spread it without checking the
 * address.
 */
function webCard(
  url: string | undefined,
  card: Pick<RoutineSet, 'id' | 'title' | 'badge' | 'thumbnailSrc'>,
): RoutineSet[] {
  const label = t('ROUTINE_FEED_VIRAL_CONTENT_CATEGORIES_LABEL')
  return url
    ? [{ ...card, url, categories: [{ label, backgroundColor: colors.pastelColor4 }] }]
    : []
}

function getKoreanExtras(): RoutineSet[] {
  const { lifestyleTest, selfCareTest, ghostTest, songVideo, songAtVarneo, songAtOstrel } =
    addresses
  // One of the three song addresses is enough to show the music card.
  const canBeHeard = songVideo || songAtVarneo || songAtOstrel
  return [
    ...webCard(lifestyleTest && withCampaign(lifestyleTest), {
      id: 'viral_content_life_style_test',
      title: '✅ 나의 습관 유형은 뭘까?\n 지금 확인해보세요!',
      thumbnailSrc: commonImages.viralContentLifeStyleImage,
    }),
    ...webCard(selfCareTest, {
      id: 'viral_contents_selfcare_test_image',
      title: t('ROUTINE_FEED_VIRAL_CONTENT_TITLE'),
      badge: 'best',
      thumbnailSrc: commonImages.viralContentsSelfcareTestImage,
    }),
    ...(canBeHeard ? [getCatalogue().DAYVANTOR_MUSIC_PROMOTION] : []),
    ...webCard(ghostTest, {
      id: 'viral_content_ghost_test',
      title: GHOST_TEST_TITLE,
      thumbnailSrc: commonImages.ghostViralThumbnail,
    }),
  ]
}

/**
 * The sets come from the shared catalogue, and the last case returns its own array, not a copy.
 * Callers must not sort or change the result in place.
 */
export function getFeed(language: Language, country: string): RoutineSet[] {
  const { RECOMMEND_ROUTINE_SETS, US_CREATOR_PROMOTION } = getCatalogue()
  if (language === Language.KO) return [...RECOMMEND_ROUTINE_SETS, ...getKoreanExtras()]
  if (language === Language.EN && ['US', 'GB'].includes(country) && addresses.creatorForm)
    return [US_CREATOR_PROMOTION, ...RECOMMEND_ROUTINE_SETS]
  return RECOMMEND_ROUTINE_SETS
}

/**
 * Web cards have a category label but no key, and the promotions have no categories, so both
 * appear only under All. For All, the same array is returned.
 */
export const filterFeed = (feed: RoutineSet[], category: RoutineSetCategory): RoutineSet[] =>
  category === RoutineSetCategory.All
    ? feed
    : feed.filter(({ categories }) => categories?.some(({ key }) => key === category))
