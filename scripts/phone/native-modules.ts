/**
 * Mocks the native modules that a build links, with methods that return a value of the declared
 * type. React Native's modules are declared in the sources for its code generator, Expo's in their
 * Swift and Kotlin.
 */
import { execFileSync } from 'node:child_process'
import { readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'

export type Platform = 'ios' | 'android'
export type NativeModules = Record<string, Record<string, unknown>>

/**
 * An ES module has no require of its own. readReactModules also needs one to load package.json
 * files from paths that are known only at run time.
 */
const require = createRequire(import.meta.url)
const codegen = require('@react-native/codegen/lib/cli/combine/combine-js-to-schema')
// Must run before readExpoModules, which builds on globalThis.expo.NativeModule and
// globalThis.expo.SharedObject.
require('expo-modules-core/src/polyfill/dangerous-internal').installExpoGlobalPolyfill()

/** Lists what the builds link, because `react-native.config.js` leaves out some packages. */
const autolink = (command: 'react-native-config' | 'resolve', platform: Platform) =>
  JSON.parse(
    execFileSync(
      process.execPath,
      ['node_modules/expo/bin/autolinking', command, '--json', '--platform', platform],
      { encoding: 'utf8', maxBuffer: 2 ** 26 },
    ),
  )

interface Type {
  type: string
  name?: string
  elementType?: Type
  returnTypeAnnotation?: Type
  properties?: { name: string; typeAnnotation: Type }[]
}

interface DeclaredModule {
  type: string
  moduleName: string
  /**
   * The module's named types. sampleOf looks them up when a method's type refers to one by name.
   */
  aliasMap: Record<string, Type>
  spec: { methods: { name: string; typeAnnotation: Type }[] }
}

/** Returns a value of the type, or undefined for types that have not been needed yet. */
function sampleOf(type: Type | undefined, aliases: Record<string, Type>): unknown {
  // Recurses through promises, aliases and object properties. A promise of an object with one
  // number property n gives a promise of { n: 1 }. A missing type gives undefined, like an
  // unlisted one.
  switch (type?.type) {
    case 'StringTypeAnnotation':
      return ''
    case 'NumberTypeAnnotation':
      return 1
    case 'BooleanTypeAnnotation':
      return false
    case 'ArrayTypeAnnotation':
      return []
    case 'NullableTypeAnnotation':
      return null
    case 'PromiseTypeAnnotation':
      return Promise.resolve(sampleOf(type.elementType, aliases))
    case 'TypeAliasTypeAnnotation':
      return sampleOf(aliases[type.name!], aliases)
    case 'GenericObjectTypeAnnotation':
    case 'ObjectTypeAnnotation': {
      const values = type.properties?.map(({ name, typeAnnotation }) => [
        name,
        sampleOf(typeAnnotation, aliases),
      ])
      return Object.fromEntries(values ?? [])
    }
  }
}

function readReactModules(platform: Platform): NativeModules {
  const { reactNativePath, dependencies } = autolink('react-native-config', platform)
  const folders = Object.values<{ root: string }>(dependencies).flatMap(({ root }) => {
    // Packages without a codegenConfig declare nothing for the generator, so the empty array drops
    // them from the list.
    const { codegenConfig } = require(join(root, 'package.json'))
    return codegenConfig ? join(root, codegenConfig.jsSrcsDir) : []
  })
  const { modules } = codegen.combineSchemasInFileList(
    [join(reactNativePath, 'src'), ...folders],
    platform,
  )
  const declared = Object.values<DeclaredModule>(modules)
  // Methods ignore their arguments and build the sample anew on each call, so a caller that
  // changes a returned object does not affect the next call.
  return Object.fromEntries(
    declared
      .filter(({ type }) => type === 'NativeModule')
      .map(({ moduleName, aliasMap, spec }) => [
        moduleName,
        Object.fromEntries(
          spec.methods.map(({ name, typeAnnotation }) => [
            name,
            () => sampleOf(typeAnnotation.returnTypeAnnotation, aliasMap),
          ]),
        ),
      ]),
  )
}

/** Matches `Name("ExpoHaptics")`, `AsyncFunction("impactAsync")`, `Class(VideoPlayer::class)`. */
const definition = /\b(Name|(?:Async)?Function|Class)(?:<.*?>)?\(\s*"?(\w+)/g

function readExpoModules(platform: Platform): NativeModules {
  const { modules } = autolink('resolve', platform)
  // An entry lists its folders under pods or projects, so the absent one defaults to an empty
  // list.
  const folders: string[] = modules.flatMap(
    ({ pods = [], projects = [] }: Record<string, Record<string, string>[]>) =>
      [...pods, ...projects].map(({ podspecDir, sourceDir }) => podspecDir ?? sourceDir),
  )
  const found: NativeModules = {}
  for (const folder of folders)
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (!/\.(swift|kt)$/.test(file)) continue
      // Starts afresh in each file, so that functions found before the file's first Name do not
      // end up in the previous file's module. They land in this object, which is not in the
      // result.
      let module: NativeModules[string] = {}
      // Relies on the order in the source: a Name opens a module and the matches after it become
      // its members. Name("ExpoHaptics") followed by AsyncFunction("impactAsync") gives
      // found.ExpoHaptics.impactAsync, which resolves to null.
      for (const [, kind, name] of readFileSync(join(folder, file), 'utf8').matchAll(definition)) {
        if (kind === 'Name') {
          module = Object.assign(new globalThis.expo.NativeModule(), {} as NativeModules[string])
          found[name!] = module
        } else if (kind === 'Class') module[name!] = class extends globalThis.expo.SharedObject {}
        else module[name!] = kind === 'Function' ? () => undefined : async () => null
      }
    }
  return found
}

/**
 * launch.ts assigns its own answers onto these module objects, so they must stay mutable and keep
 * the native names as keys.
 */
export const readNativeModules = (platform: Platform) => ({
  react: readReactModules(platform),
  expo: readExpoModules(platform),
})
