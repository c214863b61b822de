import type { Language } from '#/domain/language'

/** Korean and English have enough names for a second page of the popular list. */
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
  fr: ['Camille', 'Hugo', 'Inès', 'Théo'],
  es: ['Lucía', 'Mateo', 'Carmen', 'Álvaro'],
  vi: ['Linh', 'Minh', 'Thảo', 'Khang'],
  id: ['Putri', 'Bagus', 'Dewi', 'Rizky'],
  de: ['Leonie', 'Jonas', 'Frieda', 'Emil'],
  th: ['มะลิ', 'ต้นกล้า', 'น้ำฝน', 'ภูผา'],
  pt: ['Beatriz', 'Tiago', 'Luana', 'Rafael'],
  'zh-Hans': ['小满', '早起的鹿', '慢慢来', '山野同学'],
  'zh-Hant': ['小晴', '阿哲', '日日好', '小宇'],
  sv: ['Elsa', 'Nils', 'Saga', 'Axel'],
  it: ['Giulia', 'Matteo', 'Chiara', 'Lorenzo'],
  nl: ['Sanne', 'Daan', 'Fleur', 'Bram'],
  ms: ['Aisyah', 'Hafiz', 'Nurul', 'Irfan'],
  nb: ['Ingrid', 'Eirik', 'Tuva', 'Sindre'],
  pl: ['Zosia', 'Kuba', 'Ola', 'Tymon'],
  da: ['Freja', 'Mads', 'Alma', 'Villads'],
}
