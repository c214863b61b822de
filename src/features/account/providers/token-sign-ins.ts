/** LINE and Kakao, which the account service does not know: a function of ours issues the token. */
import { core } from '#/data/core'
import {
  formatKakaoGender,
  formatKakaoPhoneNumber,
  getDayWithBirthday,
  getMonthWithBirthday,
} from '#/domain/people/kakao'
import { SignInProvider } from '#/domain/people/sign-in'
import { enterAgain, enterOrSignUp, findProfile, finishLinking } from '#/features/account/entering'
import type { Logins } from '#/platform/providers/logins'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { AlreadySignedUp, type Attempt } from './attempt'
import { tellTakenOver } from './sign-in-message'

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
  if (reply.isEmailOccupied) throw new AlreadySignedUp()
  const { userUid } = reply
  const person = login.profile
  const details = {
    email: person.email ?? '',
    nickname: person.nickname,
    profileImage: person.profileImageUrl ?? undefined,
    gender: formatKakaoGender(person.gender) ?? undefined,
    mobile: formatKakaoPhoneNumber(person.phoneNumber) ?? undefined,
  }

  // A newcomer is signed in only once the rest has been filled in.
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
  // Read again: only its owner gets a profile's address, number and birth date.
  enterAgain(store, await core.user.getById(userUid), method)
  if (reply.isTakenOver) tellTakenOver()
}
