/** Sample data of the person in the pictures. */
import { RoutineTime } from '#/domain/enums'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { LifeSketch } from '#cloud/local/lives'
import type { Words } from './words'

/**
 * A life is a function of the words, so one sketch serves each picture language. It leaves out the
 * profile, which depends on the signed-in account and is added when the stage stores the data. The
 * list of routines must not be empty, because opening the stage waits for the title of the first
 * one.
 */
export type Life = (words: Words) => Omit<LifeSketch, 'profile'>

/** A Sunday at the end of a month, so that the week and the month are full. */
export const NOW = '2026-11-29T07:30Z'

const highlights = { yellow: '#FFFDE9', blue: '#EDF9FF', pink: '#FFF3F9', green: '#F0FFF5' }
const morning = [RoutineTime.Morning]
const day = [RoutineTime.Day]
const night = [RoutineTime.Night]

const everyDay: Life = words => ({
  days: 42,
  diligence: 0.86,
  routines: [
    {
      icon: '💧',
      title: words.water,
      occasion: words.onWaking,
      time: morning,
      highlight: highlights.blue,
    },
    { icon: '🧘', title: words.stretch, occasion: '7:10', time: morning, reminder: '07:10' },
    { icon: '🚿', title: words.shower, occasion: '7:20', time: morning },
    {
      icon: '🍋',
      title: words.vitamins,
      occasion: words.afterLunch,
      time: day,
      highlight: highlights.yellow,
    },
    {
      icon: '🏃',
      title: words.run,
      occasion: words.afterWork,
      time: day,
      highlight: highlights.green,
    },
    {
      icon: '📚',
      title: words.read,
      occasion: words.beforeBed,
      time: night,
      highlight: highlights.pink,
    },
    { icon: '🌙', title: words.sleep, occasion: '23:00', time: night, reminder: '23:00' },
  ],
  todos: ['💐', '📞', '📦', '🎫'].map((icon, index) => ({
    icon,
    title: words.todos[index]!,
    day: 0,
    done: index < 2,
  })),
  diaries: ['🙂', '😌', '😄'].map(icon => ({ icon, answers: words.diary })),
})

/**
 * Wraps a life instead of changing it, so calls can be combined, as in withDone(0, withGroup). The
 * count comes after the spread and therefore replaces a doneToday that the wrapped life sets
 * itself.
 */
export const withDone =
  (doneToday: number, life: Life = everyDay): Life =>
  words => ({ ...life(words), doneToday })

/** The first three habits form a routine with a timer. */
export const withGroup: Life = words => ({
  ...everyDay(words),
  group: { icon: '🌅', title: words.morning, occasion: '7:00', members: 3 },
})

/** Few enough habits to fit into a small window. */
export const fewHabits: Life = words => ({
  ...everyDay(words),
  diligence: 0.97,
  routines: everyDay(words).routines.filter(({ highlight }) => highlight),
  todos: [],
})

/** Half a year of reading, a little more each month. */
export const reading: Life = words => ({
  days: 182,
  diligence: 0.9,
  routines: [
    {
      icon: '📚',
      title: words.read,
      variant: RoutineVariant.Book,
      memos: Array.from({ length: 182 }, (_, index) => {
        // Two sine waves of different pace make the pages look irregular, yet give the same
        // numbers on each run. Together they stay between -0.5 and 0.5, so the factor below stays
        // between 0.5 and 1.5 and no day falls to zero or less.
        const swing = 0.3 * Math.sin(index * 0.9) + 0.2 * Math.sin(index * 0.37)
        // The base grows from 9 pages by one page every eight days. At index 0 the swing is 0,
        // which gives "9"; at index 8 the base is 10 and the swing about 0.27, which gives "13".
        // Memos are strings, hence the conversion.
        return String(Math.round((9 + index / 8) * (1 + swing)))
      }),
      notes: [words.bookNotes[1]!, words.bookNotes[0]!, words.bookNotes[2]!],
    },
  ],
})

/**
 * The closing map gives the three habits the same variant, so a habit added to this list becomes a
 * book tracker as well.
 */
export const countingPages: Life = words => ({
  days: 35,
  diligence: 1,
  routines: [
    { icon: '📰', title: words.news, occasion: words.onTheWay, memos: ['8'] },
    { icon: '📖', title: words.words, occasion: words.afterLunch, memos: ['20'] },
    {
      icon: '📚',
      title: words.read,
      occasion: words.beforeBed,
      memos: ['32'],
      highlight: highlights.green,
    },
  ].map(routine => ({ ...routine, variant: RoutineVariant.Book })),
})

/**
 * The times keep their leading zero, because the timeStamps scene looks for an image whose name
 * contains a zero, a digit, a colon and two digits. A time from 10:00 on would not fit that
 * pattern.
 */
export const gettingUp: Life = words => ({
  days: 35,
  diligence: 0.92,
  routines: [
    {
      icon: '⏰',
      title: words.wakeUp,
      variant: RoutineVariant.TimeStamp,
      memos: ['07:02', '06:58', '07:10', '06:45', '07:05', '07:20', '07:15', '06:52', '06:49'],
    },
  ],
})

/**
 * Nothing is done today, so the conditionCheck scene can open the habit and fill in today's mood
 * itself.
 */
export const feeling: Life = words => ({
  days: 35,
  diligence: 0.9,
  doneToday: 0,
  routines: [
    { icon: '🙂', title: words.mood, variant: RoutineVariant.Emotion, memos: ['5', '6', '4', '7'] },
  ],
})

/** Includes a group, because Home then draws no green frame, which would compete with the marks. */
export const withOptions: Life = words => ({
  days: 3,
  diligence: 1,
  doneToday: 3,
  group: { icon: '🌅', title: words.morning, occasion: '', members: 1 },
  routines: [
    { icon: '💧', title: words.water },
    { icon: '🍋', title: words.vitamins },
    { icon: '📚', title: words.read, variant: RoutineVariant.Book, memos: ['32'] },
    { icon: '🏃', title: words.run, timesAWeek: 3 },
    { icon: '🌙', title: words.sleep },
  ],
})
