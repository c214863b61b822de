import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { core } from '#/data/core'
import { isNotFound } from '#/data/profiles'
import { Gender } from '#/domain/enums'
import type { UserProfile } from '#/domain/people/user-profile'
import { wait } from '#/domain/wait'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { reportError } from '#/platform/diagnostics'
import { settings } from '#/platform/settings'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames, UserProperty } from '#/services/analytics-names'
import { initializeAmplitudeUser } from '#/services/analytics-user'
import { toast, useModality } from '#/services/modality'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { userProfileFetched } from '#/store/slices/user'
import { getRandomInt } from '#/ui/numbers'

const LONGEST_ATTEMPT = 15_000

/** Without a network the cloud's client would wait for one for ever. */
const inTime = <Result>(attempt: Promise<Result>): Promise<Result> =>
  Promise.race([
    attempt,
    wait(LONGEST_ATTEMPT).then(() => {
      throw new Error('The cloud does not answer')
    }),
  ])

async function findProfile(userUid: string): Promise<UserProfile | null> {
  try {
    return await core.user.getById(userUid)
  } catch (error) {
    if (isNotFound(error)) return null
    throw error
  }
}

export function useIntroSignIn() {
  const dispatch = useAppDispatch()
  const { pushModal } = useModality()
  const language = useAtomValue(languageAtom)
  const country = useAtomValue(countryAtom)
  const inviter = useAppSelector(({ user }) => user.inviterInfo)
  const [isBusy, setIsBusy] = useState(false)

  async function attempt(signUp: () => Promise<UserProfile>): Promise<boolean> {
    setIsBusy(true)
    try {
      const profile = await inTime(signUp())
      dispatch(userProfileFetched(profile))
      await initializeAmplitudeUser(profile).catch(() => {})
      return true
    } catch (error) {
      reportError(error, 'IntroSignInScreen')
      const text = t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')
      pushModal(toast({ key: 'introSignInFailed', icon: 'PelkoWarnIcon', text, delay: 2_000 }))
      return false
    } finally {
      setIsBusy(false)
    }
  }

  async function signUpWithoutAccount(): Promise<UserProfile> {
    const earlierUid = core.auth.getCurrentUserUid()
    if (earlierUid) {
      // An earlier attempt got as far as the account, perhaps even the profile.
      const profile = await findProfile(earlierUid)
      if (profile) return profile
    }
    return core.user.create({
      userUid: earlierUid ?? (await core.auth.signInAnonymously()).user.uid,
      email: '',
      nickname: t('SIGN_IN_SCREEN_PEER_NICKNAME'),
      language,
      country,
      gender: Gender.Others,
      mobile: '',
      smsEnabled: false,
      emailEnabled: false,
      appPushEnabled: false,
      dynamicLinkInviterInfo: inviter,
      isAnonymous: true,
    })
  }

  async function start(): Promise<void> {
    if (!(await attempt(signUpWithoutAccount))) return
    identifyUserProperty({
      set: {
        [UserProperty.sign_up_provider]: 'anonymous',
        [UserProperty.inviter]: inviter.userUid || 'none',
      },
    })
    trackEvent({
      eventName: EventNames.press_sign_up_complete,
      data: {
        success: 'O',
        SignInProvider: 'anonymous',
        method: 'intro',
        isInvited: formatBoolean(inviter.userUid !== ''),
        invitedVia: inviter.via,
        inviterUid: inviter.userUid,
      },
    })
  }

  /** For testers, with or without the questions for newcomers. */
  async function startAsTester(skipsQuestions: boolean): Promise<void> {
    const { mailDomain, password } = settings.tester
    if (!password) return
    pushModal(
      toast({
        key: String(getRandomInt(100)),
        icon: 'PelkoDefaultIcon',
        text: skipsQuestions ? 'vek!!!' : 'Quentaloy!!!',
      }),
    )
    await attempt(async () => {
      const email = `tester_${Math.round(Date.now() / 1000)}@${mailDomain}`
      const { userUid } = await core.auth.signUp({ email, password })
      const profile = await core.user.create({
        userUid,
        email,
        nickname: 'Pelkoni',
        language,
        country,
        mobile: '00000000000',
        smsEnabled: true,
        emailEnabled: true,
        appPushEnabled: true,
      })
      if (skipsQuestions)
        await core.user.updatePartial({
          userUid,
          'interactionFlag.habitShoppingOnboardingComplete': true,
        })
      return profile
    })
  }

  return { isBusy, start, startAsTester }
}
