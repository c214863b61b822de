/** Writes what the hosted database needs: its access rules and its indexes. */
import { writeFileSync } from 'node:fs'
import { type Bound, LONGEST_ADDRESS, MOST_ANSWERS, MOST_VALUES, SEPARATOR } from '#/domain/bounds'
import { type AccessRow, accessTable, conditionOf } from '#cloud/access'
import type { Condition, Elsewhere, Operand, Shape } from '#cloud/access-conditions'
import { type IndexRow, indexTable } from '#cloud/indexes'

const CHANGED = 'request.resource.data.diff(resource.data).affectedKeys()'

const quote = (text: string) => `'${text.replace(/[\\']/g, '\\$&')}'`
const list = (texts: string[]) => `[${texts.map(quote).join(', ')}]`

function printOperand(operand: Operand): string {
  switch (operand.from) {
    case 'caller':
      return 'request.auth.uid'
    case 'path':
      return operand.name
    case 'stored':
      return `resource.data.${operand.name}`
    case 'written':
      return `request.resource.data.${operand.name}`
    case 'literal':
      return typeof operand.value === 'string' ? quote(operand.value) : String(operand.value)
    case 'joined':
      return operand.parts.map(printOperand).join(' + ')
  }
}

const printPath = ({ collection, id }: Elsewhere): string =>
  `/databases/$(database)/documents/${collection}/$(${printOperand(id)})`

function printDayOfPath(name: string, field: string): string {
  const parts = ['0:4', '5:7', '8:10'].map(range => `int(${name}[${range}])`)
  const isDay = `request.resource.data.${field} == timestamp.date(${parts.join(', ')})`
  return `${name}.matches('[0-9]{4}-[0-9]{2}-[0-9]{2}') && ${isDay}`
}

function printCondition(condition: Condition): string {
  if (condition === 'everybody') return 'true'
  if (condition === 'nobody') return 'false'
  if (condition === 'signedIn') return 'request.auth != null'
  if ('all' in condition) return condition.all.map(printCondition).join(' && ')
  if ('some' in condition) return `(${condition.some.map(printCondition).join(' || ')})`
  if ('not' in condition) return `!(${printCondition(condition.not)})`
  if ('same' in condition) return condition.same.map(printOperand).join(' == ')
  if ('leavesEmpty' in condition)
    return `request.resource.data.get(${quote(condition.leavesEmpty)}, null) == null`
  if ('movesBack' in condition) {
    const [before, after] = ['resource', 'request.resource'].map(
      document => `${document}.data.get(${quote(condition.movesBack)}, null)`,
    )
    return `(${before} == null || ${after} == null || ${after} <= ${before})`
  }
  if ('dayOfPath' in condition) return printDayOfPath(condition.dayOfPath, condition.field)
  if ('exists' in condition) return `exists(${printPath(condition.exists)})`
  if ('flagged' in condition) {
    const path = printPath(condition.flagged)
    return `exists(${path}) && get(${path}).data.get(${quote(condition.field)}, false) == true`
  }
  if ('fits' in condition) return 'fits(request.resource.data, changes())'
  return 'keeps' in condition
    ? `!${CHANGED}.hasAny(${list(condition.keeps)})`
    : `${CHANGED}.hasOnly(${list(condition.changesOnly)})`
}

/**
 * A request may evaluate a thousand expressions, and a chain of a hundred is too deep. So what joins
 * is measured together: texts, numbers and flags do, anything else is an error there and refuses.
 */
const measures = `
    function changes() {
      let change = request.resource.data.diff(resource == null ? {} : resource.data);
      return change.addedKeys().union(change.changedKeys());
    }
    function moment(value) { return value == null || value is timestamp; }
    function text(name, most) {
      let value = request.resource.data[name];
      return [value].join('').size() <= most
        || value is string && value.size() <= resource.data[name].size();
    }
    function list(value, most) { return value == null || value.join('${SEPARATOR}').size() <= most; }
    function address(value, pattern) {
      return value == null || value == '' || value.size() <= ${LONGEST_ADDRESS} && value.matches(pattern);
    }
    function parts(value) { return value.keys().concat(value.values()); }
    function map(value, most) { return value == null || parts(value).join(',').size() <= most; }
    function datedMap(value, most, name) {
      return moment(value.get(name, null))
        && value.keys().concat(value.values().removeAll([value.get(name, null)])).join(',').size() <= most;
    }
    function partsAt(value, i) { return value.size() > i ? parts(value[i]) : []; }
    function maps(value, most) {
      return value.size() <= ${MOST_ANSWERS}
        && partsAt(value, 0)${Array.from({ length: MOST_ANSWERS - 1 }, (_, i) => `.concat(partsAt(value, ${i + 1}))`).join('')}.join(',').size() <= most;
    }`

