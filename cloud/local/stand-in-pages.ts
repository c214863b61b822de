/**
 * Builds the small HTML pages that stand in for outside services. One function renders a form from
 * a list of fields and buttons, and another renders the page that hands the answer back to the
 * window that opened it. Both only return text, so routing and the meaning of the submitted values
 * are left to the caller.
 */
export interface Field {
  name: string
  label: string
  type?: 'email'
  required?: boolean
  example?: string
  choices?: string[]
}

const style = `
  :root { color-scheme: light dark; font: 16px/1.5 system-ui, sans-serif }
  body { max-width: 380px; margin: 0 auto; padding: 24px 20px }
  h1 { margin: 0; font-size: 22px }
  p { margin: 8px 0 20px; opacity: .7 }
  label, input, select, button { display: block; box-sizing: border-box; width: 100%; font: inherit }
  input, select, button { margin: 2px 0 10px; padding: 10px 12px; border: 1px solid #8886; border-radius: 8px }
  button { background: none; cursor: pointer }
  button:first-of-type { margin-top: 20px; border: 0; background: #18cd72; color: #000; font-weight: 600 }
`

/**
 * Choices take precedence: a field that has them becomes a select, and its type, example and
 * required flag have no effect.
 */
function renderField({ name, label, type, required, example = '', choices }: Field): string {
  const control = choices
    ? `<select id="${name}" name="${name}">${choices.map(choice => `<option>${choice}`).join('')}</select>`
    : `<input id="${name}" name="${name}" type="${type ?? 'text'}" placeholder="${example}" ${required ? 'required' : ''}>`
  return `<label for="${name}">${label}</label>${control}`
}

interface Form {
  title: string
  fields: Field[]
  buttons?: { label: string; value: string }[]
}

/**
 * The form has no action, so it posts to its own address and keeps the query. Cancel skips
 * validation and therefore works while required fields are empty.
 */
export const formPage = ({
  title,
  fields,
  buttons = [{ label: 'Continue', value: 'continue' }],
}: Form): string => `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Stand-in for ${title}</title>
<style>${style}</style>
<h1>Stand-in for ${title}</h1>
<p>This page belongs to the local cloud. It checks nothing, and nothing leaves this machine.</p>
<form method="post">
  ${fields.map(renderField).join('')}
  ${buttons.map(({ label, value }) => `<button name="choice" value="${value}">${label}</button>`).join('')}
  <button name="choice" value="cancel" formnovalidate>Cancel</button>
</form>`

/**
 * JSON gives a valid script string. Escaping "<" keeps a text that contains "</script>" from
 * ending the element early.
 */
const inScript = (text: string): string => JSON.stringify(text).replaceAll('<', '\\u003c')

/** Sends the answer to the app's window, which then closes this one. */
export const answerPage = (answer: string, origin: string): string =>
  `<!doctype html><script>opener.postMessage(${inScript(answer)}, ${inScript(origin)})</script>`
