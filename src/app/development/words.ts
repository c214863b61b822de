/*
 * Holds the sample texts of the development pages in English and Korean, and picks one set by
 * language.
 */
import { Language } from '#/domain/language'

const english = {
  save: 'Save',
  title: 'Drink a glass of water',
  question: 'What went well today?',
  long: 'Right after waking up, before looking at the phone, drink one large glass of water slowly and open the window.',
  nickname: 'maple',
  segments: ['Routines', 'To-dos', 'Journal'],
}

/**
 * Typed after the English set, so a text missing here does not compile.
 */
const korean: typeof english = {
  save: '저장하기',
  title: '물 한 잔 마시기',
  question: '오늘 잘한 일은 무엇인가요?',
  long: '아침에 일어나자마자 휴대폰을 보기 전에 물 한 잔을 천천히 마시고 창문을 활짝 열어 바깥 공기를 들이마신다.',
  nickname: '단풍나무',
  segments: ['루틴', '투두', '회고'],
}

export type Words = typeof english

/**
 * Any language other than Korean gets the English texts.
 */
export const getWords = (language: Language): Words => (language === Language.KO ? korean : english)
