/*
 * Presents one routine set and lets the person add routines from it. The article's button opens
 * the choice sheet, the sheet hands back the chosen routines once it has closed, and `add` from
 * `useAddRoutines` creates them while the overlay is shown. The sheet and the overlay are siblings
 * of the article, so they lie outside its scroll view.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { calibrateHighlightColor } from '#/assets/theme'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import type {
  RoutineSetPageInfo,
  RoutineSetRoutineInfo,
} from '#/features/discover/content/routine-set'
import { SampleRow } from '#/features/routine-editing/sample-row'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { gray60, routineGreen60, white } from '#/ui/colors'
import { PostIntroIcon, PostRoutineTableIcon, PostTimeIcon } from '#/ui/icons/later'
import { BusyOverlay } from '#/ui/screen/busy-overlay'
import { Paragraph2 } from '#/ui/typography'
import { Article, Band, BodyText, Section } from './article'
import { describeDays } from './new-routines'
import { BottomSheetModalWithRecommendRoutines } from './routine-choice-sheet'
import { useAddRoutines } from './use-add-routines'

/**
 * Shared by the section icons, so that they keep one size and colour.
 */
const icon = { width: 22, height: 22, fillColor: routineGreen60 }

/**
 * The titles are the React keys, which relies on their being unique within a set. A challenge
 * routine named `Run` appears as `🔥 Run` in this table, while the sections below and the created
 * routine keep the plain title. White is used if the calibration gives no colour. In a set with
 * one routine, its row is both the first and the last.
 */
const SampleTable = ({ routines }: { routines: RoutineSetRoutineInfo[] }) => (
  <View>
    {routines.map(({ title, routineVariant, highlightColor, ...routine }, index) => (
      <SampleRow
        key={title}
        title={routineVariant && isChallengeRoutine(routineVariant) ? `🔥 ${title}` : title}
        occasion={routine.occasion}
        icon={routine.icon}
        memo={routine.shortMemo}
        longMemo={routine.longMemo}
        color={calibrateHighlightColor(highlightColor) || white}
        isHighlightBorder
        isFirstRow={index === 0}
        isLastRow={index === routines.length - 1}
      />
    ))}
  </View>
)

/**
 * Renders nothing for the empty text that `describeDays` returns for a daily routine, so the
 * section has no blank line or extra gap below its heading.
 */
const Days = ({ text }: { text: string }) =>
  !!text && (
    <Paragraph2 color={gray60} fontWeight="600">
      {text}
    </Paragraph2>
  )

/** Introduces a set. The person can add some or all of its routines. */
export function RecommendRoutineInfoContent({ info }: { info: RoutineSetPageInfo }) {
  // Choosing and adding are separate states that follow each other: the sheet is told to close
  // first, and `isAdding` turns on later, when the sheet hands over its selection.
  const [isChoosing, setIsChoosing] = useState(false)
  const { isAdding, add } = useAddRoutines(info)
  return (
    <>
      <Article
        title={info.title}
        picture={info.headerSrc}
        tags={info.categories}
        isScrollTracked
        action={{
          label: t('RECOMMEND_ROUTINE_INFO_SCREEN_CREATE_BUTTON_LABEL'),
          // Opens the sheet and nothing more. No routine is created until the person submits a
          // selection there.
          onPress: () => setIsChoosing(true),
        }}
      >
        <Section
          icon={<PostIntroIcon {...icon} />}
          heading={t('RECOMMEND_ROUTINE_INFO_SCREEN_DESCRIPTION1')}
        >
          <BodyText>{info.introduce}</BodyText>
        </Section>
        {!!info.requiredTime && (
          <Section
            icon={<PostTimeIcon {...icon} />}
            heading={t('RECOMMEND_ROUTINE_INFO_SCREEN_DESCRIPTION2')}
          >
            <BodyText>{info.requiredTime}</BodyText>
          </Section>
        )}
        <Band />
        <Section
          icon={<PostRoutineTableIcon {...icon} />}
          heading={t('RECOMMEND_ROUTINE_INFO_SCREEN_DESCRIPTION3')}
        >
          <SampleTable routines={info.routinesInfo} />
        </Section>
        {info.routinesInfo.map(routine => (
          <Section key={routine.title} heading={routine.title}>
            <Days text={describeDays(routine)} />
            <BodyText>{routine.description}</BodyText>
          </Section>
        ))}
      </Article>
      <BottomSheetModalWithRecommendRoutines
        isOpen={isChoosing}
        onRequestClose={() => setIsChoosing(false)}
        defaultRoutines={info.routinesInfo}
        onPressCreateRoutineButton={chosen => inBackground(add(chosen))}
      />
      <BusyOverlay isBusy={isAdding} />
    </>
  )
}
