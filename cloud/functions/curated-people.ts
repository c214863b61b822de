/** Builds the lists of people to discover: a feed per language, and figures to filter by. */
import { onSchedule } from 'firebase-functions/v2/scheduler'
import { addDays, dangerouslyStartOfDayUTC } from '#/domain/dates'
import { Language } from '#/domain/language'
import { Badge, getBadgeInfo, ROUTINE_BADGES } from '#/domain/lights/badge-levels'
import { paintLightWeek } from '#/domain/lights/light-week'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  TrafficLight,
  TrafficLightColor,
} from '#/domain/lights/traffic-light'
import { dayAt } from '#/domain/people/person-day'
import { PeerCurationProfile } from '#/domain/people/social-profiles'
import { blankPrivates, UserProfile } from '#/domain/people/user-profile'
import { asText, asTexts } from '#/domain/typed-fields'
import { mapAtOnce } from './at-once'
import { list, userAt, writeMany } from './records'
import { database } from './setup'

const PEOPLE_PER_LANGUAGE = 200
const SHOWN_DAYS = 7
const DAYS_WITHOUT_RED = 3
const PEOPLE_AT_ONCE = 10
const MOST_VERSIONS = 100
/** More than the three that a card shows. */
const MOST_CATEGORIES = 10
const LONGEST_CATEGORY = 30

/**
 * The feed and the figures use the user's id as document id, so writing a person again replaces
 * the entry instead of adding a second one.
 */
const feed = database.collection('peers_v2')
const figures = database.collection('peers')

const isListed = ({ isPrivate, isAnonymous }: UserProfile) => !isPrivate && !isAnonymous

/**
 * One batch removes both entries or neither. Deleting an entry that does not exist is no error, so
 * this also works for people who were never listed.
 */
export async function dropFromLists(uid: string): Promise<void> {
  await database.batch().delete(feed.doc(uid)).delete(figures.doc(uid)).commit()
}

async function describePerson(profile: UserProfile): Promise<PeerCurationProfile> {
  const { userUid } = profile
  const today = dayAt(profile, new Date())
  // The lower bound is exclusive and the upper one inclusive, which gives seven days with today:
  // on the 10th, the 4th to the 10th.
  const lights = userAt(userUid)
    .collection('traffic_lights')
    .where('date', '>', dangerouslyStartOfDayUTC(addDays(today, -SHOWN_DAYS)))
    .where('date', '<=', dangerouslyStartOfDayUTC(today))
    .orderBy('date')
  // Oldest versions come first, so beyond the limit it is the newest ones that are left out.
  const versions = database
    .collectionGroup('routine_record_templates')
    .where('userUid', '==', userUid)
    .orderBy('validAfter')
    .limit(MOST_VERSIONS)
    .select('category')
  const followers = database.collection('user_followers').where('followingUserUid', '==', userUid)
  const [trafficLights, categories, birthdate, counted] = await Promise.all([
    list(TrafficLight, lights),
    versions.get(),
    userAt(userUid).collection('privates').doc('birthdate').get(),
    followers.count().get(),
  ])
  // Text without a leading number parses to NaN and becomes 0, which also makes `birthEra` 0. A
  // birth year of 1987 gives 1987 - 7 = 1980.
  const birthYear = Number.parseInt(asText(birthdate.get('value')), 10) || 0
  // Covers the three days before today, on the 10th the 7th to the 9th. Today is left out because
  // it can still change.
  const closed = paintLightWeek(
    {
      trafficLights,
      userUid,
      userStartedAt: profile.startedAt,
      userRestStartDate: profile.restStartDate,
      userRestFinishDate: profile.restFinishDate,
      greenLightSuccessRatio: DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
      earlierGreenLightSuccessRatio: DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
      startDate: addDays(today, -DAYS_WITHOUT_RED),
      finishDate: addDays(today, -1),
    },
    today,
  )
  // `blankPrivates` must follow `profile`, because the later spread wins and keeps private values
  // out of the lists. Categories are made distinct first, then overlong ones are dropped rather
  // than shortened, and the first ten of the rest are kept.
  return new PeerCurationProfile({
    ...profile,
    ...blankPrivates,
    trafficLights,
    routineCategories: [
      ...new Set(categories.docs.flatMap(version => asTexts(version.get('category')))),
    ]
      .filter(category => category.length <= LONGEST_CATEGORY)
      .slice(0, MOST_CATEGORIES),
    isContinuously3daysNoRedLights: closed.every(({ light }) => light !== TrafficLightColor.red),
    followersCount: counted.data().count,
    birthEra: birthYear - (birthYear % 10),
    isCrownBadge: getBadgeInfo(Badge.routine, profile) === ROUTINE_BADGES.at(-1),
  })
}

async function findSpeakers(language: Language): Promise<UserProfile[]> {
  const speakers = database
    .collection('users')
    .where('language', '==', language)
    .orderBy('accRoutineSuccessCount', 'desc')
  // The limit applies before the filter, so private and anonymous people use up places and a feed
  // can have fewer than 200 entries.
  return (await list(UserProfile, speakers.limit(PEOPLE_PER_LANGUAGE))).filter(isListed)
}

/**
 * Describes the speakers first, then replaces the language's entries, and finally checks the
 * stored profiles once more, since describing people takes time in which they can change their
 * settings.
 */
async function curate(language: Language): Promise<void> {
  const { results: people } = await mapAtOnce(
    await findSpeakers(language),
    PEOPLE_AT_ONCE,
    describePerson,
  )
  const current = new Set(people.map(({ userUid }) => userUid))
  // Finds the entries now stored under this language in both collections. Those whose id is not in
  // `current` are deleted below; the others are overwritten.
  const former = await Promise.all(
    [feed, figures].map(collection => collection.where('language', '==', language).select().get()),
  )
  await writeMany(writer => {
    for (const { id, ref } of former.flatMap(({ docs }) => docs))
      if (!current.has(id)) writer.delete(ref)
    for (const [order, person] of people.entries()) {
      const profile = new UserProfile(person)
      writer.set(feed.doc(person.userUid), { ...profile.data(), order })
      writer.set(figures.doc(person.userUid), person.data())
    }
  })
  if (people.length === 0) return
  // These writes have restored the entries of people who have become private or left since.
  const profiles = await database.getAll(...people.map(({ userUid }) => userAt(userUid)), {
    fieldMask: ['isPrivate', 'isAnonymous'],
  })
  // A deleted profile counts as gone too. `isListed` needs just the two fields in the mask, so
  // nothing else is read.
  const gone = profiles.filter(stored => !stored.exists || !isListed(UserProfile.from(stored)))
  await Promise.all(gone.map(({ id }) => dropFromLists(id)))
}

export const curatePeople = onSchedule(
  { schedule: '20 18 * * *', timeZone: 'UTC', memory: '512MiB' },
  async () => {
    // Up to three languages run at once with ten people each, so as many as thirty people are
    // described at the same time. The error is thrown only after the languages have been worked
    // through, and marks the run as failed.
    const { failures } = await mapAtOnce(Object.values(Language), 3, curate)
    if (failures) throw new Error(`${failures} feeds were not updated.`)
  },
)
