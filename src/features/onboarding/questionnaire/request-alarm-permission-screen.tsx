import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import {
  useAsksTargetQuestions,
  useNavigateToCounselOnboarding,
  useNoWayBack,
} from '#/features/onboarding/steps/navigation'
import { Rise } from '#/features/onboarding/steps/rise'
import { MascotButton, StepFooter } from '#/features/onboarding/steps/step-button'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { TextButton } from '#/ui/buttons'
import { gray5, gray50, gray60, gray70, gray80, gray100 } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Page } from '#/ui/screen/page'
import { Body14Regular, Body16Medium, Detail13Regular, Heading26Bold } from '#/ui/text-presets'
import { QuestionListId } from './questions'
import { useAlarmPermissionRequest } from './use-alarm-permission-request'

const SampleNotification = ({ number }: { number: 1 | 2 }) => (
  <Rise distance={24} slide={300 * number} style={styles.notification}>
    <View style={styles.sender}>
      <Image source={resourceRef.current.pushIcon} style={styles.appIcon} />
      <Detail13Regular color={gray70} style={styles.appName}>
        {t('REQUEST_ALARM_PERMISSION_SCREEN_COMPONENT_LOGO_TEXT')}
      </Detail13Regular>
      <Detail13Regular color={gray60}>
        {t(`REQUEST_ALARM_PERMISSION_SCREEN_COMPONENT_TIME${number}`)}
      </Detail13Regular>
    </View>
    <Body14Regular color={gray80}>
      {t(`REQUEST_ALARM_PERMISSION_SCREEN_COMPONENT_CONTENT${number}`)}
    </Body14Regular>
  </Rise>
)

/** Shows sample reminders before the system asks for permission. */
export function RequestAlarmPermissionScreen({
  route,
}: ScreenProps<RouteName.RequestAlarmPermission>) {
  const { questionId = QuestionListId.Theme } = route.params ?? {}
  const open = useNavigateToCounselOnboarding()
  const followsPick = useAsksTargetQuestions()
  const answer = useAlarmPermissionRequest(() =>
    followsPick
      ? open(RouteName.CounselOnboardingComplete)
      : open(RouteName.CounselOnboardingQuestion, { questionId }),
  )
  useNoWayBack()
  useEffect(() => {
    trackEvent({
      eventName: EventNames.view_alarm_permission_page,
      data: { experiment: 'baseline' },
    })
  }, [])

  return (
    <Page
      isOnlyRead
      footer={
        <StepFooter>
          <MascotButton
            label={t('REQUEST_ALARM_PERMISSION_SCREEN_POSITIVE_BUTTON_LABEL')}
            onPress={() => answer('positive')}
          />
          <TextButton padding="12px 16px" onPress={() => answer('negative')} style={styles.later}>
            <Body16Medium color={gray50}>
              {t('REQUEST_ALARM_PERMISSION_SCREEN_NEGATIVE_BUTTON_LABEL')}
            </Body16Medium>
          </TextButton>
        </StepFooter>
      }
    >
      <Heading26Bold role="heading" color={gray100}>
        {t('REQUEST_ALARM_PERMISSION_SCREEN_TITLE')}
      </Heading26Bold>
      <Body16Medium color={gray60} style={styles.description}>
        {t('REQUEST_ALARM_PERMISSION_SCREEN_DESCRIPTION')}
      </Body16Medium>
      <View style={styles.samples}>
        <Image
          source={resourceRef.current.pelkoCheckIcon}
          contentFit="contain"
          style={styles.mascot}
        />
        <SampleNotification number={1} />
        <SampleNotification number={2} />
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  description: { marginTop: 12 },
  samples: { flexGrow: 1, justifyContent: 'center', gap: 12, paddingBottom: 24 },
  // Partly hidden behind the first notification.
  mascot: { width: 104, height: 90, alignSelf: 'flex-end', marginRight: 12, marginBottom: -30 },
  notification: { gap: 8, padding: 16, borderRadius: 12, backgroundColor: gray5 },
  sender: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  appIcon: { width: 20, height: 20, borderRadius: 4 },
  appName: { flex: 1 },
  later: { marginTop: 4, marginBottom: -8 },
})
