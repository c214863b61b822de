// Written by scripts/icons.ts from art/icons. Plain icons: Phosphor Icons, MIT licence.
import { Circle, Ellipse, Path, Rect } from 'react-native-svg'
import { type DrawIcon, Icon, type IconProps } from './icon'

/**
 * A filled triangle that points right, with corners rounded by a radius of 8. It ignores `small`,
 * so tiny icons get the same path: a solid shape has no thin lines to lose.
 */
const drawArrowFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M181.66,133.66l-80,80A8,8,0,0,1,88,208V48a8,8,0,0,1,13.66-5.66l80,80A8,8,0,0,1,181.66,133.66Z"
  />
)
/**
 * `box` and `draw` follow the spread, so the props cannot replace them. This holds for the other
 * icons below as well. The path lies on a grid of 256 units: at the default size of 24 a unit is
 * 0.09375 points, and the triangle, 96 units wide, takes 9 points.
 */
export const ArrowFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawArrowFillIcon} />
)

/**
 * `Icon` passes `small` as true if the shorter side is below 16. The bolder path has lines of 24
 * units instead of 16. At size 12 they are 1.125 points wide, where the regular ones would be
 * 0.75. Both paths must show the same shape, or the icon would change with its size.
 */
const drawArrowLeftIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M168.49,199.51a12,12,0,0,1-17,17l-80-80a12,12,0,0,1,0-17l80-80a12,12,0,0,1,17,17L97,128Z"
    />
  ) : (
    <Path
      fill={color}
      d="M165.66,202.34a8,8,0,0,1-11.32,11.32l-80-80a8,8,0,0,1,0-11.32l80-80a8,8,0,0,1,11.32,11.32L91.31,128Z"
    />
  )
/**
 * The regular arrow reaches from 72 to 168, so its middle is 120 and not the box's 128. At size 24
 * that puts it 0.75 points left of the centre.
 */
export const ArrowLeftIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawArrowLeftIcon} />
)

const drawArrowRightIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M184.49,136.49l-80,80a12,12,0,0,1-17-17L159,128,87.51,56.49a12,12,0,1,1,17-17l80,80A12,12,0,0,1,184.49,136.49Z"
    />
  ) : (
    <Path
      fill={color}
      d="M181.66,133.66l-80,80a8,8,0,0,1-11.32-11.32L164.69,128,90.34,53.66a8,8,0,0,1,11.32-11.32l80,80A8,8,0,0,1,181.66,133.66Z"
    />
  )
/**
 * Without `fillColor`, or with an empty one, `Icon` uses gray80, here and for the other icons that
 * are drawn in one colour.
 */
export const ArrowRightIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawArrowRightIcon} />
)

/**
 * One contour for shaft and head. There is no second path, as the lines are already 24 units wide,
 * like those of the bolder drawings.
 */
const drawArrowRightTailIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M224.49,136.49l-72,72a12,12,0,0,1-17-17L187,140H40a12,12,0,0,1,0-24H187L135.51,64.48a12,12,0,0,1,17-17l72,72A12,12,0,0,1,224.49,136.49Z"
  />
)
/**
 * The smaller box cuts away the empty margin, since the path reaches from 28 to 228. A unit is
 * then 24 / 200 = 0.12 points at the default size, so the lines are 2.88 points wide. In a box of
 * 256 they would be 2.25.
 */
export const ArrowRightTailIcon = (props: IconProps) => (
  <Icon {...props} box="28 28 200 200" draw={drawArrowRightTailIcon} />
)

/**
 * The same path as the bolder drawing of `ArrowRightIcon`, but at all sizes. An edit to one has to
 * be repeated in the other if they are to match.
 */
const drawArrowThickIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M184.49,136.49l-80,80a12,12,0,0,1-17-17L159,128,87.51,56.49a12,12,0,1,1,17-17l80,80A12,12,0,0,1,184.49,136.49Z"
  />
)
export const ArrowThickIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawArrowThickIcon} />
)

/**
 * The flat side lies on the top edge of the box. After `M0 0`, the pair `8 14.3` is already a
 * line. The arc with a radius of 2.3 rounds the tip, which ends at about 15.5 of 16.
 */
const drawRoundTriangleDownIcon: DrawIcon = color => (
  <Path fill={color} d="M0 0 8 14.3a2.3 2.3 0 0 0 4 0L20 0Z" />
)
/**
 * `stretch` fits the drawing to width and height separately, so its proportions depend on the
 * caller. At 20 by 16 it is undistorted, at 40 by 16 it is twice as wide. This is the one icon
 * here that does so.
 */
export const RoundTriangleDownIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 20 16" stretch draw={drawRoundTriangleDownIcon} />
)

/**
 * The outline is a filled area, not a stroke. The outer contour runs anticlockwise and the inner
 * one clockwise, so they cancel out under SVG's default nonzero rule and the inside stays empty.
 * Turning one of them round would fill the house.
 */
const drawHomeIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M222.14,105.85l-80-80a20,20,0,0,0-28.28,0l-80,80A19.86,19.86,0,0,0,28,120v96a12,12,0,0,0,12,12h64a12,12,0,0,0,12-12V164h24v52a12,12,0,0,0,12,12h64a12,12,0,0,0,12-12V120A19.86,19.86,0,0,0,222.14,105.85ZM204,204H164V152a12,12,0,0,0-12-12H104a12,12,0,0,0-12,12v52H52V121.65l76-76,76,76Z"
    />
  ) : (
    <Path
      fill={color}
      d="M219.31,108.68l-80-80a16,16,0,0,0-22.62,0l-80,80A15.87,15.87,0,0,0,32,120v96a8,8,0,0,0,8,8h64a8,8,0,0,0,8-8V160h32v56a8,8,0,0,0,8,8h64a8,8,0,0,0,8-8V120A15.87,15.87,0,0,0,219.31,108.68ZM208,208H160V152a8,8,0,0,0-8-8H104a8,8,0,0,0-8,8v56H48V120l80-80,80,80Z"
    />
  )
/**
 * Below 16 the house is also a little larger, from 28 to 228 instead of 32 to 224, since the
 * thicker line grows outwards as well as inwards.
 */
export const HomeIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawHomeIcon} />
)

/**
 * The outer edges are those of the regular outline, 32 to 224, so the house keeps its place when
 * one icon replaces the other. The door is part of the contour and open at the bottom.
 */
const drawHomeFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M224,120v96a8,8,0,0,1-8,8H160a8,8,0,0,1-8-8V164a4,4,0,0,0-4-4H108a4,4,0,0,0-4,4v52a8,8,0,0,1-8,8H40a8,8,0,0,1-8-8V120a16,16,0,0,1,4.69-11.31l80-80a16,16,0,0,1,22.62,0l80,80A16,16,0,0,1,224,120Z"
  />
)
export const HomeFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawHomeFillIcon} />
)

/**
 * Three bars stand on a common base line and grow to the right: their openings are 56, 104 and 152
 * units high. The bolder walls take space from the openings, so the first is 24 units wide instead
 * of 32.
 */
const drawStatisticIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M224,196h-4V40a12,12,0,0,0-12-12H152a12,12,0,0,0-12,12V76H96A12,12,0,0,0,84,88v36H48a12,12,0,0,0-12,12v60H32a12,12,0,0,0,0,24H224a12,12,0,0,0,0-24ZM164,52h32V196H164Zm-56,48h32v96H108ZM60,148H84v48H60Z"
    />
  ) : (
    <Path
      fill={color}
      d="M224,200h-8V40a8,8,0,0,0-8-8H152a8,8,0,0,0-8,8V80H96a8,8,0,0,0-8,8v40H48a8,8,0,0,0-8,8v64H32a8,8,0,0,0,0,16H224a8,8,0,0,0,0-16ZM160,48h40V200H160ZM104,96h40V200H104ZM56,144H88v56H56Z"
    />
  )
export const StatisticIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawStatisticIcon} />
)

/**
 * The lens is a ring around 112, 112 with radii of 88 and 72, or 92 and 68 in the bolder path. It
 * is off the centre of the box, which leaves room for the handle at the bottom right.
 */
const drawSearchIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M232.49,215.51,185,168a92.12,92.12,0,1,0-17,17l47.53,47.54a12,12,0,0,0,17-17ZM44,112a68,68,0,1,1,68,68A68.07,68.07,0,0,1,44,112Z"
    />
  ) : (
    <Path
      fill={color}
      d="M229.66,218.34l-50.07-50.06a88.11,88.11,0,1,0-11.31,11.31l50.06,50.07a8,8,0,0,0,11.32-11.32ZM40,112a72,72,0,1,1,72,72A72.08,72.08,0,0,1,40,112Z"
    />
  )
export const SearchIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawSearchIcon} />
)

/**
 * A disc with a radius of 56 lies inside the ring of the outlined lens. The gap to the ring's
 * inner edge at 72 is 16 units, or 1.5 points at size 24. At size 12 it shrinks to 0.75, as there
 * is no bolder path.
 */
const drawSearchFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M168,112a56,56,0,1,1-56-56A56,56,0,0,1,168,112Zm61.66,117.66a8,8,0,0,1-11.32,0l-50.06-50.07a88,88,0,1,1,11.32-11.31l50.06,50.06A8,8,0,0,1,229.66,229.66ZM112,184a72,72,0,1,0-72-72A72.08,72.08,0,0,0,112,184Z"
  />
)
export const SearchFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawSearchFillIcon} />
)

/**
 * The head on the left is a closed ring, while the person on the right consists of open lines. The
 * missing part would lie behind the first person and is simply not drawn, so nothing depends on
 * the order of painting.
 */
const drawSocialIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M125.18,156.94a64,64,0,1,0-82.36,0,100.23,100.23,0,0,0-39.49,32,12,12,0,0,0,19.35,14.2,76,76,0,0,1,122.64,0,12,12,0,0,0,19.36-14.2A100.33,100.33,0,0,0,125.18,156.94ZM44,108a40,40,0,1,1,40,40A40,40,0,0,1,44,108Zm206.1,97.67a12,12,0,0,1-16.78-2.57A76.31,76.31,0,0,0,172,172a12,12,0,0,1,0-24,40,40,0,1,0-10.3-78.67,12,12,0,1,1-6.16-23.19,64,64,0,0,1,57.64,110.8,100.23,100.23,0,0,1,39.49,32A12,12,0,0,1,250.1,205.67Z"
    />
  ) : (
    <Path
      fill={color}
      d="M117.25,157.92a60,60,0,1,0-66.5,0A95.83,95.83,0,0,0,3.53,195.63a8,8,0,1,0,13.4,8.74,80,80,0,0,1,134.14,0,8,8,0,0,0,13.4-8.74A95.83,95.83,0,0,0,117.25,157.92ZM40,108a44,44,0,1,1,44,44A44.05,44.05,0,0,1,40,108Zm210.14,98.7a8,8,0,0,1-11.07-2.33A79.83,79.83,0,0,0,172,168a8,8,0,0,1,0-16,44,44,0,1,0-16.34-84.87,8,8,0,1,1-5.94-14.85,60,60,0,0,1,55.53,105.64,95.83,95.83,0,0,1,47.22,37.71A8,8,0,0,1,250.14,206.7Z"
    />
  )
export const SocialIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawSocialIcon} />
)

/**
 * Two separate contours with an empty gap between them. Both have the same colour, so without the
 * gap the two people would merge into one shape.
 */
const drawSocialFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M164.47,195.63a8,8,0,0,1-6.7,12.37H10.23a8,8,0,0,1-6.7-12.37,95.83,95.83,0,0,1,47.22-37.71,60,60,0,1,1,66.5,0A95.83,95.83,0,0,1,164.47,195.63Zm87.91-.15a95.87,95.87,0,0,0-47.13-37.56A60,60,0,0,0,144.7,54.59a4,4,0,0,0-1.33,6A75.83,75.83,0,0,1,147,150.53a4,4,0,0,0,1.07,5.53,112.32,112.32,0,0,1,29.85,30.83,23.92,23.92,0,0,1,3.65,16.47,4,4,0,0,0,3.95,4.64h60.3a8,8,0,0,0,7.73-5.93A8.22,8.22,0,0,0,252.38,195.48Z"
  />
)
export const SocialFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawSocialFillIcon} />
)

/**
 * The head is a ring around 128, 96, and the shoulders are an arc with round ends and nothing
 * below it. The ring's radii are 72 and 56, in the bolder path 76 and 52, so the line grows by 4
 * units on both sides.
 */
const drawProfileIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M234.38,210a123.36,123.36,0,0,0-60.78-53.23,76,76,0,1,0-91.2,0A123.36,123.36,0,0,0,21.62,210a12,12,0,1,0,20.77,12c18.12-31.32,50.12-50,85.61-50s67.49,18.69,85.61,50a12,12,0,0,0,20.77-12ZM76,96a52,52,0,1,1,52,52A52.06,52.06,0,0,1,76,96Z"
    />
  ) : (
    <Path
      fill={color}
      d="M230.92,212c-15.23-26.33-38.7-45.21-66.09-54.16a72,72,0,1,0-73.66,0C63.78,166.78,40.31,185.66,25.08,212a8,8,0,1,0,13.85,8c18.84-32.56,52.14-52,89.07-52s70.23,19.44,89.07,52a8,8,0,1,0,13.85-8ZM72,96a56,56,0,1,1,56,56A56.06,56.06,0,0,1,72,96Z"
    />
  )
export const ProfileIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawProfileIcon} />
)

/**
 * Head and shoulders are one contour here, closed by a straight edge at 224. The head keeps the
 * outer radius of 72 from the outlined icon.
 */
const drawProfileFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M230.93,220a8,8,0,0,1-6.93,4H32a8,8,0,0,1-6.92-12c15.23-26.33,38.7-45.21,66.09-54.16a72,72,0,1,1,73.66,0c27.39,8.95,50.86,27.83,66.09,54.16A8,8,0,0,1,230.93,220Z"
  />
)
export const ProfileFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawProfileFillIcon} />
)

/**
 * The regular lines end in half circles with a radius of 8 around the coordinates 56 and 200, so
 * the cross reaches from 48 to 208.
 */
const drawXIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M208.49,191.51a12,12,0,0,1-17,17L128,145,64.49,208.49a12,12,0,0,1-17-17L111,128,47.51,64.49a12,12,0,0,1,17-17L128,111l63.51-63.52a12,12,0,0,1,17,17L145,128Z"
    />
  ) : (
    <Path
      fill={color}
      d="M205.66,194.34a8,8,0,0,1-11.32,11.32L128,139.31,61.66,205.66a8,8,0,0,1-11.32-11.32L116.69,128,50.34,61.66A8,8,0,0,1,61.66,50.34L128,116.69l66.34-66.35a8,8,0,0,1,11.32,11.32L139.31,128Z"
    />
  )
/**
 * At the default size the cross itself is 15 points wide, 160 of 256 units. The rest is margin,
 * which counts when the cross has to line up with a text or an edge.
 */
export const XIcon = (props: IconProps) => <Icon {...props} box="0 0 256 256" draw={drawXIcon} />

/**
 * The tick lies free inside the ring. The ring's radii are 104 and 88, but 108 and 84 in the
 * bolder path, which leaves less empty space around a thicker tick.
 */
const drawRoundCheckIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M176.49,95.51a12,12,0,0,1,0,17l-56,56a12,12,0,0,1-17,0l-24-24a12,12,0,1,1,17-17L112,143l47.51-47.52A12,12,0,0,1,176.49,95.51ZM236,128A108,108,0,1,1,128,20,108.12,108.12,0,0,1,236,128Zm-24,0a84,84,0,1,0-84,84A84.09,84.09,0,0,0,212,128Z"
    />
  ) : (
    <Path
      fill={color}
      d="M173.66,98.34a8,8,0,0,1,0,11.32l-56,56a8,8,0,0,1-11.32,0l-24-24a8,8,0,0,1,11.32-11.32L112,148.69l50.34-50.35A8,8,0,0,1,173.66,98.34ZM232,128A104,104,0,1,1,128,24,104.11,104.11,0,0,1,232,128Zm-16,0a88,88,0,1,0-88,88A88.1,88.1,0,0,0,216,128Z"
    />
  )
export const RoundCheckIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawRoundCheckIcon} />
)

/**
 * The tick is cut out of the disc, since its contour runs clockwise and the disc's anticlockwise.
 * It shows the background, whatever `fillColor` is, so a white tick needs something white behind
 * the icon.
 */
const drawRoundCheckFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M128,24A104,104,0,1,0,232,128,104.11,104.11,0,0,0,128,24Zm45.66,85.66-56,56a8,8,0,0,1-11.32,0l-24-24a8,8,0,0,1,11.32-11.32L112,148.69l50.34-50.35a8,8,0,0,1,11.32,11.32Z"
  />
)
export const RoundCheckFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawRoundCheckFillIcon} />
)

/**
 * Three dots at 60, 128 and 196. The bolder path keeps these places and raises the radius from 12
 * to 16. At size 12 a dot is then 1.5 points wide instead of 1.125.
 */
const drawMoreIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M144,128a16,16,0,1,1-16-16A16,16,0,0,1,144,128ZM60,112a16,16,0,1,0,16,16A16,16,0,0,0,60,112Zm136,0a16,16,0,1,0,16,16A16,16,0,0,0,196,112Z"
    />
  ) : (
    <Path
      fill={color}
      d="M140,128a12,12,0,1,1-12-12A12,12,0,0,1,140,128Zm56-12a12,12,0,1,0,12,12A12,12,0,0,0,196,116ZM60,116a12,12,0,1,0,12,12A12,12,0,0,0,60,116Z"
    />
  )
/**
 * The regular dots fill a strip of 160 by 24 units, but the box is square. A low height does not
 * trim the empty space: it scales the dots down together with the box.
 */
export const MoreIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawMoreIcon} />
)

/**
 * Two openings leave a bar across the pencil, 16 units wide like the outline, or 24 in the bolder
 * path. The larger opening is the shaft with the point at the bottom left, the smaller one is the
 * upper end.
 */
const drawEditIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M230.14,70.54,185.46,25.85a20,20,0,0,0-28.29,0L33.86,149.17A19.85,19.85,0,0,0,28,163.31V208a20,20,0,0,0,20,20H92.69a19.86,19.86,0,0,0,14.14-5.86L230.14,98.82a20,20,0,0,0,0-28.28ZM91,204H52V165l84-84,39,39ZM192,103,153,64l18.34-18.34,39,39Z"
    />
  ) : (
    <Path
      fill={color}
      d="M227.31,73.37,182.63,28.68a16,16,0,0,0-22.63,0L36.69,152A15.86,15.86,0,0,0,32,163.31V208a16,16,0,0,0,16,16H92.69A15.86,15.86,0,0,0,104,219.31L227.31,96a16,16,0,0,0,0-22.63ZM92.69,208H48V163.31l88-88L180.69,120ZM192,108.68,147.31,64l24-24L216,84.68Z"
    />
  )
export const EditIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawEditIcon} />
)

/**
 * The can is empty inside, and the two bars are filled again within this opening. In the bolder
 * path they are 24 units wide with 24 units between them, so they stay apart at small sizes.
 */
const drawTrashIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M216,48H180V36A28,28,0,0,0,152,8H104A28,28,0,0,0,76,36V48H40a12,12,0,0,0,0,24h4V208a20,20,0,0,0,20,20H192a20,20,0,0,0,20-20V72h4a12,12,0,0,0,0-24ZM100,36a4,4,0,0,1,4-4h48a4,4,0,0,1,4,4V48H100Zm88,168H68V72H188ZM116,104v64a12,12,0,0,1-24,0V104a12,12,0,0,1,24,0Zm48,0v64a12,12,0,0,1-24,0V104a12,12,0,0,1,24,0Z"
    />
  ) : (
    <Path
      fill={color}
      d="M216,48H176V40a24,24,0,0,0-24-24H104A24,24,0,0,0,80,40v8H40a8,8,0,0,0,0,16h8V208a16,16,0,0,0,16,16H192a16,16,0,0,0,16-16V64h8a8,8,0,0,0,0-16ZM96,40a8,8,0,0,1,8-8h48a8,8,0,0,1,8,8v8H96Zm96,168H64V64H192ZM112,104v64a8,8,0,0,1-16,0V104a8,8,0,0,1,16,0Zm48,0v64a8,8,0,0,1-16,0V104a8,8,0,0,1,16,0Z"
    />
  )
export const TrashIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawTrashIcon} />
)

