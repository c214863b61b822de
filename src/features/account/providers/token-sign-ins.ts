/** The account service does not support LINE and Kakao, so our own function issues the token. */
import { core } from '#/data/core'
import {
  formatKakaoGender,
  formatKakaoPhoneNumber,
  getDayWithBirthday,
  getMonthWithBirthday,
} from '#/domain/people/kakao'
import { SignInProvider } from '#/domain/people/sign-in'
import { enterAgain, enterOrSignUp, findProfile, finishLinking } from '#/features/account/entering'
import { AccountError } from '#/platform/accounts'
import type { Logins } from '#/platform/providers/logins'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { AlreadySignedUp, type Attempt } from './attempt'

export async function signInWithLine(login: Logins['line'], { store, guestUid, from }: Attempt) {
  const method = SignInProvider.line
  const reply = await core.auth.getLineAuthToken({ ...login, userUid: guestUid })
  if (reply.isEmailOccupied) throw new AlreadySignedUp()
  const { userUid } = reply
  const { displayName: nickname, pictureURL } = login.profile
  const { linking } = await core.auth.signInWithCustomToken(reply.token)
  if (linking) {
    const changes = { userUid, nickname, profileImage: pictureURL || undefined }
    return finishLinking(changes, { method, from })
  }

  await enterOrSignUp(store, method, { userUid, nickname })
}

export async function signInWithKakao(login: Logins['kakao'], { store, guestUid, from }: Attempt) {
  const method = SignInProvider.kakao
  const reply = await core.auth.getKakaoAuthToken({ ...login, userUid: guestUid })
  if (!reply) return
  const { userUid, profile: person } = reply
  if (reply.isEmailOccupied) {
    // Nobody should give up a guest account for one that is gone.
    const isDeleted = await core.functions.checkAuthenticationDisabled(person.email ?? '')
    throw isDeleted ? new AccountError('auth/user-disabled', '') : new AlreadySignedUp()
  }
  const details = {
    email: person.email ?? '',
    nickname: person.nickname,
    profileImage: person.profileImageUrl ?? undefined,
    gender: formatKakaoGender(person.gender) ?? undefined,
    mobile: formatKakaoPhoneNumber(person.phoneNumber) ?? undefined,
  }

  // New people are signed in only after they have entered the missing details.
  if (!guestUid && !(await findProfile(userUid)))
    return navigateTo(RouteName.SignUpAddingInfo, {
      ...details,
      uid: userUid,
      year: person.birthyear,
      month: getMonthWithBirthday(person.birthday),
      day: getDayWithBirthday(person.birthday),
      provider: method,
      accessToken: login.accessToken,
    })

  const { linking } = await core.auth.signInWithCustomToken(reply.token)
  if (linking) return finishLinking({ userUid, ...details }, { method, from })
  // Reads the profile again, because only its owner receives the private fields.
  enterAgain(store, await core.user.getById(userUid), method)
}
