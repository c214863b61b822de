import IMP from 'iamport-react-native'
import { useState } from 'react'
import { settings } from '#/platform/settings'
import type { CertificationViewProps } from './logins'
import { StandInCertification } from './stand-in-certification'

/** The gateway's pages in a web view. Without a merchant code it says so itself. */
export function CertificationView(props: CertificationViewProps) {
  // The view writes its own return address into what it is given.
  const [data] = useState(() => ({ ...props.request }))
  const merchantCode = settings.keys.certification ?? ''
  if (!merchantCode && settings.localCloud) return <StandInCertification {...props} />
  return (
    <IMP.Certification
      userCode={merchantCode}
      data={data}
      // A text when the flow ends in a redirect, a flag when it ends in a message.
      callback={({ success }) => props.onResult({ success: String(success) })}
    />
  )
}
