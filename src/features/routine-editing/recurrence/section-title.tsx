/*
 * Headline with the heading role; props come last, so callers can override both defaults.
 */
import { gray90 } from '#/ui/colors'
import { Headline3, type TypographyProps } from '#/ui/typography'

export const SectionTitle = (props: TypographyProps) => (
  <Headline3 role="heading" color={gray90} {...props} />
)
