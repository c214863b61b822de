import type { SpawnOptions } from 'node:child_process'

export function giveUp(text: string): never
export function run(program: string, parameters: string[], options?: SpawnOptions): Promise<boolean>
export function startProgress(describe: () => string): () => void
export function installPackages(): Promise<void>
