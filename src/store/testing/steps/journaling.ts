/** Edits goals, the diary's questions and the profile. */
import { DEFAULT_TEMPLATE_LABELS } from '#/domain/diary/daily-retrospect'
import type { Intentions } from '#/store/testing/intentions'
import type { Steps } from './hand'

const [DELETED_QUESTION] = DEFAULT_TEMPLATE_LABELS as [string]

export const journaling = (intended: Intentions): Steps => {
  intended.edit('questions', [], DEFAULT_TEMPLATE_LABELS)
  return {
    async addToGoal({ phone, name, chance }) {
      const title = chance(['Marathon', 'Poem'])
      if (await phone.addToGoal(title, name)) intended.edit(`goal ${title}`, [], [name])
    },
    async pinGoal({ phone, chance }) {
      if (await phone.pinGoal(chance(['Marathon', 'Poem']))) intended.values['pinned goals'] = 1
    },
    async addQuestion({ phone, name }) {
      if (await phone.addQuestion(name)) intended.edit('questions', [], [name])
    },
    async deleteQuestion({ phone }) {
      if (await phone.deleteQuestion(DELETED_QUESTION))
        intended.edit('questions', [DELETED_QUESTION], [])
    },
    async setProfile({ phone, letter, name }) {
      const field = letter === 'a' ? 'introduction' : 'job'
      if (await phone.setProfile({ [field]: name })) intended.values[field] = name
    },
    tryProfile: ({ phone, chance }) => phone.tryProfile(chance(['introduction', 'job'])),
    async block({ phone, name }) {
      await phone.block(name)
      intended.edit('blocked', [], [name])
    },
    countDiary: ({ phone, days, chance }) => phone.countDiary(chance(days)),
  }
}
