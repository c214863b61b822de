import type { Language } from '#/domain/language'

/** Korean and English have enough for a second page of the popular list. */
// biome-ignore format: a table, one language to an entry
export const names: Record<`${Language}`, string[]> = {
  ko: [
    '새벽별', '물한잔', '초록불수집가', '느린거북', '민트초코', '책벌레준', '오늘도맑음', '달리는감자',
    '소소한하루', '라떼한잔', '구름산책', '꾸준히윤', '밤토리', '햇살조각', '작심백일', '고요한아침',
    '단단한콩', '여름나무', '한걸음씩', '기록하는곰', '보리차', '비밀정원',
  ],
  en: [
    'Nora Naps', 'Theo Trails', 'Priya Pages', 'Early Eli', 'Zoe Zen', 'Marco Miles', 'Ivy Inks', 'Tea with Tom',
    'Lena Lifts', 'Kofi Cooks', 'Ruby Rows', 'Dev Doodles', 'Hana Hikes', 'Owen Owl', 'Tess Tidies', 'Luis Laps',
    'Ada Bakes', 'Finn Focus', 'Wren Writes', 'Cleo Calm', 'Ben Bikes', 'Quiet Quinn',
  ],
  ja: ['こつこつ猫', '朝活みお'],
  fr: ['Camille', 'Hugo', 'Inès'],
  es: ['Lucía', 'Mateo', 'Carmen'],
  vi: ['Linh', 'Minh', 'Thảo'],
  id: ['Putri', 'Bagus', 'Dewi'],
  de: ['Leonie', 'Jonas', 'Frieda'],
  th: ['มะลิ', 'ต้นกล้า', 'น้ำฝน'],
  pt: ['Beatriz', 'Tiago', 'Luana'],
  'zh-Hans': ['小满', '早起的鹿', '慢慢来'],
  'zh-Hant': ['小晴', '阿哲', '日日好'],
  sv: ['Elsa', 'Nils', 'Saga'],
  it: ['Giulia', 'Matteo', 'Chiara'],
  nl: ['Sanne', 'Daan', 'Fleur'],
  ms: ['Aisyah', 'Hafiz', 'Nurul'],
  nb: ['Ingrid', 'Eirik', 'Tuva'],
  pl: ['Zosia', 'Kuba', 'Ola'],
  da: ['Freja', 'Mads', 'Alma'],
}
