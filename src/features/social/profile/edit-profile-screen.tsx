/*
 * Lets the user edit the stored profile, with a save button in the header. useProfileForm holds
 * the values and the checks; the inputs connect to it through bind, and the photo goes the same
 * way, so one hasChanges and one canSave serve the whole form. Leaving with changes asks for
 * confirmation, which a save switches off before it goes back. The job is chosen on a screen of
 * its own, and the selection is kept in the store.
 */
import { useEffect } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'
import { LONGEST_ADDRESS } from '#/domain/bounds'
import { LONGEST } from '#/domain/people/profile-form'
import type { UserProfile } from '#/domain/people/user-profile'
import { MenuRow } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { goBack, navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { selectedJobUpdated } from '#/store/slices/user'
import { gray80, routineGreen60 } from '#/ui/colors'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { errorColor, TextInput } from '#/ui/inputs/text-input'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { Page } from '#/ui/screen/page'
import { Paragraph2, Paragraph3 } from '#/ui/typography'
import { PhotoField } from './photo-field'
import { usePhotoUpload } from './use-photo-upload'
import { useProfileForm } from './use-profile-form'

/**
 * Takes a profile that is known to exist, so its hooks need no case for a missing one. The header
 * button, the inputs and the leave check share the one form made here.
 */
function ProfileForm({ profile }: { profile: UserProfile }) {
  const dispatch = useAppDispatch()
  // Handed to the job screen as a route parameter. The label of the job row comes from values.job
  // instead.
  const selectedJob = useAppSelector(({ user }) => user.selectedJob)
  const { values, bind, searchname, ...form } = useProfileForm(profile)
  // The photo has no text input, so its change handler is taken from bind directly. Removing the
  // photo writes an empty string through it.
  const setPhoto = bind('profileImage').onChangeText
  const { isUploading, upload } = usePhotoUpload(profile, setPhoto)
  const { allowLeaving } = useConfirmLeave(form.hasChanges, {
    key: 'EditProfileConfirmModal',
    title: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_TITLE'),
    body: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_BODY'),
    positiveButtonLabel: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL'),
    negativeButtonLabel: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL'),
  })
  // Clears the selected job, so that the next form starts with the stored one.
  useEffect(() => () => void dispatch(selectedJobUpdated({ job: '', occupation: '' })), [dispatch])

  // allowLeaving has to come before goBack, or the user could be asked to confirm leaving right
  // after saving.
  function save(): void {
    Keyboard.dismiss()
    form.save()
    allowLeaving()
    goBack()
    notify({ text: t('EDIT_PROFILE_SCREEN_TOAST_TEXT') })
  }

  // Saving is held back during an upload, because the form could otherwise be saved with the
  // address it held before the new photo.
  useHeaderButtons({
    right: (
      <HeaderButton
        label={t('EDIT_PROFILE_SCREEN_SAVE')}
        color={routineGreen60}
        disabled={!form.canSave || isUploading}
        onPress={save}
      />
    ),
  })

  return (
    <Page style={styles.page}>
      <PhotoField
        profile={profile}
        address={values.profileImage}
        isUploading={isUploading}
        onUpload={upload}
        onRemove={() => setPhoto('')}
      />
      <TextInput
        {...bind('nickname')}
        fill
        label={t('EDIT_PROFILE_SCREEN_NAME')}
        maxLength={LONGEST.nickname}
        returnKeyType="done"
        errorMessage={form.nameFault && t(form.nameFault)}
      />
      <TextInput
        {...bind('introduction')}
        fill
        multiline
        label={t('EDIT_PROFILE_SCREEN_INTRODUCTION')}
        placeholder={t('EDIT_PROFILE_SCREEN_INTRODUCTION_INPUT_PLACEHOLDER')}
        maxLength={LONGEST.introduction}
        style={styles.introduction}
      />
      <View>
        <TextInput
          {...bind('searchname')}
          fill
          label={t('EDIT_PROFILE_SCREEN_SEARCHNAME')}
          placeholder={t('EDIT_PROFILE_SCREEN_SEARCHNAME_PLACEHOLDER')}
          maxLength={LONGEST.searchname}
        />
        {/* Always takes up space, so that the form does not move while the id is checked. */}
        <Paragraph3
          aria-live="polite"
          color={searchname.isFine ? routineGreen60 : errorColor}
          style={styles.verdict}
        >
          {searchname.message && t(searchname.message)}
        </Paragraph3>
      </View>
      <TextInput
        {...bind('urls.instagram')}
        fill
        label={t('EDIT_PROFILE_SCREEN_INSTAGRAM_ID')}
        placeholder={t('EDIT_PROFILE_SCREEN_INSTAGRAM_ID_PLACEHOLDER')}
      />
      <TextInput
        {...bind('urls.externalUrl')}
        fill
        multiline
        autoCorrect={false}
        maxLength={LONGEST_ADDRESS}
        label={t('EDIT_PROFILE_SCREEN_EXTERNAL_URL')}
        placeholder={t('EDIT_PROFILE_SCREEN_EXTERNAL_URL_PLACEHOLDER')}
        errorMessage={
          form.isLinkFine ? undefined : t('EDIT_PROFILE_SCREEN_EXTERNAL_URL_ERROR_MESSAGE')
        }
      />
      {!!values.job && (
        <View>
          <Paragraph2 color={gray80}>{t('EDIT_PROFILE_SCREEN_JOB')}</Paragraph2>
          <MenuRow
            label={values.job}
            onPress={() =>
              navigateTo(RouteName.SelectJob, { prevRoute: RouteName.EditProfile, selectedJob })
            }
          />
        </View>
      )}
    </Page>
  )
}

/**
 * Renders no form until the store has a profile. The check sits outside ProfileForm because hooks
 * cannot be called conditionally.
 */
export default function EditProfileScreen() {
  const profile = useAppSelector(({ user }) => user.profile)
  return profile && <ProfileForm profile={profile} />
}

/**
 * The negative margin takes back most of the page gap below the verdict: 20 - 16 leaves 4 between
 * it and the next input.
 */
const styles = StyleSheet.create({
  page: { gap: 20 },
  introduction: { minHeight: 92 },
  verdict: { minHeight: 20, marginBottom: -16 },
})
