import { useEffect, useEffectEvent, useRef } from 'react'
import { type Cue, getCue, getRemaining, withoutEmoji } from '#/domain/routines/group-run'
import { getCurrentLanguage } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { speak, stopSpeaking } from '#/platform/speech'
import { describeCue } from './announcements'
import type { Playing } from './use-group-run'

/** Lets the screen show the new member first. */
const START_DELAY = 500

/** Speaks each cue of a member once, and skips it if it is out of date. */
export function useVoiceCues(playing: Playing, remaining: number, isVoiceOn: boolean): void {
  const { run, member, nextTitle, isRecording } = playing
  const said = useRef(new Set<string>())
  const isSpeaking = isVoiceOn && !isRecording
  const cue = isSpeaking ? getCue(run.planned, remaining) : null

  const say = useEffectEvent((due: Cue) => {
    const key = `${member.id} ${due}`
    // The device may have been asleep since the cue was due.
    if (said.current.has(key) || getCue(run.planned, getRemaining(run, Date.now())) !== due) return
    said.current.add(key)
    const text = describeCue(due, withoutEmoji(member.title), nextTitle && withoutEmoji(nextTitle))
    speak(text, { language: getCurrentLanguage() })
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: each member has its own cues
  useEffect(() => {
    if (!cue) return
    const timer = setTimeout(() => say(cue), cue === 'start' ? START_DELAY : 0)
    return () => clearTimeout(timer)
  }, [cue, member.id])

  // biome-ignore lint/correctness/useExhaustiveDependencies: a cue stops when its member ends
  useEffect(() => {
    if (isSpeaking) return () => inBackground(stopSpeaking(), 'stopSpeaking')
  }, [isSpeaking, member.id])
}