function printBound(name: string, bound: Bound | 'moment'): string {
  // Some names are words of the rules' language.
  const value = `data['${name}']`
  if (bound === 'moment') return `moment(${value})`
  if ('text' in bound) return `text('${name}', ${bound.text})`
  if ('address' in bound) return `address(${value}, ${quote(bound.address)})`
  if ('list' in bound) return `list(${value}, ${bound.list})`
  if ('maps' in bound) return `maps(${value}, ${bound.maps})`
  return bound.moment
    ? `datedMap(${value}, ${bound.map}, ${quote(bound.moment)})`
    : `map(${value}, ${bound.map})`
}

function printShape(shape: Shape): string {
  const short = Object.keys(shape).filter(name => shape[name] === 'value')
  const values = short.map(name => `'${name}' in changed ? data['${name}'] : ''`)
  const conditions = [
    `changed.hasOnly(${list(Object.keys(shape))})`,
    `[${values.join(', ')}].join('').size() <= ${MOST_VALUES}`,
    ...Object.entries(shape).flatMap(([name, bound]) =>
      bound === 'value' ? [] : `(!('${name}' in changed) || ${printBound(name, bound)})`,
    ),
  ]
  return `      function fits(data, changed) {
        return ${conditions.join('\n          && ')};
      }`
}

function printRow(row: AccessRow): string {
  const actions = new Map<string, string[]>()
  for (const action of ['get', 'list', 'create', 'update', 'delete'] as const) {
    const condition = printCondition(conditionOf(row, action))
    actions.set(condition, [...(actions.get(condition) ?? []), action])
  }
  actions.delete('false')
  const lines = [...actions].map(
    ([condition, allowed]) => `      allow ${allowed.join(', ')}: if ${condition};`,
  )
  const shape = row.holds ? [printShape(row.holds)] : []
  const match = [`    match /${row.path} {`, ...shape, ...lines, '    }']
  if (!row.group) return match.join('\n')

  const ending = row.path.split('/').slice(-2).join('/')
  const allowed = `      allow list: if ${printCondition(row.group)};`
  return [...match, `    match /{above=**}/${ending} {`, allowed, '    }'].join('\n')
}

const rules = `// Written by scripts/write-access-rules.ts from cloud/access.ts.
rules_version = '2';
service cloud.firestore {
  match /databases/{database}/documents {${measures}
${accessTable.map(printRow).join('\n')}
  }
}
`

function printIndex({ collection, group, fields }: IndexRow): object {
  return {
    collectionGroup: collection,
    queryScope: group ? 'COLLECTION_GROUP' : 'COLLECTION',
    fields: fields.map(text => {
      const [fieldPath, kind] = text.split(' ')
      if (kind === 'contains') return { fieldPath, arrayConfig: 'CONTAINS' }
      return { fieldPath, order: kind === 'desc' ? 'DESCENDING' : 'ASCENDING' }
    }),
  }
}

/** Names all indexes of the field, also those that it has by itself. */
const printField = ({ collection, fields: [fieldPath] }: IndexRow): object => ({
  collectionGroup: collection,
  fieldPath,
  indexes: [
    { order: 'ASCENDING', queryScope: 'COLLECTION' },
    { order: 'DESCENDING', queryScope: 'COLLECTION' },
    { arrayConfig: 'CONTAINS', queryScope: 'COLLECTION' },
    { order: 'ASCENDING', queryScope: 'COLLECTION_GROUP' },
  ],
})

const isOfOneField = ({ fields }: IndexRow) => fields.length === 1

const indexes = {
  indexes: indexTable.filter(row => !isOfOneField(row)).map(printIndex),
  fieldOverrides: indexTable.filter(isOfOneField).map(printField),
}

/** The files' contents by their path. */
export const deployables = {
  'cloud/firestore.rules': rules,
  'cloud/firestore.indexes.json': `${JSON.stringify(indexes, null, 2)}\n`,
}

if (process.argv[1]?.endsWith('write-access-rules.ts')) {
  for (const [path, content] of Object.entries(deployables)) writeFileSync(path, content)
}
