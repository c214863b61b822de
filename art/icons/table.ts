/**
 * Where each icon's drawing comes from:
 *   'line/house', 'bold/x', 'fill/house'  the icon family, in one of its weights
 *   'mark/instagram'                      an outside service's mark in its official shape
 *   'own/leaf'                            a drawing of our own, beside this file
 *
 * `small` names the drawing for sizes below 16 points, where the thin lines of the normal one fade.
 * `box` crops the drawing ("x y width height"); `stretch` lets it fill a box of other proportions.
 */
export interface IconSource {
  from: string
  small?: string
  box?: string
  stretch?: boolean
}

/** A line drawing with its bolder form for small sizes. */
const line = (name: string): IconSource => ({ from: `line/${name}`, small: `bold/${name}` })
const fill = (name: string): IconSource => ({ from: `fill/${name}` })
const own = (name: string): IconSource => ({ from: `own/${name}` })
/** Logos fill their box to the edge. The margin makes them as large as the other icons. */
const mark = (name: string): IconSource => ({ from: `mark/${name}`, box: '-2 -2 28 28' })

export const icons: Record<string, IconSource> = {
  // Arrows and pointers. Callers turn them, so each points one way only.
  ArrowBackIcon: line('arrow-left'),
  ArrowDownFillIcon: { ...fill('caret-down'), box: '40 88 176 120', stretch: true },
  ArrowDownIcon: line('caret-down'),
  ArrowFillIcon: fill('caret-right'),
  ArrowLeftIcon: line('caret-left'),
  ArrowRightIcon: line('caret-right'),
  ArrowRightTailIcon: { from: 'bold/arrow-right', box: '28 28 200 200' },
  ArrowThickIcon: { from: 'bold/caret-right' },
  ArrowUpIcon: line('caret-up'),
  LeftArrowIcon: { from: 'bold/arrow-left' },
  EnlargementArrowIcon: line('arrows-out-simple'),
  RoundTriangleDownIcon: { ...own('round-triangle-down'), stretch: true },
  RoundTriangleTopIcon: { ...own('round-triangle-top'), stretch: true },

  // Main tabs
  HomeIcon: line('house'),
  HomeFillIcon: fill('house'),
  StatisticIcon: line('chart-bar'),
  SearchIcon: line('magnifying-glass'),
  SearchFillIcon: fill('magnifying-glass'),
  SocialIcon: line('users'),
  SocialFillIcon: fill('users'),
  ProfileIcon: line('user'),
  ProfileFillIcon: fill('user'),

  // Actions
  XIcon: line('x'),
  XBigIcon: { from: 'line/x', box: '36 36 184 184' },
  CheckIcon: line('check'),
  RoundCheckIcon: line('check-circle'),
  RoundCheckFillIcon: fill('check-circle'),
  MoreIcon: line('dots-three'),
  EditIcon: line('pencil-simple'),
  TrashIcon: line('trash'),
  PlusIcon: line('plus'),
  PlusThickIcon: { from: 'bold/plus' },
  RoundPlusFillIcon: fill('plus-circle'),
  RoundMinusFillIcon: fill('minus-circle'),
  RoundXFillIcon: fill('x-circle'),
  StopIcon: line('stop-circle'),
  RefreshIcon: line('arrows-clockwise'),
  RestartIcon: line('arrow-counter-clockwise'),
  ShareIcon: line('export'),
  CircleShareIcon: own('circle-share'),
  InstaShareIcon: mark('instagram'),
  LinkIcon: line('link'),
  PinIcon: line('push-pin'),
  PinSlashIcon: line('push-pin-slash'),
  UnclipIcon: own('unclip'),
  LockIcon: line('lock-simple'),
  EyeIcon: line('eye'),
  SortableIcon: line('list'),
  ReorderSmallIcon: line('arrows-down-up'),
  SettingIcon: line('gear-six'),
  BellIcon: line('bell'),
  ReportIcon: line('siren'),
  BlockIcon: line('prohibit'),
  UnblockIcon: line('user-check'),
  InformationIcon: line('info'),
  QuestionIcon: line('question'),
  CameraIcon: fill('camera'),
  PhotoIcon: line('image'),
  PictureIcon: line('images'),

  // Kinds of content
  TodoIcon: line('list-checks'),
  JournalIcon: line('notebook'),
  PaperIcon: line('copy'),
  LeafIcon: line('leaf'),
  GraphIcon: line('chart-line-up'),
  TargetIcon: line('target'),
  BeachIcon: line('island'),
  DateIcon: line('calendar-dots'),
  CalendarIcon: line('calendar-blank'),
  ClockIcon: line('clock'),
  AlarmIcon: own('alarm'),
  BtAlarmIcon: line('bell-ringing'),
  CirclePercentIcon: own('circle-percent'),
  RoutineGroupIcon: own('routine-group'),
  RoutineHabitIcon: own('routine-habit'),
  SinglePageIcon: own('single-page'),
  MultiPageIcon: own('multi-page'),
  PostIntroIcon: line('user-circle'),
  PostTimeIcon: line('timer'),
  PostRoutineTableIcon: own('routine-table'),
  StarIcon: fill('star'),
  ThumbsUpFillIcon: { ...fill('thumbs-up'), box: '12 20 232 216' },

  // Times of day
  MorningIcon: fill('sun-horizon'),
  DayIcon: fill('sun'),
  NightIcon: fill('moon'),

  // Player
  PlayIcon: line('play'),
  PlayFillIcon: fill('play'),
  PauseIcon: fill('pause'),
  SkipIcon: fill('skip-forward'),
  ActiveSpeakerIcon: line('speaker-high'),
  OffSpeakerIcon: line('speaker-slash'),

  // Streak
  FireColorIcon: own('fire-color'),
  FireGrayIcon: own('fire-gray'),

  // Outside services
  InstagramIcon: mark('instagram'),
  KakaoIcon: mark('kakaotalk'),
  KakaoLoginIcon: mark('kakaotalk'),

  // The mascot, in its own colours
  PelkoDefaultIcon: own('pelko-default'),
  PelkoWarnIcon: own('pelko-warn'),
  PelkoCheerIcon: own('pelko-cheer'),
  PelkoPromiseIcon: own('pelko-promise'),
  PelkoGoodIcon: own('pelko-good'),
  PelkoCelebrateIcon: own('pelko-celebrate'),
  PelkoTeachIcon: own('pelko-teach'),
}

