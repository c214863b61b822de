/*
 * Turns a fixed table of stamps into the translated groups that the stamp screen displays. The
 * table holds just names and key stems. `getAchievements` derives the texts from the stems and the
 * pictures from the names, so a new stamp needs a row here, translations under its stem and two
 * pictures that follow the naming scheme. Progress is not part of this data: `useStamp` looks it
 * up by name.
 */
import type { ImageProps } from 'expo-image'
import { commonImages } from '#/assets/images'
import { AchievementName as Name } from '#/domain/lights/achievements'
import { t } from '#/localization/translation'

export interface StampInfo {
  /**
   * Same value as `name`. The stamp list uses it as its React key.
   */
  id: string
  /**
   * Links the stamp to the rest of the app: its status in the store, its goal, its pictures and
   * its analytics events all go by this name.
   */
  name: Name
  /**
   * Undefined if no picture matches the name, because the lookup happens at run time.
   */
  inactiveImageSrc: ImageProps['source']
  activeImageSrc: ImageProps['source']
  /**
   * Can contain line breaks for the display, which `StampCell` replaces with spaces in the spoken
   * label.
   */
  label: string
  /** `buttonLabel` can contain `{COUNT}`. */
  detailInfo: { title: string; description: string; buttonLabel: string }
  /** The group's name in analytics, which does not depend on the language. */
  group: string
}

/**
 * One section of the screen. The title is translated, unlike the `group` of its stamps, and the
 * stamps keep the order of the table.
 */
export interface StampGroup {
  title: string
  achievements: StampInfo[]
}

/** In display order, with the stem of each stamp's translation keys. */
const catalogue = [
  {
    title: 'COMPLETE_ROUTINE',
    group: '🔥 루틴 습관 만들기',
    stamps: [
      [Name.routine10Complete, 'COMPLETE_10_ROUTINE'],
      [Name.routine30Complete, 'COMPLETE_30_ROUTINE'],
      [Name.routine100Complete, 'COMPLETE_100_ROUTINE'],
      [Name.routine300Complete, 'COMPLETE_300_ROUTINE'],
      [Name.routine350Complete, 'COMPLETE_350_ROUTINE'],
      [Name.routine500Complete, 'COMPLETE_500_ROUTINE'],
      [Name.routine700Complete, 'COMPLETE_700_ROUTINE'],
      [Name.routine1000Complete, 'COMPLETE_1000_ROUTINE'],
    ],
  },
  {
    title: 'GREEN_LIGHT_CHALLENGE',
    group: '🟢도전! 초록불',
    stamps: [
      [Name.trafficLightGreen1Complete, '1_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen3Complete, '3_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen10Complete, '10_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen50Complete, '50_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen70Complete, '70_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen100Complete, '100_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen200Complete, '200_GREEN_LIGHT_COMPLETE'],
      [Name.trafficLightGreen500Complete, '500_GREEN_LIGHT_COMPLETE'],
    ],
  },
  {
    title: 'RECORDING_HABIT',
    group: '✍ 기록하는 습관',
    stamps: [
      [Name.shortMemo3Complete, '3_SHORT_MEMO_COMPLETE'],
      [Name.shortMemo20Complete, '20_SHORT_MEMO_COMPLETE'],
      [Name.shortMemo50Complete, '50_SHORT_MEMO_COMPLETE'],
      [Name.longMemo3Complete, '3_LONG_MEMO_COMPLETE'],
      [Name.longMemo20Complete, '20_LONG_MEMO_COMPLETE'],
      [Name.longMemo50Complete, '50_LONG_MEMO_COMPLETE'],
      [Name.dailyRetrospect3Write, '3_RETROSPECT_COMPLETE'],
      [Name.dailyRetrospect10Write, '10_RETROSPECT_COMPLETE'],
    ],
  },
  {
    title: 'MAKE_ROUTINES',
    group: '💡 나만의 루틴 완성!',
    stamps: [
      [Name.routine8Have, 'OWN_8_ROUTINES'],
      [Name.routine2Delete, 'DELETE_ROUTINE'],
      [Name.recurrenceByTimesOrDaysUse, 'CUSTOM_ROUTINES'],
      [Name.routine15Have, 'OWN_15_ROUTINES'],
    ],
  },
  {
    title: 'INVITE_FRIENDS',
    group: '💌\u00a0친구랑 함께하기',
    stamps: [
      [Name.inviteFriends1Complete, 'INVITE_1_FRIENDS'],
      [Name.inviteFriends3Complete, 'INVITE_3_FRIENDS'],
      [Name.inviteFriends5Complete, 'INVITE_5_FRIENDS'],
      [Name.inviteFriends10Complete, 'INVITE_10_FRIENDS'],
    ],
  },
  {
    title: '100_USE_OF_DAYVANTOR',
    group: '💎 Dayvantor 100% 활용',
    stamps: [
      [Name.secretRoutineHave, 'USE_SECRET_ROUTINE'],
      [Name.customDailyRetrospectHave, 'USE_CUSTOM_RETROSPECT'],
      [Name.secretDailyRetrospectUse, 'USE_SECRET_RETROSPECT'],
      [Name.userRestComplete, 'USE_REST'],
      [Name.mysteryModalSee, 'USE_SECRET_MODE'],
    ],
  },
] as const

/**
 * The wider type allows names that are put together at run time. The price is that the compiler
 * does not notice a missing or misspelt picture.
 */
const images: Record<string, ImageProps['source']> = commonImages

/** Pictures are named after their stamp, usually followed by "Icon". */
function findImage(name: Name, state: '' | 'Inactive'): ImageProps['source'] {
  // The picture of this one stamp has a different stem from its name.
  const stem = name === Name.secretDailyRetrospectUse ? 'secretDailyRetrospectHave' : name
  // For the inactive state of a stem X this tries `XInactiveIcon` first and then `XInactive`. For
  // the active state it tries `XIcon` and then `X`.
  return images[`${stem}${state}Icon`] ?? images[`${stem}${state}`]
}

/**
 * A function rather than a constant, so the texts are translated at each call and not once when
 * the module loads. The stem COMPLETE_10_ROUTINE, for example, gives the keys
 * CONSTANTS_ACHIEVEMENTS_COMPLETE_10_ROUTINE_LABEL, _TITLE, _DESCRIPTION and _BUTTON_LABEL. Each
 * call builds new objects, so compare stamps by `id`, not by reference.
 */
export const getAchievements = (): StampGroup[] =>
  catalogue.map(({ title, group, stamps }) => ({
    title: t(`CONSTANTS_ACHIEVEMENTS_${title}`),
    achievements: stamps.map(([name, stem]) => ({
      id: name,
      name,
      inactiveImageSrc: findImage(name, 'Inactive'),
      activeImageSrc: findImage(name, ''),
      label: t(`CONSTANTS_ACHIEVEMENTS_${stem}_LABEL`),
      detailInfo: {
        title: t(`CONSTANTS_ACHIEVEMENTS_${stem}_TITLE`),
        description: t(`CONSTANTS_ACHIEVEMENTS_${stem}_DESCRIPTION`),
        buttonLabel: t(`CONSTANTS_ACHIEVEMENTS_${stem}_BUTTON_LABEL`),
      },
      group,
    })),
  }))
