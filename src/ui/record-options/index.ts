export {
  BasicRoutineRecordOptionToggle,
  ChallengeRoutineRecordOptionToggle,
  TodoOptionToggle,
  TrackRoutineRecordOptionToggle,
} from './record-option-toggles'