/**
 * The bars cross at 128, 128. They are 192 units long, or 18 points at size 24. In the bolder path
 * it is 200 units, because the larger round ends reach 4 units further on both sides.
 */
const drawPlusIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M228,128a12,12,0,0,1-12,12H140v76a12,12,0,0,1-24,0V140H40a12,12,0,0,1,0-24h76V40a12,12,0,0,1,24,0v76h76A12,12,0,0,1,228,128Z"
    />
  ) : (
    <Path
      fill={color}
      d="M224,128a8,8,0,0,1-8,8H136v80a8,8,0,0,1-16,0V136H40a8,8,0,0,1,0-16h80V40a8,8,0,0,1,16,0v80h80A8,8,0,0,1,224,128Z"
    />
  )
export const PlusIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawPlusIcon} />
)

/**
 * The two drawings differ in more than the line width: the square has an opening of 48 units in
 * the regular path and is solid in the bolder one. The step from 16 to 15 therefore changes the
 * look of the icon.
 */
const drawStopIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M128,20A108,108,0,1,0,236,128,108.12,108.12,0,0,0,128,20Zm0,192a84,84,0,1,1,84-84A84.09,84.09,0,0,1,128,212Zm40-112v56a12,12,0,0,1-12,12H100a12,12,0,0,1-12-12V100a12,12,0,0,1,12-12h56A12,12,0,0,1,168,100Z"
    />
  ) : (
    <Path
      fill={color}
      d="M128,24A104,104,0,1,0,232,128,104.11,104.11,0,0,0,128,24Zm0,192a88,88,0,1,1,88-88A88.1,88.1,0,0,1,128,216ZM160,88H96a8,8,0,0,0-8,8v64a8,8,0,0,0,8,8h64a8,8,0,0,0,8-8V96A8,8,0,0,0,160,88Zm-8,64H104V104h48Z"
    />
  )
export const StopIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawStopIcon} />
)

/**
 * Drawn with a stroke, unlike the icons above. `fill` must be none, since SVG would otherwise fill
 * the open curves with black. Without a bolder path, the line of 16 units is 1.5 points wide at
 * size 24 and 0.75 at 12.
 */
const drawUnclipIcon: DrawIcon = color => (
  <Path
    fill="none"
    stroke={color}
    strokeWidth="16"
    strokeLinecap="round"
    strokeLinejoin="round"
    d="M112 72l22-22a51 51 0 0 1 72 72l-22 22 M144 184l-22 22a51 51 0 0 1-72-72l22-22 M88 32v16 M32 88h16 M168 224v-16 M224 168h-16"
  />
)
export const UnclipIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawUnclipIcon} />
)

/**
 * An arrow down on the left and an arrow up on the right. `Small` in the name is not the argument
 * `small`: this icon has a regular and a bolder path like others, and takes any size.
 */
const drawReorderSmallIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M120.49,167.51a12,12,0,0,1,0,17l-32,32a12,12,0,0,1-17,0l-32-32a12,12,0,1,1,17-17L68,179V48a12,12,0,0,1,24,0V179l11.51-11.52A12,12,0,0,1,120.49,167.51Zm96-96-32-32a12,12,0,0,0-17,0l-32,32a12,12,0,0,0,17,17L164,77V208a12,12,0,0,0,24,0V77l11.51,11.52a12,12,0,0,0,17-17Z"
    />
  ) : (
    <Path
      fill={color}
      d="M117.66,170.34a8,8,0,0,1,0,11.32l-32,32a8,8,0,0,1-11.32,0l-32-32a8,8,0,0,1,11.32-11.32L72,188.69V48a8,8,0,0,1,16,0V188.69l18.34-18.35A8,8,0,0,1,117.66,170.34Zm96-96-32-32a8,8,0,0,0-11.32,0l-32,32a8,8,0,0,0,11.32,11.32L168,67.31V208a8,8,0,0,0,16,0V67.31l18.34,18.35a8,8,0,0,0,11.32-11.32Z"
    />
  )
export const ReorderSmallIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawReorderSmallIcon} />
)

/**
 * Three rows at 64, 128 and 192, each with a tick and a line. The distance of the rows is the same
 * in both paths, so the bolder lines have 40 units between them instead of 48.
 */
const drawTodoIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M228,128a12,12,0,0,1-12,12H128a12,12,0,0,1,0-24h88A12,12,0,0,1,228,128ZM128,76h88a12,12,0,0,0,0-24H128a12,12,0,0,0,0,24Zm88,104H128a12,12,0,0,0,0,24h88a12,12,0,0,0,0-24ZM79.51,39.51,56,63l-7.51-7.52a12,12,0,0,0-17,17l16,16a12,12,0,0,0,17,0l32-32a12,12,0,0,0-17-17Zm0,64L56,127l-7.51-7.52a12,12,0,1,0-17,17l16,16a12,12,0,0,0,17,0l32-32a12,12,0,0,0-17-17Zm0,64L56,191l-7.51-7.52a12,12,0,1,0-17,17l16,16a12,12,0,0,0,17,0l32-32a12,12,0,0,0-17-17Z"
    />
  ) : (
    <Path
      fill={color}
      d="M224,128a8,8,0,0,1-8,8H128a8,8,0,0,1,0-16h88A8,8,0,0,1,224,128ZM128,72h88a8,8,0,0,0,0-16H128a8,8,0,0,0,0,16Zm88,112H128a8,8,0,0,0,0,16h88a8,8,0,0,0,0-16ZM82.34,42.34,56,68.69,45.66,58.34A8,8,0,0,0,34.34,69.66l16,16a8,8,0,0,0,11.32,0l32-32A8,8,0,0,0,82.34,42.34Zm0,64L56,132.69,45.66,122.34a8,8,0,0,0-11.32,11.32l16,16a8,8,0,0,0,11.32,0l32-32a8,8,0,0,0-11.32-11.32Zm0,64L56,196.69,45.66,186.34a8,8,0,0,0-11.32,11.32l16,16a8,8,0,0,0,11.32,0l32-32a8,8,0,0,0-11.32-11.32Z"
    />
  )
export const TodoIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawTodoIcon} />
)

/**
 * A vertical line divides the spine from the page, which makes two openings. The two text lines
 * are filled within the right one. They keep a gap of 16 units in both paths, as the bolder ones
 * grow away from each other.
 */
const drawJournalIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M108,108a12,12,0,0,1,12-12h56a12,12,0,0,1,0,24H120A12,12,0,0,1,108,108Zm68,28H120a12,12,0,0,0,0,24h56a12,12,0,0,0,0-24Zm52-88V208a20,20,0,0,1-20,20H48a20,20,0,0,1-20-20V48A20,20,0,0,1,48,28H208A20,20,0,0,1,228,48ZM52,204H68V52H52ZM204,52H92V204H204Z"
    />
  ) : (
    <Path
      fill={color}
      d="M184,112a8,8,0,0,1-8,8H112a8,8,0,0,1,0-16h64A8,8,0,0,1,184,112Zm-8,24H112a8,8,0,0,0,0,16h64a8,8,0,0,0,0-16Zm48-88V208a16,16,0,0,1-16,16H48a16,16,0,0,1-16-16V48A16,16,0,0,1,48,32H208A16,16,0,0,1,224,48ZM48,208H72V48H48Zm160,0V48H88V208H208Z"
    />
  )
