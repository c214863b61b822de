/*
 * Replaces the phone number in the profile of the current user. The input supplies the number and
 * its validity, and the change form decides from them when saving is possible and when leaving
 * needs a confirmation.
 */
import { core } from '#/data/core'
import { FormRule } from '#/domain/people/form-rules'
import { waitAtMost } from '#/domain/wait'
import { LONGEST_WRITE } from '#/features/account/entering'
import { Field } from '#/features/account/form/field'
import { fieldProps, useFormInput } from '#/features/account/form/use-form-input'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { Loading } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { useChangeForm } from './use-change-form'

export default function PhoneNumberResetScreen() {
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  const mobileInput = useFormInput({ validationRule: FormRule.MOBILE })
  const [mobile, isValid] = mobileInput
  const { isBusy, submit } = useChangeForm({
    hasInput: mobile !== '',
    isAcceptable: isValid,
    // waitAtMost resolves after LONGEST_WRITE even if the write is still running, so a slow write
    // counts as saved and continues in the background. A write that fails before then rejects and
    // is reported as a failure.
    async save() {
      if (userUid) await waitAtMost(LONGEST_WRITE, core.user.updatePartial({ userUid, mobile }))
    },
  })

  return (
    <Page>
      <Field
        {...fieldProps(mobileInput)}
        disabled={isBusy}
        label={t('PHONE_NUMBER_REST_SCREEN_INPUT_LABEL')}
        placeholder={t('PHONE_NUMBER_REST_SCREEN_INPUT_PLACEHOLDER')}
        successMessage={undefined}
        autoCompleteType="tel-national"
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      {isBusy && <Loading />}
    </Page>
  )
}
