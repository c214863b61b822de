import { core } from '#/data/core'
import type { InteractionFlag, UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'

/** Records on the profile that the user did something for the first time. */
export function raiseFlag(
  profile: UserProfile | null,
  flag: keyof InteractionFlag,
  others: Partial<InteractionFlag> = {},
): void {
  if (!profile || profile.interactionFlag[flag]) return
  const flags = Object.entries({ [flag]: true, ...others }).map(([name, value]) => [
    `interactionFlag.${name}`,
    value,
  ])
  inBackground(core.user.updatePartial({ userUid: profile.userUid, ...Object.fromEntries(flags) }))
}
