/** Smallest and largest value of minute, hour, day, month and weekday. */
const ranges = [
  [0, 59],
  [0, 23],
  [1, 31],
  [1, 12],
  [0, 6],
] as const

function matchesField(field: string, value: number, [first, last]: readonly [number, number]) {
  return field.split(',').some(part => {
    const found = /^(?:\*|(\d+)(?:-(\d+))?)(?:\/(\d+))?$/.exec(part)
    if (!found) throw new Error(`Not a cron field: ${field}`)
    const [, from, to, step] = found
    const start = Number(from ?? first)
    // A lone number ends at itself, but a number with a step runs to the end of the field's range.
    // In the minute field, `5/20` therefore matches 5, 25 and 45, while `5` matches only 5.
    const end = Number(to ?? (from === undefined || step ? last : from))
    return value >= start && value <= end && (value - start) % Number(step ?? 1) === 0
  })
}

/** Schedules are written as five cron fields, in UTC. */
export function matchesCron(schedule: string, time: Date): boolean {
  const fields = schedule.trim().split(/\s+/)
  if (fields.length !== ranges.length) throw new Error(`Not five cron fields: ${schedule}`)
  const values = [
    time.getUTCMinutes(),
    time.getUTCHours(),
    time.getUTCDate(),
    time.getUTCMonth() + 1,
    time.getUTCDay(),
  ]
  // A time has to satisfy all five fields, so a restricted day and a restricted weekday narrow
  // each other.
  return fields.every((field, i) => matchesField(field, values[i]!, ranges[i]!))
}
