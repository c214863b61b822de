/*
 * Shows a survey about the signed-in person, asking for the profile details that `useSurvey` lists
 * in `asks`, along with an occupation and a reason. `useSurvey` holds the entries and offers
 * `answers` when they can be sent, and `useSurveyExits` does the sending. The occupation is picked
 * on a screen of its own and comes back as a route param. Whether the gender list is open is kept
 * here, because several parts of the page close it.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { isBirthdateFilled } from '#/domain/people/birthdate'
import { LONGEST_MOBILE } from '#/domain/people/form-rules'
import type { UserProfile } from '#/domain/people/user-profile'
import { CloseButton } from '#/features/account/close-button'
import { BirthdateTextInput } from '#/features/account/form/birthdate-text-input'
import { fieldProps } from '#/features/account/form/use-form-input'
import { TermsAndPolicy } from '#/features/account/policy-links'
import { languageAtom } from '#/localization/atoms'
import { getDateFormatByCountry } from '#/localization/languages'
import { t } from '#/localization/translation'
import { goBack, navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray50, gray70, gray100 } from '#/ui/colors'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { ArrowRightIcon } from '#/ui/icons'
import { TextInput } from '#/ui/inputs'
import { Pressable } from '#/ui/pressable'
import { Page } from '#/ui/screen/page'
import { Body15Regular, Heading20SemiBold } from '#/ui/text-presets'
import { GenderDropDown, PickerRow } from './pickers'
import { useSurvey } from './use-survey'
import { SurveyMascot, useSurveyExits } from './use-survey-exits'

interface SurveyProps {
  profile: UserProfile
  /**
   * Absent until the job screen has handed back a choice. It is a prop and not a state, so the row
   * shows whatever the route currently carries.
   */
  selectedJob?: { job: string; occupation: string }
}

/**
 * Takes a profile that is not null, because its hooks work with one from the first render on. The
 * screen component below sees to that.
 */
function Survey({ profile, selectedJob }: SurveyProps) {
  const language = useAtomValue(languageAtom)
  const survey = useSurvey(profile, selectedJob)
  const { isBusy, send } = useSurveyExits(profile, survey.isUntouched)
  const [isGenderOpen, setIsGenderOpen] = useState(false)
  const { top } = useSafeAreaInsets()
  // `answers` doubles as the sign of completeness. While it is falsy, the button has its other
  // label and is marked incomplete, and a press sends nothing.
  const { asks, answers } = survey
  const { nickname } = profile
  // Shared by the backdrop and the text inputs. A press on an input goes to that input and not to
  // the backdrop, so the inputs close the list when they get the focus.
  const closeGender = () => setIsGenderOpen(false)

  const footer = (
    <SubmitButtonWrapper
      label={t(
        answers
          ? 'REQUEST_USER_INFO_SCREEN_BUTTON_LABEL'
          : 'REQUEST_USER_INFO_SCREEN_DISABLED_BUTTON_LABEL',
      )}
      isIncomplete={!answers}
      isSaving={isBusy}
      onPress={() => answers && send(answers)}
    />
  )

  // While the gender list is open, a transparent layer over the page closes it at a press
  // elsewhere. It is rendered first, so the controls that follow lie above it and still work. It
  // is also hidden from screen readers and left out of the tab order, since it has nothing to say.
  // The occupation row uses `||` because its parts may be empty strings: job 'Employee' with
  // occupation 'Designer' shows 'Designer', and job 'Student' with occupation '' shows 'Student'.
  return (
    <Page footer={footer} style={[styles.page, { paddingTop: top + 8 }]}>
      {isGenderOpen && (
        <Pressable
          aria-hidden
          tabIndex={-1}
          onPress={closeGender}
          style={StyleSheet.absoluteFill}
        />
      )}
      <CloseButton onPress={goBack} style={styles.close} />
      <View style={styles.welcome}>
        <SurveyMascot />
        <Heading20SemiBold role="heading" aria-level={1} color={gray100} textAlign="center">
          {t('REQUEST_USER_INFO_SCREEN_DESCRIPTION1', { nickname })}
        </Heading20SemiBold>
        <Body15Regular color={gray70} textAlign="center">
          {t('REQUEST_USER_INFO_SCREEN_DESCRIPTION2', { nickname })}
        </Body15Regular>
      </View>
      <TermsAndPolicy containerStyle={styles.policies} />
      {asks.birthdate && (
        <BirthdateTextInput
          label={t('REQUEST_USER_INFO_SCREEN_BIRTH')}
          order={getDateFormatByCountry(language)}
          value={survey.birthdate}
          onChange={survey.setBirthdate}
          isErrorMessageShown={isBirthdateFilled(survey.birthdate) && !survey.isBirthdateValid}
          isSuccessMessageShown={survey.isBirthdateValid}
        />
      )}
      <View style={styles.rows}>
        {asks.gender && (
          <GenderDropDown
            gender={survey.gender}
            isOpen={isGenderOpen}
            onOpenChange={setIsGenderOpen}
            onPick={survey.setGender}
          />
        )}
        <PickerRow
          placeholder={t('REQUEST_USER_INFO_SCREEN_OCCUPATION')}
          value={selectedJob?.occupation || selectedJob?.job || ''}
          icon={<ArrowRightIcon width={16} height={16} fillColor={gray50} />}
          onPress={() => navigateTo(RouteName.SelectJob, { selectedJob })}
        />
        {asks.mobile && (
          <TextInput
            {...fieldProps(survey.mobileInput)}
            fill
            placeholder={t('REQUEST_USER_INFO_SCREEN_PHONE_NUMBER')}
            successMessage={undefined}
            maxLength={LONGEST_MOBILE}
            keyboardType="number-pad"
            autoCompleteType="tel-national"
            inputMarginTopBottom={0}
            onFocus={closeGender}
          />
        )}
        <TextInput
          fill
          multiline
          placeholder={t('REQUEST_USER_INFO_SCREEN_REASON')}
          value={survey.reason}
          onChangeText={survey.setReason}
          autoCapitalize="sentences"
          inputMarginTopBottom={0}
          onFocus={closeGender}
          style={styles.reason}
        />
      </View>
    </Page>
  )
}

/** Asks for details that help the app to suggest similar people. */
export default function RequestUserInfoScreen({ route }: ScreenProps<RouteName.RequestInfo>) {
  const profile = useAppSelector(({ user }) => user.profile)
  // Without a profile nothing is rendered, and `Survey` mounts once there is one. Its hooks can't
  // be called conditionally, which is why they live in a component of their own.
  return profile && <Survey profile={profile} selectedJob={route.params?.selectedJob} />
}

/**
 * The `pointerEvents` values belong to the backdrop of the gender list. The welcome block takes no
 * presses at all, and `box-none` lets presses in the gaps between the rows through while the rows
 * stay active. Without them, these areas would lie above the backdrop and swallow the press that
 * should close the list.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1 },
  close: { alignSelf: 'flex-end', marginRight: -10 },
  welcome: { alignItems: 'center', gap: 6, pointerEvents: 'none' },
  policies: { alignSelf: 'center', marginTop: 8, marginBottom: 24 },
  rows: { gap: 16, pointerEvents: 'box-none' },
  reason: { minHeight: 120 },
})
