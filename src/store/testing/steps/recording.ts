/** Completes, edits, pauses and ends habits and to-dos. */
import { addDays, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import type { Intentions } from '#/store/testing/intentions'
import type { Steps } from './hand'

const { success, rest, empty, disabled } = RoutineRecordStatus

export const recording = (intended: Intentions, start: Date): Steps => {
  const { values, places, gone } = intended
  const todos: Record<string, string[]> = { a: [], b: [] }
  const findHabits = (letter?: string) =>
    Object.keys(places)
      .filter(owner => !letter || owner === letter)
      .flatMap(owner =>
        places[owner]!.flatMap(entry => (typeof entry === 'string' ? entry : entry.slice(1))),
      )

  return {
    async mark({ phone, letter, days, chance }) {
      const [id, day] = [chance(findHabits(letter)), chance(days)]
      const status = chance([success, success, rest, empty])
      if (await phone.mark(id, day, status)) values[`${id} on ${formatDateId(day)}`] = status
    },
    openSettings: ({ phone, chance }) => phone.openSettings(chance(findHabits())),
    async saveSettings({ phone, letter, chance }) {
      const id = chance(findHabits())
      const setting = letter === 'a' ? 'title' : 'occasion'
      const value = chance(['early', 'late'])
      if (await phone.saveSettings(id, { [setting]: value }, chance([true, false])))
        values[`${id} ${setting}`] = value
    },
    async makeSecret({ phone, chance }) {
      const id = chance(findHabits())
      if (await phone.saveSettings(id, { isSecret: true }, true)) values[`${id} is secret`] = true
    },
    async setTimer({ phone, letter, name }) {
      const [member, seconds] = [`morning-${letter}`, Number(name.slice(1)) + 1]
      if (await phone.setTimer('morning', member, seconds)) values[`timer of ${member}`] = seconds
    },
    async pause({ phone }) {
      if (await phone.pause('swim')) values.swim = 'paused'
    },
    async tickPaused({ phone }) {
      const day = addDays(start, -1)
      if (await phone.mark('paused', day, success))
        values[`paused on ${formatDateId(day)}`] = success
    },
    async resume({ phone }) {
      if (!(await phone.resume('paused'))) return
      values.paused = 'running'
      // The other paused days do not count as failures.
      values[`paused on ${formatDateId(addDays(start, -2))}`] = disabled
    },
    async finishHabit({ phone, days, chance }) {
      await phone.mark('over', chance(days), success)
      if (await phone.finishHabit('over')) values.over = 'over'
    },
    async deleteHabit({ phone, days, chance }) {
      await phone.mark('old', chance(days), success)
      if (await phone.deleteHabit('old')) gone.push('old')
    },
    async addTodo({ phone, letter, name, days, chance }) {
      await phone.addTodo(name, chance(days))
      todos[letter].push(name)
      values[name] = TodoStatus.empty
    },
    async markTodo({ phone, letter, chance }) {
      const [id, status] = [chance(todos[letter]), chance([TodoStatus.success, TodoStatus.empty])]
      if (id && (await phone.markTodo(id, status))) values[id] = status
    },
    async deleteTodo({ phone }) {
      await phone.markTodo('bread', TodoStatus.success)
      if (await phone.deleteTodo('bread')) gone.push('bread')
    },
  }
}
