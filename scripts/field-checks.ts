/**
 * Generates the hosted rules that limit what a write can store. Compiled rules can have 250 kB, and
 * a request can evaluate a thousand expressions, so the checks are written to need little of both.
 * The tests against the vendor's server measure this, and `check-deployables.ts` estimates it.
 */
import { type Bound, LONGEST_ADDRESS, MOST_ANSWERS, MOST_VALUES, SEPARATOR } from '#/domain/bounds'
import type { Shape } from '#cloud/access-conditions'

/** Rules of 160 kB have already been refused. */
export const MOST_COMPILED_BYTES = 150_000
/** Expressions that every request must leave unused, enough for about thirty new fields. */
export const SPARE_EXPRESSIONS = 150

export const quote = (text: string) => `'${text.replace(/[\\']/g, '\\$&')}'`
export const list = (texts: string[]) => `[${texts.map(quote).join(', ')}]`

const joinedAnswers = Array.from({ length: MOST_ANSWERS }, (_, i) => `partsAt(value, ${i})`).reduce(
  (joined, parts) => `${joined}.concat(${parts})`,
)

/**
 * A chain of a hundred expressions is too deep, so short fields are joined and measured together. A
 * value that cannot be joined raises an error, which denies the write. Each check starts with a
 * condition that most documents meet. It ends with `leaves`, because unchanged fields can be older
 * than the bounds.
 */
export const measures = `\
    function changes() {
      let change = request.resource.data.diff(resource == null ? {} : resource.data);
      return change.addedKeys().union(change.changedKeys());
    }
    function leaves(name) { return !(name in changes()); }
    function moment(name) {
      let value = request.resource.data.get(name, null);
      return value == null || value is timestamp || leaves(name);
    }
    function text(name, most) {
      let value = request.resource.data.get(name, '');
      return [value].join('').size() <= most
        || value is string && value.size() <= resource.data[name].size()
        || leaves(name);
    }
    function list(name, most) {
      let value = request.resource.data.get(name, null);
      return value == null || value.join('${SEPARATOR}').size() <= most || leaves(name);
    }
    function address(name, pattern) {
      let value = request.resource.data.get(name, null);
      return value == null || value == ''
        || value.size() <= ${LONGEST_ADDRESS} && value.matches(pattern)
        || leaves(name);
    }
    function parts(value) { return value.keys().concat(value.values()); }
    function map(name, most) {
      let value = request.resource.data.get(name, null);
      return value == null || parts(value).join(',').size() <= most || leaves(name);
    }
    function datedMap(name, most, dated) {
      let value = request.resource.data.get(name, {});
      let moment = value.get(dated, null);
      return (moment == null || moment is timestamp)
        && value.keys().concat(value.values().removeAll([moment])).join(',').size() <= most
        || leaves(name);
    }
    function partsAt(value, i) { return value.size() > i ? parts(value[i]) : []; }
    function maps(name, most) {
      let value = request.resource.data.get(name, []);
      return value.size() <= ${MOST_ANSWERS} && ${joinedAnswers}.join(',').size() <= most
        || leaves(name);
    }`

function printBound(name: string, bound: Bound | 'moment'): string {
  if (bound === 'moment') return `moment('${name}')`
  if ('text' in bound) return `text('${name}', ${bound.text})`
  if ('address' in bound) return `address('${name}', ${quote(bound.address)})`
  if ('list' in bound) return `list('${name}', ${bound.list})`
  if ('maps' in bound) return `maps('${name}', ${bound.maps})`
  return bound.moment
    ? `datedMap('${name}', ${bound.map}, ${quote(bound.moment)})`
    : `map('${name}', ${bound.map})`
}

function printCheck(shape: Shape): string {
  const names = Object.keys(shape)
  const short = names.filter(name => shape[name] === 'value')
  const conditions = [
    `changes().hasOnly(${list(names)})`,
    `[${short.map(name => `data.get('${name}', '')`).join(', ')}].join('').size() <= ${MOST_VALUES}`,
    ...names.flatMap(name => (shape[name] === 'value' ? [] : printBound(name, shape[name]!))),
  ]
  return `let data = request.resource.data;
      return ${conditions.join('\n        && ')};`
}

/** Prints each distinct check once, as a function. */
export class FieldChecks {
  private readonly names = new Map<string, string>()

  call(shape: Shape): string {
    const check = printCheck(shape)
    if (!this.names.has(check)) this.names.set(check, `fits${this.names.size + 1}`)
    return `${this.names.get(check)}()`
  }

  print(): string[] {
    return [...this.names].map(([check, name]) => `    function ${name}() {\n      ${check}\n    }`)
  }
}
