/** Generates the access rules and the indexes of the hosted database. */
import { readFileSync, writeFileSync } from 'node:fs'
import { APP_NAME, INVISIBLE } from '#/domain/people/profile-form'
import {
  type AccessRow,
  accessTable,
  commonConditions,
  conditionOf,
  shownByName,
} from '#cloud/access'
import type { Condition, Elsewhere, Operand } from '#cloud/access-conditions'
import { type IndexRow, indexTable, sparselyIndexed } from '#cloud/indexes'
import { FieldChecks, list, measures, quote } from './field-checks'

/**
 * Shared by the whole script: printWhole calls it for conditions on the fields, and the rules
 * print its functions after all conditions have been turned into text.
 */
const checks = new FieldChecks()
/**
 * Finds a common condition by identity. An equal object that is written out elsewhere is not
 * found, and is printed in full.
 */
const commonNames = new Map<Condition, string>(
  Object.entries(commonConditions).map(([name, condition]) => [condition, name]),
)

/**
 * Here, stored means the document before the write and written the one after it. A joined operand
 * of the path part uid and the caller becomes uid + request.auth.uid.
 */
function printOperand(operand: Operand): string {
  switch (operand.from) {
    case 'caller':
      return 'request.auth.uid'
    case 'session':
      return 'request.auth.token.auth_time'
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

/**
 * The $( ) stays in the text for the rules to fill in. Collection users with the caller as id
 * gives /databases/$(database)/documents/users/$(request.auth.uid).
 */
const printPath = ({ collection, id }: Elsewhere): string =>
  `/databases/$(database)/documents/${collection}/$(${printOperand(id)})`

/**
 * Cuts year, month and day out of the id by position. The pattern is tested first, because int()
 * fails on text that is not a number.
 */
function printDayOfPath(name: string, field: string): string {
  const parts = ['0:4', '5:7', '8:10'].map(range => `int(${name}[${range}])`)
  const isDay = `request.resource.data.${field} == timestamp.date(${parts.join(', ')})`
  return `${name}.matches('[0-9]{4}-[0-9]{2}-[0-9]{2}') && ${isDay}`
}

/** The path's placeholders that the condition uses. They become the function's parameters. */
const partsOfPath = (condition: Condition): string => {
  // Searches the condition's JSON, so it depends on the order of keys: an operand of the path must
  // have from directly before name. Duplicates are dropped and the first appearance sets the
  // order, which makes a function's parameters agree with the arguments in its calls.
  const found = JSON.stringify(condition).matchAll(/"from":"path","name":"(\w+)"/g)
  return [...new Set([...found].map(([, name]) => name))].join(', ')
}

function printCondition(condition: Condition): string {
  if (condition === shownByName) return 'shown(resource.data.userUid)'
  const name = commonNames.get(condition)
  return name ? `${name}(${partsOfPath(condition)})` : printWhole(condition)
}

/**
 * The text conditions must be compared first, because the in operator throws on a string.
 */
function printWhole(condition: Condition): string {
  if (condition === 'everybody') return 'true'
  if (condition === 'nobody') return 'false'
  if (condition === 'signedIn') return 'request.auth != null'
  if (condition === 'skipsNothing') return 'skipsNothing()'
  if ('all' in condition) return condition.all.map(printCondition).join(' && ')
  // The parentheses keep the group together inside an all, as in a && (b || c). An all needs none,
  // because && binds more tightly than ||.
  if ('some' in condition) return `(${condition.some.map(printCondition).join(' || ')})`
  if ('not' in condition) return `!(${printCondition(condition.not)})`
  if ('same' in condition) return condition.same.map(printOperand).join(' == ')
  // A field that is missing and one that is null both count as empty.
  if ('leavesEmpty' in condition)
    return `request.resource.data.get(${quote(condition.leavesEmpty)}, null) == null`
  if ('movesBack' in condition || 'movesOn' in condition) {
    const field = 'movesBack' in condition ? condition.movesBack : condition.movesOn
    // The new value comes first, then the old one. For movesBack, inOrder thus tests new <= old;
    // movesOn reverses the two. Either value being null passes.
    const moments = ['request.resource', 'resource'].map(
      document => `${document}.data.get(${quote(field)}, null)`,
    )
    return `inOrder(${('movesBack' in condition ? moments : moments.reverse()).join(', ')})`
  }
  if ('isNickname' in condition) return `isNickname(request.resource.data.${condition.isNickname})`
  if ('dayOfPath' in condition) return printDayOfPath(condition.dayOfPath, condition.field)
  if ('exists' in condition) return `exists(${printPath(condition.exists)})`
  if ('flagged' in condition)
    return `flagged(${printPath(condition.flagged)}, ${quote(condition.field)})`
  if ('fits' in condition) return checks.call(condition.fits)
  // With keeps, the listed fields must not change, while changesOnly forbids changes to fields
  // outside its list.
  return 'keeps' in condition
    ? `!touched().hasAny(${list(condition.keeps)})`
    : `touched().hasOnly(${list(condition.changesOnly)})`
}

function printRow(row: AccessRow): string {
  // Groups actions by the text of their condition, so that get and list with the same condition
  // share one allow line.
  const actions = new Map<string, string[]>()
  for (const action of ['get', 'list', 'create', 'update', 'delete'] as const) {
    const condition = printCondition(conditionOf(row, action))
    actions.set(condition, [...(actions.get(condition) ?? []), action])
  }
  // The rules deny what no line allows, so actions for nobody need no line.
  actions.delete('false')
  const lines = [...actions].map(
    ([condition, allowed]) => `      allow ${allowed.join(', ')}: if ${condition};`,
  )
  const match = [`    match /${row.path} {`, ...lines, '    }']
  if (!row.group) return match.join('\n')

  // A query across all collections of a name needs a match at any depth. The path
  // users/{uid}/posts/{id} gives /{above=**}/posts/{id}, so the group's condition can use id but
  // not uid.
  const ending = row.path.split('/').slice(-2).join('/')
  const allowed = `      allow list: if ${printCondition(conditionOf(row, 'group'))};`
  return [...match, `    match /{above=**}/${ending} {`, allowed, '    }'].join('\n')
}

const places = accessTable.map(printRow)
/**
 * The body comes from printWhole, because printCondition would find the condition's own name and
 * make the function call itself.
 */
const commonFunctions = [...commonNames].map(
  ([condition, name]) =>
    `    function ${name}(${partsOfPath(condition)}) { return ${printWhole(condition)}; }`,
)

/**
 * The small functions at the top are the ones that printWhole writes calls to. isNickname wants
 * something left after removing invisible characters, and refuses the app's name in upper or lower
 * case anywhere in the text.
 */
const rules = `// Written by scripts/write-access-rules.ts from cloud/access.ts.
rules_version = '2';
service cloud.firestore {
  match /databases/{database}/documents {
    function touched() { return request.resource.data.diff(resource.data).affectedKeys(); }
    function inOrder(one, next) { return one == null || next == null || one <= next; }
    function skipsNothing() { return request.query.get('offset', 0) in [0, null]; }
    function isNickname(name) { return name.replace(${quote(INVISIBLE)}, '') != '' && !name.matches(${quote(`(?is).*(${APP_NAME}).*`)}); }
    function flagged(path, name) { return exists(path) && get(path).data.get(name, false) == true; }
${[...commonFunctions, measures, ...checks.print(), ...places].join('\n')}
  }
}
`

function printIndex({ collection, group, fields }: IndexRow): object {
  return {
    collectionGroup: collection,
    queryScope: group ? 'COLLECTION_GROUP' : 'COLLECTION',
    fields: fields.map(text => {
      // A field is written as its path and an optional kind: "createdAt desc" is descending, "tags
      // contains" indexes the members of an array, and a path alone is ascending.
      const [fieldPath, kind] = text.split(' ')
      if (kind === 'contains') return { fieldPath, arrayConfig: 'CONTAINS' }
      return { fieldPath, order: kind === 'desc' ? 'DESCENDING' : 'ASCENDING' }
    }),
  }
}

/** Lists all indexes of the field, because an override replaces the automatic ones. */
const printField = ({ collection, group, fields: [fieldPath] }: IndexRow): object => ({
  collectionGroup: collection,
  fieldPath,
  indexes: [
    { order: 'ASCENDING', queryScope: 'COLLECTION' },
    { order: 'DESCENDING', queryScope: 'COLLECTION' },
    ...(group
      ? [
          { arrayConfig: 'CONTAINS', queryScope: 'COLLECTION' },
          { order: 'ASCENDING', queryScope: 'COLLECTION_GROUP' },
        ]
      : []),
  ],
})

/**
 * An empty list of indexes turns off the automatic ones for a field. Fields with an index row of
 * their own are left out here, because printField writes their override.
 */
function printExemptions(collectionGroup: string): object[] {
  const isAsked = (field: string) =>
    indexTable.some(row => row.collection === collectionGroup && row.fields.join() === field)
  // The last but one part of a path is the collection's name, as posts in users/{uid}/posts/{id}.
  // Without a matching row there are no exemptions.
  const row = accessTable.find(({ path }) => path.split('/').at(-2) === collectionGroup)
  return Object.keys(row?.holds ?? {})
    .filter(field => !isAsked(field))
    .map(fieldPath => ({ collectionGroup, fieldPath, indexes: [] }))
}

const isOfOneField = ({ fields }: IndexRow) => fields.length === 1

/**
 * Firestore manages indexes of one field as overrides, and only those of several fields as
 * composite indexes.
 */
const indexes = {
  indexes: indexTable.filter(row => !isOfOneField(row)).map(printIndex),
  fieldOverrides: [
    ...sparselyIndexed.flatMap(printExemptions),
    ...indexTable.filter(isOfOneField).map(printField),
  ],
}

export const deployables = {
  'cloud/firestore.rules': rules,
  'cloud/firestore.indexes.json': `${JSON.stringify(indexes, null, 2)}\n`,
}

// Importing deployables writes nothing; only running this script does. With --check it compares
// the files instead, and goes on after a difference so that both are reported.
if (process.argv[1]?.endsWith('write-access-rules.ts')) {
  const checksOnly = process.argv.includes('--check')
  for (const [path, content] of Object.entries(deployables)) {
    if (!checksOnly) writeFileSync(path, content)
    else if (readFileSync(path, 'utf8') !== content) {
      console.error(`${path} is out of date. Please run "npm run build:rules".`)
      process.exitCode = 1
    }
  }
}