export const JournalIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawJournalIcon} />
)

/**
 * The covered corner of the rear sheet is left out, not painted over. Both sheets are empty inside
 * and show the background, so the icon needs no certain colour behind it.
 */
const drawPaperIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M216,28H88A12,12,0,0,0,76,40V76H40A12,12,0,0,0,28,88V216a12,12,0,0,0,12,12H168a12,12,0,0,0,12-12V180h36a12,12,0,0,0,12-12V40A12,12,0,0,0,216,28ZM156,204H52V100H156Zm48-48H180V88a12,12,0,0,0-12-12H100V52H204Z"
    />
  ) : (
    <Path
      fill={color}
      d="M216,32H88a8,8,0,0,0-8,8V80H40a8,8,0,0,0-8,8V216a8,8,0,0,0,8,8H168a8,8,0,0,0,8-8V176h40a8,8,0,0,0,8-8V40A8,8,0,0,0,216,32ZM160,208H48V96H160Zm48-48H176V88a8,8,0,0,0-8-8H96V48H208Z"
    />
  )
export const PaperIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawPaperIcon} />
)

/**
 * The vein runs from the stem into the leaf and ends there. It is a strip that the inner contour
 * leaves out on its way round, so a single opening is enough.
 */
const drawLeafIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M227.42,39.86a12,12,0,0,0-11.28-11.28c-39.6-2.33-74.59,2.34-104,13.87C84,53.48,62.31,70.58,49.39,91.9c-17.62,29.11-17.66,64.45-.45,98.19L31.51,207.52a12,12,0,0,0,17,17l17.43-17.43c16.74,8.54,33.88,12.85,50.45,12.85a91.31,91.31,0,0,0,47.74-13.3c21.32-12.92,38.42-34.62,49.45-62.75C225.08,114.46,229.75,79.46,227.42,39.86ZM151.66,186.08C131.57,198.25,108,199.17,83.94,189l84.54-84.54a12,12,0,1,0-17-17L67,172.06c-10.14-24-9.22-47.63,3-67.72,20.91-34.53,70.54-53.72,134-52.25C205.38,115.53,186.19,165.17,151.66,186.08Z"
    />
  ) : (
    <Path
      fill={color}
      d="M223.45,40.07a8,8,0,0,0-7.52-7.52C139.8,28.08,78.82,51,52.82,94a87.09,87.09,0,0,0-12.76,49c.57,15.92,5.21,32,13.79,47.85l-19.51,19.5a8,8,0,0,0,11.32,11.32l19.5-19.51C81,210.73,97.09,215.37,113,215.94q1.67.06,3.33.06A86.93,86.93,0,0,0,162,203.18C205,177.18,227.93,116.21,223.45,40.07ZM153.75,189.5c-22.75,13.78-49.68,14-76.71.77l88.63-88.62a8,8,0,0,0-11.32-11.32L65.73,179c-13.19-27-13-54,.77-76.71,22.09-36.47,74.6-56.44,141.31-54.06C210.2,114.89,190.22,167.41,153.75,189.5Z"
    />
  )
export const LeafIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawLeafIcon} />
)

/**
 * Axes and curve are one contour. The curve rises to 96, 112, falls to 128, 144 and climbs to the
 * corner of the arrow at 200, 72. SVG counts y downwards, so a smaller second number is higher up.
 */
const drawGraphIcon: DrawIcon = (color, small) =>
  small ? (
    <Path
      fill={color}
      d="M236,208a12,12,0,0,1-12,12H32a12,12,0,0,1-12-12V48a12,12,0,0,1,24,0v99l43.51-43.52a12,12,0,0,1,17,0L128,127l43-43H160a12,12,0,0,1,0-24h40a12,12,0,0,1,12,12v40a12,12,0,0,1-24,0V101l-51.51,51.52a12,12,0,0,1-17,0L96,129,44,181v15H224A12,12,0,0,1,236,208Z"
    />
  ) : (
    <Path
      fill={color}
      d="M232,208a8,8,0,0,1-8,8H32a8,8,0,0,1-8-8V48a8,8,0,0,1,16,0V156.69l50.34-50.35a8,8,0,0,1,11.32,0L128,132.69,180.69,80H160a8,8,0,0,1,0-16h40a8,8,0,0,1,8,8v40a8,8,0,0,1-16,0V91.31l-58.34,58.35a8,8,0,0,1-11.32,0L96,123.31l-56,56V200H224A8,8,0,0,1,232,208Z"
    />
  )
export const GraphIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawGraphIcon} />
)

/**
 * Combines a fill and strokes in the same colour. The face is a plain disc with a radius of 100,
 * without hands. The upper strokes keep about 20 units away from it, while the legs start at its
 * edge and touch it.
 */
const drawAlarmIcon: DrawIcon = color => (
  <>
    <Circle cx="128" cy="128" r="100" fill={color} />
    <Path
      fill="none"
      stroke={color}
      strokeWidth="20"
      strokeLinecap="round"
      d="M18 54 52 20M238 54 204 20M62 206l-18 26M194 206l18 26"
    />
  </>
)
/**
 * With half their width of 10 counted in, the strokes reach from 8 to 248 across and from 10 to
 * 242 down. This leaves little room for a wider stroke before the edge of the box cuts it off.
 */
export const AlarmIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawAlarmIcon} />
)

/**
 * The frame's path runs from 40 to 216, and half the stroke of 16 lies outside it, so the square
 * covers 32 to 224. Ticks and lines follow in the same `d` as subpaths and share the stroke.
 */
const drawRoutineGroupIcon: DrawIcon = color => (
  <Path
    fill="none"
    stroke={color}
    strokeWidth="16"
    strokeLinecap="round"
    strokeLinejoin="round"
    d="M56 40H200a16 16 0 0 1 16 16V200a16 16 0 0 1-16 16H56a16 16 0 0 1-16-16V56a16 16 0 0 1 16-16Z M76 96l12 12 20-24 M136 96h44 M76 160l12 12 20-24 M136 160h44"
  />
)
export const RoutineGroupIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawRoutineGroupIcon} />
)

/**
 * The arc starts on the right and runs clockwise, past the bottom and the left, to 190, 66. A line
 * leads from there to 216, 92, which is also the corner of the arrowhead. The tick inside is a
 * subpath with the same stroke.
 */
const drawRoutineHabitIcon: DrawIcon = color => (
  <Path
    fill="none"
    stroke={color}
    strokeWidth="16"
    strokeLinecap="round"
    strokeLinejoin="round"
    d="M216 128a88 88 0 1 1-26-62l26 26 M216 44v48h-48 M92 130l26 26 48-52"
  />
)
export const RoutineHabitIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawRoutineHabitIcon} />
)

