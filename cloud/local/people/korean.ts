/*
 * Supplies five invented Korean speakers as plain data that a seed can turn into accounts with a
 * history. Each entry joins the shared profile fields with a nickname, job, introduction, portrait
 * colours, routines and sometimes diaries. Nothing is computed here beyond that merge, so the
 * history itself depends on the code that reads days, diligence and routines. The order of entries
 * matters to readers such as the seed, which gives earlier speakers of a language more followers.
 */
import { RoutineTime } from '#/domain/enums'
import { Language } from '#/domain/language'
import type { PersonSketch } from './person-sketch'

/**
 * Enum members are taken out once so that the routines below can name them directly. Each routine
 * holds its time as a list, here with a single member, so a routine for two times of day would
 * list both.
 */
const { Morning, Day, Night } = RoutineTime
/**
 * These fields are spread first in each profile, so a field that a person repeats afterwards wins
 * over the shared one. The offset has the sign of JavaScript's getTimezoneOffset: Korea is nine
 * hours ahead of UTC, so 9 × 60 minutes gives -540. Without "as const" the country would widen to
 * string and lose its literal type.
 */
const profile = { language: Language.KO, country: 'KR' as const, timezoneOffset: -540 }

/**
 * An id must be unique, because the seed uses it as the search name and inside document paths,
 * where a duplicate would overwrite the earlier person's data. The seed turns birthYear into a
 * date on the first of May, so 1994 becomes 1994-05-01. Nobody here has a mobile number, so no
 * such private document is written for them. The annotation makes the compiler check each style
 * and field against PersonSketch.
 */
export const korean: PersonSketch[] = [
  {
    id: 'haneul_run',
    profile: {
      ...profile,
      nickname: '하늘달리기',
      job: '디자이너',
      introduction: '한강에서 천천히, 그래도 매일 🏃‍♀️',
    },
    birthYear: 1994,
    face: {
      background: '#BFE3F5',
      skin: '#F6CFB0',
      hair: '#3A2A24',
      shirt: '#3E7CB1',
      style: 'bun',
    },
    days: 21,
    diligence: 0.92,
    routines: [
      {
        icon: '💧',
        title: '미지근한 물 한 잔',
        occasion: '일어나자마자',
        category: '건강',
        time: [Morning],
      },
      {
        icon: '🏃‍♀️',
        title: '3km 달리기',
        occasion: '출근 전에',
        category: '건강',
        time: [Morning],
        memos: ['다리가 가벼웠다', '비 와서 2km만', '새 코스 발견!'],
      },
      {
        icon: '🎨',
        title: '10분 스케치',
        occasion: '점심 먹고',
        category: '성장',
        time: [Day],
        memos: ['카페 창가', '우리 집 고양이'],
      },
      { icon: '🧘', title: '스트레칭', occasion: '자기 전에', category: '셀프케어', time: [Night] },
    ],
    diaries: [
      { icon: '😊', answers: ['달리기 성공!', '노을이 정말 예뻤다', '내일도 가볍게 시작하자'] },
    ],
  },
  {
    id: 'slow_barista',
    profile: {
      ...profile,
      nickname: '느린바리스타',
      job: '식음료',
      introduction: '커피 내리고 책 읽는 사람',
    },
    birthYear: 1989,
    face: {
      background: '#F3DFC1',
      skin: '#EFC19E',
      hair: '#221C1A',
      shirt: '#7A5230',
      style: 'cap',
    },
    days: 21,
    diligence: 0.78,
    routines: [
      {
        icon: '☕️',
        title: '오늘의 원두 기록',
        occasion: '가게 문 열기 전',
        category: '성장',
        time: [Morning],
        memos: ['자두 향, 끝맛이 길다', '조금 더 굵게 갈기'],
      },
      { icon: '📚', title: '책 20쪽', occasion: '손님 없는 시간에', category: '공부', time: [Day] },
      { icon: '💰', title: '가계부 쓰기', occasion: '마감 후', category: '경제', time: [Night] },
    ],
  },
  {
    id: 'dev_sprout',
    profile: {
      ...profile,
      nickname: '새싹개발자',
      job: '개발자',
      introduction: '커밋도 습관도 작게 나누기 🌱',
    },
    birthYear: 1998,
    face: {
      background: '#D5EBC8',
      skin: '#F4CDAA',
      hair: '#2B2B33',
      shirt: '#4F8A5B',
      style: 'short',
      glasses: true,
    },
    days: 21,
    diligence: 0.85,
    routines: [
      {
        icon: '🛏️',
        title: '이불 정리',
        occasion: '알람 끄고 바로',
        category: '모닝루틴',
        time: [Morning],
      },
      {
        icon: '💻',
        title: '알고리즘 한 문제',
        occasion: '출근길 지하철',
        category: '공부',
        time: [Morning],
        memos: ['그래프 문제는 어렵다', '15분 만에 해결'],
      },
      { icon: '🚶', title: '점심 산책 10분', occasion: '밥 먹고', category: '건강', time: [Day] },
      {
        icon: '📵',
        title: '11시 이후 휴대폰 끄기',
        occasion: '침대 옆에 두고',
        category: '저녁루틴',
        time: [Night],
      },
    ],
    diaries: [
      { icon: '🙂', answers: ['산책만 못 했다', '버그의 원인을 찾았다', '충분히 잘하고 있어'] },
    ],
  },
  {
    id: 'two_kids_mom',
    profile: {
      ...profile,
      nickname: '둘맘의아침',
      job: '전업주부',
      introduction: '아이들 깨기 전 30분이 내 시간',
    },
    birthYear: 1985,
    face: {
      background: '#FAD4D8',
      skin: '#F5CBAC',
      hair: '#4A2F27',
      shirt: '#C65F6E',
      style: 'long',
    },
    days: 21,
    diligence: 0.7,
    routines: [
      {
        icon: '🌅',
        title: '6시 기상',
        occasion: '아이들보다 먼저',
        category: '모닝루틴',
        time: [Morning],
      },
      {
        icon: '📝',
        title: '감사한 일 세 가지',
        occasion: '차 한 잔과 함께',
        category: '셀프케어',
        time: [Morning],
        memos: ['둘째가 혼자 양말을 신었다'],
      },
      {
        icon: '🥗',
        title: '채소 한 접시',
        occasion: '저녁 식탁에',
        category: '건강',
        time: [Night],
      },
    ],
  },
  {
    id: 'exam_d100',
    profile: {
      ...profile,
      nickname: '합격까지백일',
      job: '취업준비생',
      introduction: '하루 초록불 하나면 충분해',
    },
    birthYear: 1999,
    face: {
      background: '#DDD6F3',
      skin: '#F2C8A6',
      hair: '#1F1F29',
      shirt: '#6C5BA8',
      style: 'curls',
    },
    days: 21,
    diligence: 0.88,
    routines: [
      {
        icon: '📖',
        title: '영어 단어 30개',
        occasion: '아침 먹으며',
        category: '공부',
        time: [Morning],
      },
      {
        icon: '⏱️',
        title: '집중 50분 × 4',
        occasion: '도서관에서',
        category: '생산성',
        time: [Day],
        memos: ['3세트까지는 거뜬', '4세트 완료!'],
      },
      { icon: '🌙', title: '12시 전에 눕기', occasion: '', category: '저녁루틴', time: [Night] },
    ],
  },
]
