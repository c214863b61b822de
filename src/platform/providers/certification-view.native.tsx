import IMP from 'iamport-react-native'
import { useState } from 'react'
import { settings } from '#/platform/settings'
import type { CertificationViewProps } from './logins'
import { StandInCertification } from './stand-in-certification'

/** The gateway's pages in a web view. They report a missing merchant code themselves. */
export function CertificationView(props: CertificationViewProps) {
  // The web view writes its return address into this object.
  const [data] = useState(() => ({ ...props.request }))
  const merchantCode = settings.keys.certification ?? ''
  if (!merchantCode && settings.localCloud) return <StandInCertification {...props} />
  return (
    <IMP.Certification
      userCode={merchantCode}
      data={data}
      // `success` is a text after a redirect, and a boolean after a message.
      callback={({ success }) => props.onResult({ success: String(success) })}
    />
  )
}
