import { useState } from 'react'
import { Platform } from 'react-native'
import { t } from '#/localization/translation'
import { gray60, gray100 } from '#/ui/colors'
import { Pressable } from '#/ui/pressable'
import { Paragraph2 } from '#/ui/typography'

const COLLAPSED_LINES = 2
const OPEN_LINES = 10
const LONG_TEXT = 55

/** A user's introduction. A press expands or collapses it. */
export function Introduction({ text }: { text: string }) {
  const [isCollapsed, setIsCollapsed] = useState(true)
  return (
    <Pressable
      role="button"
      aria-expanded={!isCollapsed}
      onPress={() => setIsCollapsed(!isCollapsed)}
    >
      <Paragraph2
        // Selectable text can swallow the press, and in native apps always does.
        selectable={Platform.OS === 'web' && !isCollapsed}
        color={gray100}
        numberOfLines={isCollapsed ? COLLAPSED_LINES : OPEN_LINES}
        style={{ fontSize: 15 }}
      >
        {text || t('PROFILE_CARD_EMPTY_INFO_MESSAGE')}
      </Paragraph2>
      {isCollapsed && text.length > LONG_TEXT && (
        <Paragraph2 color={gray60}>{t('PROFILE_INTRODUCTION_MORE_BUTTON')}</Paragraph2>
      )}
    </Pressable>
  )
}
