/** A newcomer's way through the questionnaire, in English. */
import type { Phone } from './helpers'

export class Newcomer {
  constructor(readonly phone: Phone) {}

  heading = (name: string | RegExp) => this.phone.page.getByRole('heading', { name })
  button = (name: string | RegExp) => this.phone.page.getByRole('button', { name })
  box = (name: string) => this.phone.page.getByRole('checkbox', { name })

  /** Waits for the question first, because the previous one can offer the same answer. */
  async answer(question: string | RegExp, choice: string): Promise<void> {
    await this.heading(question).waitFor()
    await this.button(choice).tap()
  }

  async pick(...titles: string[]): Promise<void> {
    for (const title of titles) await this.box(title).tap()
  }

  /** From a fresh browser to the first question. */
  async begin(path?: string): Promise<void> {
    await this.phone.open(path)
    await this.phone.passIntro()
    await this.button("Let's start").tap()
    await this.heading('get up?').waitFor()
  }

  /** From the first question to the evening's picker, with a glass of water every morning. */
  async describeDay(): Promise<void> {
    await this.answer('get up?', '6:00 - 7:00')
    await this.answer('free time', '30 minutes')
    await this.pick('Drink a glass of water')
    await this.button('All picked').tap()
    await this.answer('afternoons', 'Work')
    await this.answer('energy in the evening', 'Not bad')
    await this.answer('fall asleep', '11:00 - 12:00')
  }

  /** From the evening's picker to where the variants of the experiment differ. */
  async passAppeal(): Promise<void> {
    await this.button('All picked').tap()
    await this.answer('new habits', 'Sometimes')
    await this.answer('hear about', 'Web search')
    await this.answer('You can do it', 'Next')
  }

  async agreeWithStatements(): Promise<void> {
    for (const statement of ['low on energy', 'tidy', 'in a rush', 'slip away', 'forgetting'])
      await this.answer(statement, 'Yes')
  }

  /** From the last question to the suggestions. */
  async chooseTheme(): Promise<void> {
    await this.answer('theme', 'Start the morning refreshed')
    await this.button('Get my suggestions').tap()
    await this.heading('Your routines are ready').waitFor()
  }
}
