/*
 * Checks what switching between Home and Statistics leaves on the screen. The setup opens both
 * tabs once, so that both are mounted, and ends on Home, where the first test also ends and the
 * second begins.
 */
import { act, fireEvent, screen } from '@testing-library/react-native/pure'
import type { ElementType } from 'react'
import { RefreshControl } from 'react-native'
import { ScreenContainer } from 'react-native-screens'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { settle, signInToLivedInDay, startApp, waitForHome } from './phone'

const open = (name: RouteName) => act(() => navigateTo(name))

beforeAll(async () => {
  await signInToLivedInDay()
  await startApp()
  await waitForHome()
  open(RouteName.Statistics)
  await settle()
  open(RouteName.Home)
  await settle()
})

test('after quick taps on two tabs, only the last one is visible', () => {
  // Nothing settles between the two taps, so the second arrives while the first change is fresh.
  // An `activityState` of 2 means active and 0 inactive.
  open(RouteName.Statistics)
  open(RouteName.Home)
  const tabs = screen.UNSAFE_getByType(ScreenContainer).findAllByType('RNSScreen' as ElementType)
  expect(tabs.map(({ props }) => props.activityState)).toEqual([2, 0])
})

test('statistics refresh on return, but only a pull shows the spinner', async () => {
  // Queries the tree at each call, because props read earlier would not show a later change.
  const spinners = () => screen.UNSAFE_getAllByType(RefreshControl)
  const areVisible = () => spinners().map(({ props }) => props.refreshing)
  open(RouteName.Statistics)
  // Looks before settling, while a refresh caused by the return could still be running.
  expect(areVisible()).not.toContain(true)
  await settle()
  fireEvent(spinners().at(-1)!, 'refresh')
  expect(areVisible()).toContain(true)
  await settle()
  expect(areVisible()).not.toContain(true)
})
