import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { useAddTracker } from './open-tracker'
import { PicturedPreview } from './pictured-preview'

/** Not translated yet, because only developers can open this screen. */
const texts = {
  counting: '🖊️ 하루에 몇 개의 단어를 공부했는지 기록해 봐요',
  graph: '📊 매달의 공부량을 누적 그래프로 볼 수 있어요',
  memo: '🚀 긴 메모로 인상 깊거나 어려웠던 단어를 기록하면 학습 효과 UP!',
}

export default function VocaTrackPreviewScreen({ route }: ScreenProps<RouteName.VocaTrackPreview>) {
  const addTracker = useAddTracker()
  return (
    <PicturedPreview
      texts={texts}
      onAdd={() => addTracker(RoutineVariant.Vocabulary, route.params)}
    />
  )
}
