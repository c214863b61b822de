import { useEffect, useEffectEvent, useRef } from 'react'
import { type Cue, getCue, getRemaining, withoutEmoji } from '#/domain/routines/group-run'
import { getCurrentLanguage } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { speak, stopSpeaking } from '#/platform/speech'
import { describeCue } from './announcements'
import type { Playing } from './use-group-run'

/** Lets the screen show the new member first. */
const START_DELAY = 500

/** Says each cue of a member once, and only while it is true. */
export function useVoiceCues(playing: Playing, remaining: number, isVoiceOn: boolean): void {
  const { run, member, nextTitle, isRecording } = playing
  const said = useRef(new Set<string>())
  const isSpeaking = isVoiceOn && !isRecording
  const cue = isSpeaking ? getCue(run.planned, remaining) : null

  const say = useEffectEvent((due: Cue) => {
    const key = `${member.id} ${due}`
    // The phone may have slept since the cue came due.
    if (said.current.has(key) || getCue(run.planned, getRemaining(run, Date.now())) !== due) return
    said.current.add(key)
    const text = describeCue(due, withoutEmoji(member.title), nextTitle && withoutEmoji(nextTitle))
    speak(text, { language: getCurrentLanguage() })
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: the next member has cues of its own
  useEffect(() => {
    if (!cue) return
    const timer = setTimeout(() => say(cue), cue === 'start' ? START_DELAY : 0)
    return () => clearTimeout(timer)
  }, [cue, member.id])

  // biome-ignore lint/correctness/useExhaustiveDependencies: a member's cue ends with its turn
  useEffect(() => {
    if (isSpeaking) return () => inBackground(stopSpeaking(), 'stopSpeaking')
  }, [isSpeaking, member.id])
}
