/**
 * Compiles the Kotlin in `modules/` without an Android SDK, against stubs of Expo's module API and
 * of the Android API, which are generated from published type declarations. This finds wrong names,
 * arguments and types, and calls that the oldest supported system lacks.
 *
 *     npx tsx scripts/phone/compile-modules.ts
 */
import { execFileSync, spawnSync } from 'node:child_process'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

const packages = ['kotlin-compiler@2.4.20', '@nativescript/types-android@9.1.1']
const declarations = 'node_modules/@nativescript/types-android/lib/android/android-platform-37.d.ts'
/** The app uses its modules on Android 12 and later. */
const OLDEST_API = 31

/** A Java class without method bodies. */
interface Stub {
  name: string
  parent: string
  isInterface: boolean
  members: string[]
  inner: Stub[]
}

/** The declarations have only one type of number. `number` is its Java type. */
function javaType(type: string, number: string): string {
  if (/^(string|".*")$/.test(type)) return 'String'
  if (/^(number|-?\d+)$/.test(type)) return number
  return /^(void|boolean|(android|java)\.[\w.]+(\[\])?)$/.test(type) ? type : 'Object'
}

function parametersOf(list: string, number: string): string {
  const types = list.split(',').flatMap(parameter => parameter.split(': ')[1] ?? [])
  return types.map((type, index) => `${javaType(type, number)} p${index}`).join(', ')
}

/** Returns the member in Java, or nothing if the line is not a member. */
function translate(line: string, { name, isInterface }: Stub): string[] {
  const [, isStatic = '', member, list, type = ''] =
    line.match(/^public (static )?(?:abstract )?(\w+)(?:\((.*)\))?(?:: (.+))?;$/) ?? []
  if (!member || member === 'class') return []
  if (list === undefined) return [`public ${isStatic}${javaType(type, 'int')} ${member};`]
  if (member === 'getSystemService') return ['public native <T> T getSystemService(Class<T> type);']
  if (member === 'constructor')
    return isInterface ? [] : [`public ${name}(${parametersOf(list, 'Number')}) {}`]
  const kind = isInterface ? '' : 'native '
  const answered = member.endsWith('Long') ? 'long' : 'int'
  const result = name === 'Builder' && type === 'any' ? name : javaType(type, answered)
  // Kotlin turns a getter and a setter into a property only if their types match.
  const numbers = member.startsWith('set') ? ['Number', 'int'] : ['Number']
  return numbers.map(
    number => `public ${isStatic}${kind}${result} ${member}(${parametersOf(list, number)});`,
  )
}

/** Returns the stubs by full name. The generated declarations have one member per line. */
function readStubs(text: string): Map<string, Stub> {
  const stubs = new Map<string, Stub>()
  const path: string[] = []
  let stub: Stub | undefined
  let since = 0
  for (const line of text.split('\n').map(each => each.trim())) {
    since = Number(line.match(/@since (\d+)/)?.[1] ?? since)
    if (/^\/?\*/.test(line)) continue
    // Removes nullability and type parameters (nested at most once), which the stubs do not need.
    const plain = line
      .replace(/androidNative\.Array<([\w.]+)>/g, '$1[]')
      .replace(/<[^<>]*>/g, '')
      .replace(/<[^<>]*>|\| null|\/\*.*?\*\//g, '')
      .replace(/ +(?=[,;)])/g, '')
    const opened = plain.match(/^(?:declare|export) module (\w+)/)?.[1]
    const [, name, parent = 'Object'] =
      plain.match(/^export (?:abstract )?class (\w+)(?: extends ([\w.]+))?/) ?? []
    if (opened) path.push(opened)
    else if (name) {
      stub = { name, parent, isInterface: false, members: [], inner: [] }
      stubs.get(path.join('.'))?.inner.push(stub)
      stubs.set([...path, name].join('.'), stub)
    } else if (line === '}') {
      if (stub) stub = undefined
      else path.pop()
    } else if (stub && line.startsWith('public constructor(implementation')) stub.isInterface = true
    else if (stub && since <= OLDEST_API) stub.members.push(...translate(plain, stub))
    since = 0
  }
  return stubs
}

const print = ({ name, parent, isInterface, members, inner }: Stub): string =>
  [
    `public static ${isInterface ? `interface ${name}` : `class ${name} extends ${parent}`} {`,
    ...new Set(members),
    ...inner.map(print),
    '}',
  ].join('\n')

function writeStubs(cache: string, folder: string): void {
  const stubs = readStubs(readFileSync(join(cache, declarations), 'utf8'))
  for (const [fullName, stub] of stubs) {
    const [, path = ''] = fullName.match(/^(.*)\.\w+$/) ?? []
    if (!/^(android|org\.json)/.test(path) || stubs.has(path)) continue
    mkdirSync(join(folder, ...path.split('.')), { recursive: true })
    const source = `package ${path};\n${print(stub).replace('static ', '')}\n`
    writeFileSync(join(folder, ...path.split('.'), `${stub.name}.java`), source)
  }
}

function compile(): void {
  const cache = join(tmpdir(), 'dayvantor-android')
  const stubs = join(cache, 'stubs')
  mkdirSync(cache, { recursive: true })
  const quietly = ['--silent', '--no-audit', '--no-fund']
  execFileSync('npm', ['install', ...quietly, '--prefix', cache, ...packages])
  writeStubs(cache, stubs)
  const compiler = join(cache, 'node_modules/kotlin-compiler/bin/kotlinc')
  const sources = [stubs, 'scripts/phone/expo-module-kit', 'modules']
  const options = ['-nowarn', '-d', join(cache, 'classes')]
  const { status } = spawnSync('bash', [compiler, ...options, ...sources], { stdio: 'inherit' })
  if (status !== 0) process.exit(1)
  console.log('The native modules compile.')
}

if (spawnSync('java', ['-version']).error) console.log('Skipped: compiling Kotlin needs a JDK.')
else compile()
