/*
 * Renders the page that matches `contents.kind` in the route parameters. The switch handles each
 * kind of `RoutineSetContents`, so a new kind needs a case here.
 */
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { RecruitCreatorPromotionContent } from './creator-article'
import { DayvantorMusicPromotionContent } from './music-article'
import { RecommendRoutineInfoContent } from './routine-set-page'

export default function RecommendRoutineInfoScreen({
  route,
}: ScreenProps<RouteName.RecommendRoutineInfo>) {
  const { contents } = route.params
  switch (contents.kind) {
    case 'set':
      // The key mounts a fresh page when the title changes. Without it, the choice sheet would
      // keep the selection from the previous set.
      return <RecommendRoutineInfoContent key={contents.info.title} info={contents.info} />
    case 'creator':
      return <RecruitCreatorPromotionContent info={contents.info} />
    case 'music':
      return <DayvantorMusicPromotionContent />
  }
}