/**
 * Icons that the first screens of the tabs do not use. Browsers download them with the screens that
 * import them from `#/ui/icons/later`.
 */
export const laterIcons = new Set(
  `ArrowBackIcon ArrowDownFillIcon ArrowDownIcon ArrowUpIcon LeftArrowIcon EnlargementArrowIcon RoundTriangleTopIcon XBigIcon CheckIcon PlusThickIcon RoundPlusFillIcon RoundMinusFillIcon RoundXFillIcon RefreshIcon RestartIcon ShareIcon CircleShareIcon InstaShareIcon LinkIcon PinIcon PinSlashIcon LockIcon EyeIcon SortableIcon SettingIcon BellIcon ReportIcon BlockIcon UnblockIcon InformationIcon QuestionIcon CameraIcon PhotoIcon PictureIcon TargetIcon BeachIcon DateIcon CalendarIcon ClockIcon BtAlarmIcon CirclePercentIcon SinglePageIcon MultiPageIcon PostIntroIcon PostTimeIcon PostRoutineTableIcon StarIcon MorningIcon DayIcon NightIcon PlayIcon PauseIcon SkipIcon ActiveSpeakerIcon OffSpeakerIcon InstagramIcon KakaoIcon KakaoLoginIcon`.split(
    /\s+/,
  ),
)
