const MINUTES_OF_A_DAY = 1440

const wrap = (minutes: number): number =>
  ((minutes % MINUTES_OF_A_DAY) + MINUTES_OF_A_DAY) % MINUTES_OF_A_DAY

/** The minutes from UTC midnight, as alarms are stored, of a local time "HH:mm". */
export function parseAlarmTime(localTime: string): number {
  const [hours, minutes] = localTime.split(':').map(Number)
  return wrap(hours * 60 + minutes + new Date().getTimezoneOffset())
}

/** The local time "HH:mm" of a stored alarm. */
export function formatAlarmTime(alarmTime: number): string {
  const minutes = wrap(alarmTime - new Date().getTimezoneOffset())
  const pad = (value: number) => String(value).padStart(2, '0')
  return `${pad(Math.floor(minutes / 60))}:${pad(minutes % 60)}`
}