/**
 * The area from 32 to 72 next to the hand is cut out: its contour runs clockwise and the outer one
 * anticlockwise, so the background shows there.
 */
const drawThumbsUpFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M234,80.12A24,24,0,0,0,216,72H160V56a40,40,0,0,0-40-40,8,8,0,0,0-7.16,4.42L75.06,96H32a16,16,0,0,0-16,16v88a16,16,0,0,0,16,16H204a24,24,0,0,0,23.82-21l12-96A24,24,0,0,0,234,80.12ZM32,112H72v88H32Z"
  />
)
/**
 * The box is wider than it is high. In a square icon the width sets the scale, 24 / 232 or about
 * 0.103 points a unit, and 8 units of free space appear above and below the box. The tip of the
 * thumb at 16 lies in the upper part of this space, so width and height should be equal.
 */
export const ThumbsUpFillIcon = (props: IconProps) => (
  <Icon {...props} box="12 20 232 216" draw={drawThumbsUpFillIcon} />
)

/**
 * The triangle reaches from 64 to 240, so its middle is 152. That is 24 units right of the box's
 * middle, or 2.25 points at size 24, and a caller that centres the icon gets this shift with it.
 */
const drawPlayFillIcon: DrawIcon = color => (
  <Path
    fill={color}
    d="M240,128a15.74,15.74,0,0,1-7.6,13.51L88.32,229.65a16,16,0,0,1-16.2.3A15.86,15.86,0,0,1,64,216.13V39.87a15.86,15.86,0,0,1,8.12-13.82,16,16,0,0,1,16.2.3L232.4,114.49A15.74,15.74,0,0,1,240,128Z"
  />
)
export const PlayFillIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 256 256" draw={drawPlayFillIcon} />
)

/**
 * Takes no arguments, so neither the size nor the replacement of pale colours in a contrast theme
 * changes what is drawn. The yellow flame must come second, as later elements are painted over
 * earlier ones.
 */
const drawFireColorIcon: DrawIcon = () => (
  <>
    <Path
      fill="#FF7A2F"
      d="M12.7 1.6c.4 3-1.2 4.9-2.9 6.8-.3-.8-.9-1.5-1.6-1.9C8.3 9 5 11.2 5 15.4a7 7 0 0 0 14 0c0-5.3-3.3-6.2-3.700-9.3-.2-1.6-1-3.4-2.6-4.5Z"
    />
    <Path
      fill="#FFD84D"
      d="M12.1 12c.2 1.8-2.9 2.7-2.9 5.4a2.9 2.9 0 0 0 5.8 0c0-2.3-1.8-3.3-2.9-5.4Z"
    />
  </>
)
/**
 * The flames lie on a grid of 24 units, so at the default size a unit is one point.
 */
export const FireColorIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 24 24" draw={drawFireColorIcon} />
)

/**
 * The same two paths as in `FireColorIcon` with other fills, so one icon can replace the other
 * without a shift. A change to the flame's shape belongs in both.
 */
const drawFireGrayIcon: DrawIcon = () => (
  <>
    <Path
      fill="#B2B6BB"
      d="M12.7 1.6c.4 3-1.2 4.9-2.9 6.8-.3-.8-.9-1.5-1.6-1.9C8.3 9 5 11.2 5 15.4a7 7 0 0 0 14 0c0-5.3-3.3-6.2-3.700-9.3-.2-1.6-1-3.4-2.6-4.5Z"
    />
    <Path
      fill="#DCE0E4"
      d="M12.1 12c.2 1.8-2.9 2.7-2.9 5.4a2.9 2.9 0 0 0 5.8 0c0-2.3-1.8-3.3-2.9-5.4Z"
    />
  </>
)
export const FireGrayIcon = (props: IconProps) => (
  <Icon {...props} box="0 0 24 24" draw={drawFireGrayIcon} />
)

/**
 * Later shapes cover earlier ones: balls and feet come before the body, which hides their inner
 * parts, and face and arms come last. The body is symmetric around x = 100. The right arm is the
 * left one mirrored: `scale(-1 1)` negates x and `translate(200 0)` then adds 200, so 39 becomes
 * 161. The other Pelko drawings repeat balls, feet, body and belly with the same numbers, so a
 * change to the figure belongs in each of them.
 */
const drawPelkoDefaultIcon: DrawIcon = () => (
  <>
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Ellipse cx="70" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="73.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="66.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="130" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="133.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="126.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path
      d="M89 113Q100 125 111 113"
      fill="none"
      stroke="#17402E"
      strokeWidth="5.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M39,138Q29,147 31,159"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M39,138Q29,147 31,159"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
  </>
)
/**
 * A square as high as the figure: the top ball starts at 31 - 16 = 15 and the feet end at 183 + 9
 * = 192, which makes 177. Half of that on both sides of x = 100 gives 11.5 as the left edge.
 */
export const PelkoDefaultIcon = (props: IconProps) => (
  <Icon {...props} box="11.5 15 177 177" draw={drawPelkoDefaultIcon} />
)

/**
 * Brows and a wavy mouth make the worried face. The sign must come after the right arm, because it
 * covers the hand. A white triangle with a stroke of 26 lies under a yellow one with a stroke of
 * 16, which leaves a white rim of 5 units, or 3.1 after scaling by 0.62. The parts of the sign are
 * drawn around 0, 0 and share one transform to 182, 128, so they have to be moved together.
 */
const drawPelkoWarnIcon: DrawIcon = () => (
  <>
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Ellipse cx="70" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="73.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="66.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="130" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="133.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="126.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path
      d="M59 83L78 78"
      fill="none"
      stroke="#17402E"
      strokeWidth="5.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M141 83L122 78"
      fill="none"
      stroke="#17402E"
      strokeWidth="5.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M89 119Q94.5 111 100 117Q105.5 123 111 115"
      fill="none"
      stroke="#17402E"
      strokeWidth="5.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M39,138Q29,147 31,159"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M36,144Q22,148 10,138"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(182 128) rotate(0) scale(0.62 0.62)"
      d="M0 -38L40 32H-40Z"
      fill="#FFF"
      stroke="#FFF"
      strokeWidth="26"
      strokeLinejoin="round"
    />
    <Path
      transform="translate(182 128) rotate(0) scale(0.62 0.62)"
      d="M0 -38L40 32H-40Z"
      fill="#FFCB3D"
      stroke="#FFCB3D"
      strokeWidth="16"
      strokeLinejoin="round"
    />
    <Path
      transform="translate(182 128) rotate(0) scale(0.62 0.62)"
      d="M0 -16V8"
      stroke="#17402E"
      strokeWidth="11"
      strokeLinecap="round"
    />
    <Circle
      transform="translate(182 128) rotate(0) scale(0.62 0.62)"
      cy="25"
      r="6.5"
      fill="#17402E"
    />
  </>
)
/**
 * Wider than the box of `PelkoDefaultIcon`, as the sign reaches almost to 215. At the same icon
 * size the figure is therefore smaller, by 177 / 194 or about 0.91. The vertical middle is the
 * same, 6.5 + 97 = 103.5. `refuse` asks for this icon by its name, as a string.
 */
