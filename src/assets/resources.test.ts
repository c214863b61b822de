import { expect, test, vi } from 'vitest'
import { Language } from '#/domain/language'
import { changeLanguage } from '#/localization/translation'
import { getConstantAssets } from './constants'
import { commonImages } from './images'
import { enResources, getChangeResource, jaResources, koResources } from './resources'
import { getStringAssets } from './strings'

const device = vi.hoisted(() => ({ languageCode: 'es' }))
vi.mock('./theme', () => ({ colors: {} }))
vi.mock('#/platform/device-locale', () => ({ getDeviceLocale: () => device }))

test('each language gets its bundle, the others the English pictures without videos', () => {
  const previews = Object.values(Language).map(
    language => getChangeResource(language).conditionCheckPreviewImage,
  )
  expect(new Set(previews).size).toBe(5)
  expect(getChangeResource(Language.KO)).toBe(koResources)
  expect(getChangeResource(Language.JA)).toBe(jaResources)
  expect(getChangeResource(Language.DE)).not.toHaveProperty('introFunnelVideoEN1')
  expect(getChangeResource(Language.DE).conditionCheckPreviewImage).toBe(
    enResources.conditionCheckPreviewImage,
  )
})

test('no two names share a file', () => {
  expect(new Set(Object.values(commonImages)).size).toBe(217)
})

test('shared texts and lists are worded in the language of the moment', async () => {
  const { GENDER, BADGE_PANEL } = getStringAssets()
  expect(GENDER.OTHERS).toBe('Other')
  expect(BADGE_PANEL.ROUTINE_BADGE.LEVEL6.SUCCESS_CONDITION).toEqual([
    'Green lights on 49 days streak',
    'Journals made on 49 days streak',
  ])
  const before = getConstantAssets()
  await changeLanguage(Language.KO)
  expect(getConstantAssets().WEEK_DAY_LIST[0]).toEqual({ label: '일', index: 0 })
  expect(before.WEEK_DAY_LIST[6].label).toBe('Sat')
  await changeLanguage(Language.EN)
})
