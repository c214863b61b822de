/*
 * Describes each routine of the questionnaire's long lists once, under a short name. The lists in
 * `counsel-catalogues.ts` refer to these names, and its `build` unpacks the rows by position to
 * make the suggestions. A row says nothing about time of day, occasion or order, since those
 * belong to the lists. The translation key supplies the English title and those of languages
 * without a fixed catalogue, while Korean and Japanese titles are written in the row.
 */
import type { TranslationKey } from '#/localization/translation'
import type { CounselCategory, CounselOnboardingRoutine } from './counsel'

/**
 * Positions carry the meaning, so a new field belongs at the end, where existing readers don't
 * notice it. The compiler checks the key, the category and the variant, but emoji, Korean and
 * Japanese are all plain strings and could be swapped without an error. Leave the emoji out of the
 * two written titles, because `build` adds it and it would show twice. Without a variant the
 * routine counts as 'basic'.
 */
type Row = readonly [
  title: TranslationKey,
  emoji: string,
  category: CounselCategory,
  korean: string,
  japanese: string,
  variant?: CounselOnboardingRoutine['variant'],
]

// biome-ignore format: a table, one routine to a line
const rows = {
  water: ['STRINGS_COUNSEL_ROUTINE_TITLE_DRINK_WATER_ON_AN_EMPTY_STOMACH', '🥛', 'health', '공복에 물 마시기', '起きぬけに水を飲む'],
  windows: ['STRINGS_COUNSEL_ROUTINE_TITLE_OPEN_WINDOWS', '🌞', 'life', '창문 열고 환기하기', '窓を開けて換気する'],
  window: ['STRINGS_COUNSEL_ROUTINE_TITLE_OPEN_WINDOW', '🌞', 'life', '창문 열기', '窓を開ける'],
  makeBed: ['STRINGS_COUNSEL_ROUTINE_TITLE_MAKE_BED', '🧺', 'life', '이불 정리하기', '布団を整える'],
  teeth: ['STRINGS_COUNSEL_ROUTINE_TITLE_BRUSH_TEETH', '🪥', 'life', '양치하기', '歯を磨く'],
  breakfast: ['STRINGS_COUNSEL_ROUTINE_TITLE_PREPARE_A_HEALTHY_BREAKFAST', '🍎', 'health', '건강한 아침 차리기', '健康的な朝食を用意する'],
  vitamins: ['STRINGS_COUNSEL_ROUTINE_TITLE_TAKE_VITAMINS_AND_SUPPLEMENTS', '🍋', 'health', '영양제 먹기', 'サプリを飲む'],
  lunchVitamins: ['STRINGS_COUNSEL_ROUTINE_TITLE_TAKE_VITAMINS_AND_SUPPLEMENTS', '🍋', 'health', '영양제 먹기', 'サプリを飲む'],
  mood: ['STRINGS_COUNSEL_ROUTINE_TITLE_MOOD_TRACKER', '✅', 'self-care', '컨디션 체크', '体調チェック', 'emotion'],
  perfume: ['STRINGS_COUNSEL_ROUTINE_TITLE_WEAR_PERFUME', '🌺', 'self-care', '향수 뿌리기', '香水をつける'],
  read: ['STRINGS_COUNSEL_ROUTINE_TITLE_READ_BEFORE_SLEEP_10_MIN', '📚', 'self-improvement', '자기 전 10분 독서', '寝る前に10分読書'],
  outfit: ['STRINGS_COUNSEL_ROUTINE_TITLE_PICK_OUT_TOMORROW_OUTFIT', '👕', 'life', '내일 입을 옷 고르기', '明日の服を選ぶ'],
  stretch: ['STRINGS_COUNSEL_ROUTINE_TITLE_STRETCH_BEFORE_BED', '🙆', 'health', '자기 전 스트레칭', '寝る前のストレッチ'],
  shower: ['STRINGS_COUNSEL_ROUTINE_TITLE_TAKE_A_REFRESHING_SHOWER', '🚿', 'self-care', '개운하게 샤워하기', 'さっぱりシャワーを浴びる'],
  tidy: ['STRINGS_COUNSEL_ROUTINE_TITLE_TIDY_UP_ROOM', '🧹', 'life', '방 정리하기', '部屋を片づける'],
  journal: ['STRINGS_COUNSEL_ROUTINE_TITLE_WRITE_A_JOURNAL_ENTRY', '📔', 'self-care', '일기 쓰기', '日記を書く'],
  bedtime: ['STRINGS_COUNSEL_ROUTINE_TITLE_GO_TO_BED_ON_TIME', '💤', 'health', '제시간에 자기', '決めた時間に寝る'],
  hands: ['STRINGS_COUNSEL_ROUTINE_TITLE_WASH_HANDS_WHEN_YOU_GET_HOME', '🧼', 'life', '집에 오면 손 씻기', '帰宅したら手を洗う'],
  spending: ['STRINGS_COUNSEL_ROUTINE_TITLE_TRACK_MY_SPENDING', '💸', 'finance', '가계부 쓰기', '家計簿をつける'],
  dishes: ['STRINGS_COUNSEL_ROUTINE_TITLE_WASH_ALL_THE_DISHES_BEFORE_BED', '💦', 'life', '자기 전 설거지하기', '寝る前に食器を洗う'],
  meditate: ['STRINGS_COUNSEL_ROUTINE_TITLE_MEDITATE', '🧘', 'self-care', '명상하기', '瞑想する'],
  sunscreen: ['STRINGS_COUNSEL_ROUTINE_TITLE_SUNSCREEN', '🙂', 'self-care', '선크림 바르기', '日焼け止めを塗る'],
  veggies: ['STRINGS_COUNSEL_ROUTINE_TITLE_GET_SOME_VEGGIES_IN', '🥗', 'health', '채소 챙겨 먹기', '野菜を食べる'],
  sixGlasses: ['STRINGS_COUNSEL_ROUTINE_TITLE_DRINK_6_GLASSES_OF_WATER', '💧', 'health', '물 6잔 마시기', '水を6杯飲む'],
  sun: ['STRINGS_COUNSEL_ROUTINE_TITLE_GET_SOME_SUN', '☀️', 'health', '햇볕 쬐기', '日光を浴びる'],
  weight: ['STRINGS_COUNSEL_ROUTINE_TITLE_WEIGHT_CHECK', '💛', 'self-care', '몸무게 기록', '体重を記録する', 'weight'],
  sportswear: ['STRINGS_COUNSEL_ROUTINE_TITLE_PUT_ON_WORKOUT_CLOTHES', '👟', 'health', '운동복 입기', '運動着に着替える'],
  warmUp: ['STRINGS_COUNSEL_ROUTINE_TITLE_WARM_UP_AND_STRETCH', '🙆', 'health', '준비 운동하기', '準備運動をする'],
  workout: ['STRINGS_COUNSEL_ROUTINE_TITLE_WORKOUT_TWICE_A_WEEK', '💪', 'health', '주 2회 운동하기', '週2回運動する', 'weekly'],
  leanMeal: ['STRINGS_COUNSEL_ROUTINE_TITLE_EAT_A_LEAN_MEAL', '🥗', 'health', '가볍게 먹기', '軽めの食事にする'],
  protein: ['STRINGS_COUNSEL_ROUTINE_TITLE_PROTEIN_INTAKE', '🍗', 'health', '단백질 챙기기', 'たんぱく質をとる'],
  sleep: ['STRINGS_COUNSEL_ROUTINE_TITLE_GET_ENOUGH_SLEEP', '💤', 'health', '푹 자기', 'しっかり眠る'],
  morningStretch: ['STRINGS_COUNSEL_ROUTINE_TITLE_5_MIN_MORNING_STRETCH', '🙆', 'health', '아침 5분 스트레칭', '朝の5分ストレッチ'],
  treat: ['STRINGS_COUNSEL_ROUTINE_TITLE_DO_SOMETHING_INTENTIONAL_FOR_MYSELF', '💚', 'self-care', '나를 위한 일 하나 하기', '自分のためにひとつ何かする'],
  pray: ['STRINGS_ROUTINE_PRAY', '🙏', 'life', '기도하기', 'お祈りする'],
  probiotics: ['STRINGS_ROUTINE_TAKE_PROBIOTICS', '🦠', 'health', '유산균 먹기', '乳酸菌をとる'],
} satisfies Record<string, Row>

/**
 * The exact names survive because `rows` is checked with `satisfies`; an annotation as
 * `Record<string, Row>` would reduce this to `string`. Removing or renaming a row therefore breaks
 * the build wherever a list still uses the old name.
 */
export type CounselRoutineName = keyof typeof rows

/**
 * The same object under a wider type. On `rows` itself, a routine without a variant is a tuple of
 * five, and reading a sixth place would not compile. As a `Row`, each routine has that place as
 * optional, which lets `build` give it a default.
 */
export const COUNSEL_ROUTINES: Record<CounselRoutineName, Row> = rows