export const PelkoWarnIcon = (props: IconProps) => (
  <Icon {...props} box="21 6.5 194 194" draw={drawPelkoWarnIcon} />
)

/**
 * Arched lines stand for closed eyes, so the dark ellipses and their glints are missing. The
 * tongue is painted over the open mouth. Both end at 134 at the bottom, so a change to the mouth's
 * height needs the same change to the tongue.
 */
const drawPelkoCheerIcon: DrawIcon = () => (
  <>
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Path
      d="M59 107Q70 89 81 107"
      fill="none"
      stroke="#17402E"
      strokeWidth="6.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M119 107Q130 89 141 107"
      fill="none"
      stroke="#17402E"
      strokeWidth="6.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path d="M83 111Q100 107 117 111Q117 134 100 134Q83 134 83 111Z" fill="#B93F36" />
    <Path d="M88 127Q100 117 112 127Q108 134 100 134Q92 134 88 127Z" fill="#FF8F84" />
    <Path
      d="M35,146Q12,136 9,106"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M35,146Q12,136 9,106"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
  </>
)
/**
 * The arms set the width: their curve ends at x = 9, and half the stroke of 19 reaches to -0.5.
 * That is why the box starts below zero, which SVG allows. Its middle is still x = 100.
 */
export const PelkoCheerIcon = (props: IconProps) => (
  <Icon {...props} box="-1 2.5 202 202" draw={drawPelkoCheerIcon} />
)

/**
 * One arm lies across the belly and so comes after it, the other is raised towards the star. The
 * star's path has its middle at 16, 16. Read from right to left, the transform moves this point to
 * 0, 0, enlarges the star by 1.75 and puts it at 184, 50. The rotations by 0 and the scale of 1
 * change nothing.
 */
const drawPelkoPromiseIcon: DrawIcon = () => (
  <>
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Ellipse cx="70" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="73.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="66.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="130" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="133.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="126.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path
      d="M89 113Q100 125 111 113"
      fill="none"
      stroke="#17402E"
      strokeWidth="5.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M40,142Q52,161 80,152"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M35,146Q6,126 14,82"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(184 50) rotate(0) scale(1.75 1.75) translate(-16 -16) rotate(0) scale(1 1)"
      fill="#fcd53f"
      d="m18.7 4.627l2.247 4.31a2.27 2.27 0 0 0 1.686 1.189l4.746.65c2.538.35 3.522 3.479 1.645 5.219l-3.25 2.999a2.23 2.23 0 0 0-.683 2.04l.793 4.398c.441 2.45-2.108 4.36-4.345 3.24l-4.536-2.25a2.28 2.28 0 0 0-2.006 0l-4.536 2.25c-2.238 1.11-4.786-.79-4.345-3.24l.793-4.399c.14-.75-.12-1.52-.682-2.04l-3.251-2.998c-1.877-1.73-.893-4.87 1.645-5.22l4.746-.65a2.23 2.23 0 0 0 1.686-1.189l2.248-4.309c1.144-2.17 4.264-2.17 5.398 0"
    />
  </>
)
/**
 * The star reaches further to the right than the body does to the left. The middle of the box is
 * therefore 28 + 90.5 = 118.5, and the figure stands left of the icon's centre.
 */
export const PelkoPromiseIcon = (props: IconProps) => (
  <Icon {...props} box="28 13 181 181" draw={drawPelkoPromiseIcon} />
)

/**
 * Joins the closed eyes of `PelkoCheerIcon` with the smile of `PelkoDefaultIcon`. The badge comes
 * last, as it covers the hand of the right arm. A white disc with a radius of 32 under a blue one
 * with 28.16 leaves a rim of 3.84 units, which sets the badge off from the body. The tick goes
 * from 171.2, 129.28 down to 180.16, 138.88 and up to 196.8, 119.68.
 */
const drawPelkoGoodIcon: DrawIcon = () => (
  <>
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Path
      d="M59 107Q70 89 81 107"
      fill="none"
      stroke="#17402E"
      strokeWidth="6.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M119 107Q130 89 141 107"
      fill="none"
      stroke="#17402E"
      strokeWidth="6.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path
      d="M89 113Q100 125 111 113"
      fill="none"
      stroke="#17402E"
      strokeWidth="5.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M39,138Q29,147 31,159"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M36,144Q22,148 10,138"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Circle cx="184" cy="128" r="32" fill="#FFF" />
    <Circle cx="184" cy="128" r="28.16" fill="#5B8DEF" />
    <Path
      d="M171.2 129.28l8.96 9.6 16.64 -19.2"
      fill="none"
      stroke="#FFF"
      strokeWidth="7.04"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </>
)
/**
 * The badge sets the right edge, 184 + 32 = 216, and the hanging arm the left one at about 21,
 * which gives a side of 195.
 */
export const PelkoGoodIcon = (props: IconProps) => (
  <Icon {...props} box="21 6 195 195" draw={drawPelkoGoodIcon} />
)

/**
 * The face of `PelkoCheerIcon`, with higher arms and five pieces of confetti. The confetti comes
 * first, so the figure is painted over it where they meet. The rectangles of 12 by 22 start at -6,
 * -11, which puts their middle at 0, 0: the rotation turns them on the spot before the translation
 * moves them into place. Without these offsets they would swing around a corner.
 */
const drawPelkoCelebrateIcon: DrawIcon = () => (
  <>
    <Circle
      transform="translate(20.533496639278738 93.33385517766558) rotate(-33.9700984954834) scale(1 1)"
      r="8"
      fill="#FF7F6B"
    />
    <Rect
      transform="translate(41.89696953881451 17.50207595165439) rotate(37.491087913513184) scale(1 1)"
      x="-6"
      y="-11"
      width="12"
      height="22"
      rx="4"
      fill="#FFCB3D"
    />
    <Rect
      transform="translate(99.99999999999999 -1.479220981597905) rotate(-29.124398231506348) scale(1 1)"
      x="-6"
      y="-11"
      width="12"
      height="22"
      rx="4"
      fill="#5B8DEF"
    />
    <Circle
      transform="translate(152.78126827983513 25.05821078241307) rotate(22.32377529144287) scale(1 1)"
      r="8"
      fill="#B5EB55"
    />
    <Rect
      transform="translate(178.63503890616772 93.40360359032088) rotate(-27.82503604888916) scale(1 1)"
      x="-6"
      y="-11"
      width="12"
      height="22"
      rx="4"
      fill="#C9A5F5"
    />
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Path
      d="M59 107Q70 89 81 107"
      fill="none"
      stroke="#17402E"
      strokeWidth="6.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Path
      d="M119 107Q130 89 141 107"
      fill="none"
      stroke="#17402E"
      strokeWidth="6.5"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path d="M83 111Q100 107 117 111Q117 134 100 134Q83 134 83 111Z" fill="#B93F36" />
    <Path d="M88 127Q100 117 112 127Q108 134 100 134Q92 134 88 127Z" fill="#FF8F84" />
    <Path
      d="M35,146Q6,126 14,82"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M35,146Q6,126 14,82"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
  </>
)
/**
 * The topmost piece of confetti reaches to about -12.6, so the box starts at -13 and ends at the
 * feet, -13 + 205 = 192. Its vertical middle is 89.5, where the other Pelko icons have 103.5, so
 * the figure stands lower in this one.
 */
