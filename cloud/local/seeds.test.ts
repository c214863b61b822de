/*
 * Seeds one local cloud and checks it through the eyes of three accounts' worth of data: the
 * invented community, the sample account and a freshly registered person. The steps build on each
 * other, so their order matters. The community must exist before the feeds are read, and mia must
 * have an account before sample data is requested for her address.
 */
import { signInWithEmailAndPassword } from 'firebase/auth'
import { collection, doc, getDoc, getDocs, orderBy, query, where } from 'firebase/firestore'
import { expect, test } from 'vitest'
import { formatDateId, startOfDay } from '#/domain/dates'
import { Language } from '#/domain/language'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { PeerCurationProfile } from '#/domain/people/social-profiles'
import { UserProfile } from '#/domain/people/user-profile'
import { PASSWORD } from './lived-in-day'
import { startLocalCloud } from './main'
import { SAMPLE_EMAIL, seed } from './seeds'
import { joinCloud, signUp } from './testing'

test('a new cloud has an active community, and any account can get sample data', async () => {
  const cloud = await startLocalCloud()
  await seed(cloud)
  const mia = await signUp(cloud, 'mia@example.com')
  const feed = query(
    collection(mia.database, 'peers_v2'),
    where('language', '==', 'ko'),
    orderBy('order'),
  )
  const { docs } = await getDocs(feed)
  // The order values must be 0, 1, 2 and so on without gaps or duplicates. An empty feed would
  // pass this line but fail at the next, which needs a first person.
  expect(docs.map(person => person.get('order'))).toEqual(docs.map((_, place) => place))
  expect(UserProfile.from(docs[0]!).profileImage).toMatch(/^data:image\/png/)
  const figures = await getDocs(collection(mia.database, 'peers'))
  const listed = figures.docs.map(figure => PeerCurationProfile.from(figure))
  // A section of the Social tab needs two people, and a second page needs more than twenty.
  for (const language of Object.values(Language)) {
    const steady = listed.filter(
      one => one.language === language && one.isContinuously3daysNoRedLights,
    )
    // The second argument names the language in the failure message, since the loop repeats the
    // same check for each one.
    expect(steady.length, language).toBeGreaterThan(['ko', 'en'].includes(language) ? 20 : 1)
    const neighbours = listed.filter(one => one.language === language && one.country === 'US')
    expect(neighbours.length, language).toBeGreaterThan(1)
  }

  const newcomer = await joinCloud(cloud)
  // The seed creates this account last, so a successful sign-in also shows that seeding reached
  // its final step.
  const { user } = await signInWithEmailAndPassword(newcomer.auth, SAMPLE_EMAIL, PASSWORD)
  const routines = await getDocs(collection(newcomer.database, 'users', user.uid, 'routines'))
  expect(routines.size).toBe(8)
  await newcomer.leave()

  const answer = await fetch(`http://127.0.0.1:${cloud.localCloud.services}/lived-in-day`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ email: 'mia@example.com' }),
  })
  // The same uid shows that the data went to the existing account and not to a new one.
  expect(await answer.json()).toEqual({ uid: mia.uid })
  // The document's id is today's date, so this reads the light for the current day.
  const light = await getDoc(
    doc(mia.database, 'users', mia.uid, 'traffic_lights', formatDateId(startOfDay(new Date()))),
  )
  // Three of ten items are done: two routines and a to-do.
  expect(light.get('light')).toBe(TrafficLightColor.yellow)
  await mia.leave()
  await cloud.close()
})
