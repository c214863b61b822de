import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Language } from '#/domain/language'
import { ChoiceRow } from '#/features/onboarding/steps/choice-row'
import { useNoWayBack, useProgressTitle } from '#/features/onboarding/steps/navigation'
import { Rise } from '#/features/onboarding/steps/rise'
import { StepButton } from '#/features/onboarding/steps/step-button'
import { StepPage } from '#/features/onboarding/steps/step-page'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { white } from '#/ui/colors'
import { CustomText } from '#/ui/text-presets'
import { fetchComingPictures } from './coming-pictures'
import {
  type Choice,
  CounselOnboardingQuestionList,
  PROGRESS_STEPS,
  QuestionListId,
  TOTAL_STEPS,
} from './questions'
import { useSubmitAnswer } from './use-submit-answer'

/** A tap answers the question. Only the theme has to be confirmed with a button. */
export function CounselOnboardingQuestionScreen({
  route,
}: ScreenProps<RouteName.CounselOnboardingQuestion>) {
  const id = route.params?.questionId ?? 1
  const question = CounselOnboardingQuestionList[id - 1]
  const [selected, setSelected] = useState<Choice>()
  const submit = useSubmitAnswer(id, question)
  const needsConfirming = id === QuestionListId.Theme
  const followsGreeting = useAtomValue(languageAtom) === Language.JA
  useNoWayBack(id === 1 && !followsGreeting)
  useProgressTitle(PROGRESS_STEPS[id - 1], TOTAL_STEPS)
  useEffect(() => {
    if (id === 1) fetchComingPictures()
  }, [id])

  return (
    <View style={styles.screen}>
      {!!question.emoji && (
        <Rise distance={60} slide={400} style={styles.corner}>
          <CustomText aria-hidden allowFontScaling={false} fontSize={120} lineHeight={1.3}>
            {question.emoji}
          </CustomText>
        </Rise>
      )}
      <StepPage
        isTransparent
        lead={question.emoji && t('COUNSEL_ONBOARDING_QUESTION_SCREEN_YES_OR_NO_TITLE')}
        title={t(question.title)}
        button={
          needsConfirming && (
            <StepButton
              label={t('COUNSEL_ONBOARDING_QUESTION_SCREEN_QUESTION8_BUTTON_LABLE')}
              disabled={!selected}
              onPress={() => selected && submit(selected)}
            />
          )
        }
      >
        {question.choices.map(choice => (
          <ChoiceRow
            key={choice.answer}
            emoji={choice.emoji}
            label={t(choice.answer)}
            isSelected={choice === selected}
            onPress={() => {
              if (needsConfirming || submit(choice)) setSelected(choice)
            }}
          />
        ))}
      </StepPage>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: white, overflow: 'hidden' },
  corner: { position: 'absolute', right: -6, bottom: -34 },
})
