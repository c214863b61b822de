/*
 * Describes two Japanese-speaking sample people as plain data, each with a profile, a face and
 * three routines. Both share language, country and time zone through one object that is spread
 * into their profiles.
 */
import { RoutineTime } from '#/domain/enums'
import { Language } from '#/domain/language'
import type { PersonSketch } from './person-sketch'

const { Morning, Day, Night } = RoutineTime
/**
 * The offset follows JavaScript's getTimezoneOffset, which counts minutes from local time to UTC:
 * nine hours ahead is −540. The constant assertion keeps the country a literal type instead of a
 * general string.
 */
const profile = { language: Language.JA, country: 'JP' as const, timezoneOffset: -540 }

/**
 * With 21 days, liveRoutines has two weak days, 4 and 15. There a diligence of 0.9 completes a
 * routine for chances below 0.8, and 0.8 for those below 0.6.
 */
export const japanese: PersonSketch[] = [
  {
    id: 'asa_no_tsuki',
    profile: {
      ...profile,
      nickname: '朝の月',
      introduction: '早起き三年目。ゆっくり続けています🌙',
    },
    birthYear: 1992,
    face: {
      background: '#E4E0F5',
      skin: '#F5D0B3',
      hair: '#2A2430',
      shirt: '#7D6BB0',
      style: 'long',
    },
    days: 21,
    diligence: 0.9,
    routines: [
      {
        icon: '🍵',
        title: '白湯を飲む',
        occasion: '起きたらすぐ',
        category: '健康',
        time: [Morning],
      },
      {
        icon: '🧘',
        title: 'ヨガ10分',
        occasion: '朝ごはんの前に',
        category: '健康',
        time: [Morning],
        memos: ['体が軽い', '少し眠かった'],
      },
      {
        icon: '📓',
        title: '日記を書く',
        occasion: '寝る前に',
        category: 'セルフケア',
        time: [Night],
      },
    ],
  },
  {
    id: 'bento_ken',
    profile: { ...profile, nickname: '弁当ケン', introduction: '毎日お弁当、ときどき山登り⛰️' },
    birthYear: 1988,
    face: {
      background: '#FCE1C8',
      skin: '#EDC09C',
      hair: '#1E1B1A',
      shirt: '#C4602F',
      style: 'short',
      glasses: true,
    },
    days: 21,
    diligence: 0.8,
    routines: [
      {
        icon: '🍱',
        title: 'お弁当を作る',
        occasion: '前の晩に下ごしらえ',
        category: '生活',
        time: [Morning],
        memos: ['卵焼きがうまくいった'],
      },
      { icon: '🚶', title: '一駅歩く', occasion: '帰り道', category: '健康', time: [Day] },
      {
        icon: '🛁',
        title: '湯船につかる',
        occasion: '夕食のあと',
        category: 'セルフケア',
        time: [Night],
      },
    ],
  },
]
