/*
 * Opens the identity provider's check with a request made once per visit, stores the outcome of a
 * result for the sign-up form to read, and goes back to the previous screen after a result, a
 * cancel or a failure alike.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { reportError } from '#/platform/diagnostics'
import { CertificationView } from '#/platform/providers/certification-view'
import type { CertificationRequest } from '#/platform/providers/logins'
import { goBack } from '#/services/navigation'
import { useAppDispatch } from '#/store/hooks'
import { isMinorUserCertificationSuccess } from '#/store/slices/app-state'
import { refuse } from '#/ui/form/refuse'

/** The guardian enters the name, number and carrier on the provider's own pages. */
const createRequest = (): CertificationRequest => ({
  carrier: '',
  company: '',
  name: '',
  phone: '',
  merchant_uid: `mid_${Date.now()}`,
  min_age: '14',
  popup: false,
})

/** The identity check of a guardian, which people under 14 need to sign up. */
export default function MinorUserCertification() {
  const dispatch = useAppDispatch()
  // The function is passed uncalled, so the timestamp in `merchant_uid` is taken on the first
  // render and stays the same on later ones.
  const [request] = useState(createRequest)
  return (
    <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
      <CertificationView
        request={request}
        onResult={({ success }) => {
          // `success` is text, and the string 'false' would be truthy, hence the comparison.
          dispatch(isMinorUserCertificationSuccess(success === 'true'))
          goBack()
        }}
        onCancel={goBack}
        onFailure={error => {
          reportError(error, 'MinorUserCertification')
          refuse('SIGN_UP_SCREEN_ERROR_MESSAGE_FROM_SERVER')
          goBack()
        }}
      />
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
})
