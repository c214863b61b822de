/**
 * Pages that replace the five sign-in providers and the guardian's identity check, and the
 * addresses where the functions verify Kakao and LINE tokens. Any email address can sign in.
 */
import { createHash, randomUUID } from 'node:crypto'
import { type Request, Router, urlencoded } from 'express'
import type { StandInAnswers } from '#/platform/providers/logins'
import { isLocal } from './origins'
import { answerPage, type Field, formPage } from './stand-in-pages'

/**
 * A submitted form. Fields that the page did not show are undefined, while those left blank arrive
 * as empty strings.
 */
type Form = Record<string, string | undefined>

interface StandIn<Answer> {
  title: string
  fields: Field[]
  /** Default: "Continue". */
  buttons?: { label: string; value: string }[]
  /**
   * Turns the submitted fields into what the app expects from this provider. It is not called when
   * the person cancels.
   */
  answer(form: Form): Answer
}

/**
 * The functions get this id as their setting, and the proofs below report the same one, so the two
 * match. It also marks a provider as not really configured.
 */
const APP_ID = '1'
const APP_ADDRESS = 'dayvantor://stand-in'

const person: Field[] = [
  { name: 'name', label: 'Name', required: true },
  { name: 'email', label: 'Address', type: 'email', required: true },
]

/** The same email address always belongs to the same person. */
const idOf = ({ name, email }: Form): number =>
  createHash('sha256')
    .update((email || name || '').toLowerCase())
    .digest()
    .readUInt32BE()

/**
 * The account server accepts plain claims as a token. A login with a verified email address takes
 * over an existing account with that address. Google and Apple verify theirs.
 */
const claims = (form: Form, isVerified: boolean): string =>
  JSON.stringify({
    sub: String(idOf(form)),
    name: form.name,
    email: form.email,
    email_verified: isVerified,
  })

/**
 * The token carries the person's id and address itself, so nothing has to be stored between
 * sign-in and verification. The function readToken reverses this encoding.
 */
const accessToken = (form: Form): string =>
  Buffer.from(JSON.stringify({ id: idOf(form), email: form.email })).toString('base64url')

/**
 * The mapped type demands one entry for each key of StandInAnswers. The key also becomes the last
 * part of the page's path.
 */
const standIns: { [Name in keyof StandInAnswers]: StandIn<StandInAnswers[Name]> } = {
  google: {
    title: 'Google',
    fields: person,
    answer: form => ({ idToken: claims(form, true), email: form.email ?? '' }),
  },
  apple: {
    title: 'Apple',
    fields: person,
    answer: form => ({
      identityToken: claims(form, true),
      nonce: randomUUID(),
      email: form.email,
    }),
  },
  facebook: { title: 'Facebook', fields: person, answer: form => ({ token: claims(form, false) }) },
  kakao: {
    title: 'Kakao',
    fields: [
      { name: 'name', label: 'Name', required: true },
      { name: 'email', label: 'Address', type: 'email' },
      { name: 'gender', label: 'Gender', choices: ['', 'FEMALE', 'MALE'] },
      { name: 'phoneNumber', label: 'Phone', example: '+82 10-1234-5678' },
      { name: 'birthyear', label: 'Year of birth', example: '1994' },
      { name: 'birthday', label: 'Birthday', example: '0507' },
    ],
    // The address is optional here. If it is blank, the id is derived from the name instead. A
    // blank gender becomes null, whereas other blank fields stay empty strings.
    answer: form => ({
      accessToken: accessToken(form),
      profile: {
        nickname: form.name ?? '',
        email: form.email,
        gender: form.gender || null,
        phoneNumber: form.phoneNumber,
        birthyear: form.birthyear,
        birthday: form.birthday,
      },
    }),
  },
  line: {
    title: 'LINE',
    fields: person,
    // The user id has the same form as in the LINE profile proof below, so both name the same
    // person.
    answer: form => ({
      accessToken: accessToken(form),
      profile: { userID: `U${idOf(form)}`, displayName: form.name ?? '' },
    }),
  },
  certification: {
    title: 'the guardian’s identity check',
    fields: [],
    buttons: [
      { label: 'Pass', value: 'true' },
      { label: 'Fail', value: 'false' },
    ],
    // The result is the value of the pressed button, so it is the text "true" or "false" and not a
    // boolean.
    answer: form => ({ success: form.choice }),
  },
}

/**
 * Accepts a token from the authorization header or, without that header, from the query. A missing
 * or malformed token fails to parse and gives null, which the route answers with 401.
 */
function readToken(request: Request): { id: number; email?: string } | null {
  const token = request.headers.authorization?.replace('Bearer ', '') ?? request.query.access_token
  try {
    return JSON.parse(Buffer.from(String(token), 'base64url').toString())
  } catch {
    return null
  }
}

const proofs: Record<string, (holder: { id: number; email?: string }) => object> = {
  '/kakao/v1/user/access_token_info': ({ id }) => ({ id, app_id: Number(APP_ID) }),
  '/kakao/v2/user/me': ({ id, email }) => ({
    id,
    kakao_account: { email, is_email_valid: true, is_email_verified: true },
  }),
  '/line/oauth2/v2.1/verify': () => ({ client_id: APP_ID }),
  '/line/v2/profile': ({ id }) => ({ userId: `U${id}` }),
}

/** Directs the functions to the stand-ins for providers without real settings. */
export function standInSettings(services: string): Record<string, string> {
  const isReal = (id?: string) => Boolean(id) && id !== APP_ID
  return {
    ...(!isReal(process.env.KAKAO_APP_ID) && {
      KAKAO_APP_ID: APP_ID,
      KAKAO_API: `${services}/stand-ins/kakao`,
    }),
    ...(!isReal(process.env.LINE_CHANNEL_ID) && {
      LINE_CHANNEL_ID: APP_ID,
      LINE_API: `${services}/stand-ins/line`,
    }),
  }
}

export function createStandIns(): Router {
  const router = Router()
  // The answer function is separated from the rest, which is exactly what the form page needs.
  // Without buttons of its own, a page falls back to "Continue".
  for (const [name, { answer, ...form }] of Object.entries(standIns)) {
    router
      .route(`/stand-ins/${name}`)
      .get((_, response) => {
        response.send(formPage(form))
      })
      .post(urlencoded(), ({ query, body }, response) => {
        const returnTo = String(query.returnTo)
        // Cancelling sends the JSON text "null", so the app gets an answer in either case.
        const text = JSON.stringify(body.choice === 'cancel' ? null : answer(body))
        // A mobile app gets the answer through a redirect to its own address. A page on this
        // machine gets it as a window message, and any other destination is refused.
        if (returnTo === APP_ADDRESS)
          response.redirect(`${APP_ADDRESS}?answer=${encodeURIComponent(text)}`)
        else if (isLocal(returnTo)) response.send(answerPage(text, returnTo))
        else response.status(403).send('Only an app on this machine gets an answer.')
      })
  }
  for (const [path, prove] of Object.entries(proofs)) {
    router.get(`/stand-ins${path}`, (request, response) => {
      const holder = readToken(request)
      if (holder) response.json(prove(holder))
      else response.status(401).json({})
    })
  }
  return router
}