export const PelkoCelebrateIcon = (props: IconProps) => (
  <Icon {...props} box="-2.5 -13 205 205" draw={drawPelkoCelebrateIcon} />
)

/**
 * Combines the open eyes of `PelkoDefaultIcon`, the open mouth of `PelkoCheerIcon` and one raised
 * arm below a light bulb. The bulb's five paths share one transform, which puts their middle 16,
 * 16 at 186, 44 and enlarges them by 2.0625. Their order matters: the socket, the glass over its
 * upper edge, the filament, the lines on the socket and the bright spot.
 */
const drawPelkoTeachIcon: DrawIcon = () => (
  <>
    <Circle cx="71" cy="42" r="13.5" fill="#FF7F6B" />
    <Ellipse cx="66.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="129" cy="42" r="13.5" fill="#B5EB55" />
    <Ellipse cx="124.68" cy="36.6" rx="3.7800000000000002" ry="2.7" fill="#FFF" opacity=".65" />
    <Circle cx="100" cy="31" r="16" fill="#FFCB3D" />
    <Ellipse cx="94.88" cy="24.6" rx="4.48" ry="3.2" fill="#FFF" opacity=".65" />
    <Ellipse cx="75" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Ellipse cx="125" cy="183" rx="18" ry="9" fill="#23B76D" />
    <Path
      d="M100 42C143 42 168 74 171 115C174 160 145 184 100 184C55 184 26 160 29 115C32 74 57 42 100 42Z"
      fill="#3FD98D"
    />
    <Path
      d="M100 42C143 42 168 74 171 115C160 73 131 57 100 57C69 57 40 73 29 115C32 74 57 42 100 42Z"
      fill="#7BEDB5"
    />
    <Ellipse cx="100" cy="160" rx="40" ry="23" fill="#F1FBDC" />
    <Ellipse cx="70" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="73.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="66.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="130" cy="102" rx="10" ry="12" fill="#17402E" />
    <Circle cx="133.2" cy="97.4" r="4" fill="#FFF" />
    <Circle cx="126.6" cy="106.6" r="1.8" fill="#FFF" opacity=".8" />
    <Ellipse cx="50" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Ellipse cx="150" cy="122" rx="11" ry="7.5" fill="#FFA693" />
    <Path d="M83 111Q100 107 117 111Q117 134 100 134Q83 134 83 111Z" fill="#B93F36" />
    <Path d="M88 127Q100 117 112 127Q108 134 100 134Q92 134 88 127Z" fill="#FF8F84" />
    <Path
      d="M39,138Q29,147 31,159"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(200 0) rotate(0) scale(-1 1)"
      d="M35,146Q6,126 14,82"
      fill="none"
      stroke="#23B76D"
      strokeWidth="19"
      strokeLinecap="round"
    />
    <Path
      transform="translate(186 44) rotate(0) scale(2.0625 2.0625) translate(-16 -16) rotate(0) scale(1 1)"
      fill="#9b9b9b"
      d="M17.651 22.27h-3.89c-.79 0-1.44.64-1.43 1.43v3.89c0 .79.64 1.43 1.43 1.43h.248a1.94 1.94 0 0 0 3.384 0h.258c.79 0 1.43-.64 1.43-1.43V23.7c0-.79-.64-1.43-1.43-1.43"
    />
    <Path
      transform="translate(186 44) rotate(0) scale(2.0625 2.0625) translate(-16 -16) rotate(0) scale(1 1)"
      fill="#fcd53f"
      d="M18.161 23.13c.24 0 .43-.18.45-.41c.07-.86.44-2.95 2.46-5.19a8.66 8.66 0 0 0 3.29-6.31c.02-.24.03-.4.03-.5v-.1c-.06-4.78-3.93-8.62-8.7-8.62a8.69 8.69 0 0 0-8.69 8.6s-.01.24.03.64c.16 2.54 1.4 4.79 3.29 6.28c2.02 2.25 2.42 4.34 2.49 5.2c.02.23.21.41.45.41z"
    />
    <Path
      transform="translate(186 44) rotate(0) scale(2.0625 2.0625) translate(-16 -16) rotate(0) scale(1 1)"
      fill="#ffb02e"
      d="M15.701 10.7c1.62 0 2.94 1.31 2.96 2.93v.08c0 .03 0 .07-.01.13c-.05.84-.46 1.63-1.12 2.15l-.07.05l-.06.06c-1.1 1.22-1.33 4.32-1.37 6.02h-.65c-.05-1.7-.29-4.8-1.39-6.02l-.06-.06l-.07-.05a2.96 2.96 0 0 1-1.12-2.17c0-.04-.01-.07-.01-.09v-.09c.03-1.62 1.36-2.94 2.97-2.94m0-1a3.96 3.96 0 0 0-2.45 7.07c1.2 1.34 1.14 6.36 1.14 6.36h2.64s-.08-5.02 1.13-6.35c.86-.68 1.43-1.71 1.5-2.88c.01-.11.01-.18.01-.23v-.04a3.97 3.97 0 0 0-3.97-3.93"
    />
    <Path
      transform="translate(186 44) rotate(0) scale(2.0625 2.0625) translate(-16 -16) rotate(0) scale(1 1)"
      fill="#d3d3d3"
      d="M19.167 25.053a.5.5 0 1 0-.172-.986l-6.74 1.18a.5.5 0 1 0 .172.986zm-.05 2.15a.5.5 0 0 0-.172-.985l-6.65 1.17a.5.5 0 1 0 .173.984z"
    />
    <Path
      transform="translate(186 44) rotate(0) scale(2.0625 2.0625) translate(-16 -16) rotate(0) scale(1 1)"
      fill="#fff478"
      d="M13.791 5.44c-1.11 1.92-.55 4.32 1.25 5.35s4.15.32 5.26-1.6s.55-4.32-1.25-5.35s-4.15-.32-5.26 1.6"
    />
  </>
)
/**
 * The hanging arm sets the left edge and the bulb the right one: its glass ends near 24.4 in its
 * own units, and (24.4 - 16) * 2.0625 + 186 is about 203.3.
 */
export const PelkoTeachIcon = (props: IconProps) => (
  <Icon {...props} box="21 12 183 183" draw={drawPelkoTeachIcon} />
)
