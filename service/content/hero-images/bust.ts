/*
 * Builds a hero's bust as SVG from stock shapes that are stored as right halves. `drawBust` looks
 * up the three parts of a look in the tables, strings their shapes together from back to front,
 * and emits each shape twice, the second time mirrored. The tables name materials instead of
 * colours; the caller's `colorOf` turns a material and a side into a fill, so the same shapes
 * serve coloured portraits, two-tone scenes and plain masks.
 */
import { html, type Markup } from '#shared/lib/markup';

/**
 * The palette in colors.ts is a record over these names, so a new material doesn't compile until
 * it has a colour there. Portraits and scenes paint 'glow' alike on both halves, as if it gave off
 * light itself.
 */
export type Material = 'cloth' | 'trim' | 'metal' | 'hair' | 'skin' | 'dark' | 'glow';

/** The right half of a symmetrical shape; the left half is mirrored at x = 0. A bust reaches from y = 0 to 400. */
interface Shape {
  /**
   * Names a material, not a colour; the fill is looked up only when the shape is drawn, once for
   * each half.
   */
  of: Material;
  /** SVG path data. */
  d: string;
}

/**
 * Reaches from y = 190 to 262, further than can be seen: the chin overlaps its top and the clothes
 * its lower end, so that no gap opens between head and shoulders in any combination.
 */
const NECK: Shape = { of: 'skin', d: 'M0 190 L24 190 L29 240 L0 262Z' };

/**
 * Within a part, later shapes cover earlier ones. The armour's dark collar comes last for that
 * reason: it starts at y = 206 and hides most of the neck, which is drawn before the shoulders.
 * Shapes that cross the middle start and end at x = 0, where they meet their mirror image without
 * a seam; a shape that stays away from it, such as the leather's buckle from x = 54 to 76, appears
 * as two separate pieces. `satisfies` checks the shapes but keeps the keys as literal names, which
 * `HeroLook` relies on.
 */
const SHOULDERS = {
  armour: [
    { of: 'cloth', d: 'M0 226 L34 224 Q84 240 112 276 L130 400 L0 400Z' },
    { of: 'metal', d: 'M0 262 L40 248 L74 300 L62 400 L0 400Z' },
    { of: 'trim', d: 'M0 300 L22 284 L34 312 L0 346Z' },
    { of: 'metal', d: 'M48 238 Q112 226 142 288 Q146 316 134 330 Q108 298 54 290Z' },
    { of: 'trim', d: 'M54 290 Q108 298 134 330 L131 344 Q104 312 56 304Z' },
    { of: 'dark', d: 'M0 206 L34 204 L42 246 L0 266Z' },
  ],
  cloak: [
    { of: 'cloth', d: 'M0 252 L26 228 Q62 230 96 268 Q134 316 148 400 L0 400Z' },
    { of: 'dark', d: 'M0 252 L18 244 Q44 316 48 400 L0 400Z' },
    { of: 'trim', d: 'M14 240 L30 236 Q58 312 62 400 L46 400 Q42 316 14 240Z' },
    { of: 'glow', d: 'M0 244 L13 257 L0 270Z' },
  ],
  robe: [
    { of: 'cloth', d: 'M0 232 L40 228 Q98 244 122 300 L140 400 L0 400Z' },
    { of: 'trim', d: 'M0 296 L56 232 L74 238 L10 330 L10 400 L0 400Z' },
    { of: 'cloth', d: 'M16 250 L52 176 Q82 196 84 246 L36 276Z' },
    { of: 'trim', d: 'M52 176 Q82 196 84 246 L76 250 Q72 206 50 188Z' },
  ],
  leather: [
    { of: 'cloth', d: 'M0 258 L28 228 Q86 238 112 276 L128 400 L0 400Z' },
    { of: 'trim', d: 'M28 228 L46 232 L22 300 L16 400 L0 400 L0 290Z' },
    { of: 'dark', d: 'M70 240 L90 250 L64 400 L40 400Z' },
    { of: 'metal', d: 'M58 316 L76 318 L72 338 L54 336Z' },
  ],
} as const satisfies Record<string, readonly Shape[]>;

/**
 * Skin first, then the eye, its gleam and the mouth on top of it. The skin is at most 46 wide and
 * spans y = 100 to 216, so hair and hats have to be drawn around these measures.
 */
const FACE = [
  { of: 'skin', d: 'M0 100 Q46 100 46 148 Q46 184 24 206 Q12 216 0 216Z' },
  { of: 'dark', d: 'M10 146 Q24 136 38 144 Q26 156 10 152Z' },
  { of: 'glow', d: 'M15 148 Q24 142 32 146 Q24 152 15 151Z' },
  { of: 'dark', d: 'M0 188 L13 186 L0 193Z' },
] as const satisfies readonly Shape[];

/**
 * For the hood: the whole face is dark and only the eyes show, so it needs neither skin nor mouth.
 */
const SHADED_FACE = [
  { of: 'dark', d: 'M0 104 Q46 104 46 152 Q46 190 0 222Z' },
  { of: 'glow', d: 'M11 152 Q24 142 35 144 Q28 158 11 157Z' },
] as const satisfies readonly Shape[];

/**
 * The place of `...FACE` in a list decides what frames the face and what lies over it. Long hair,
 * for example, has one shape before the face, which falls behind it, and another after it, which
 * forms the fringe. Pointed ears start at x = 42, inside the face's edge at 46, so that the face
 * hides where they join. The great helm has no face at all, and the mask draws its own strip of
 * skin with eyes.
 */
const HEADS = {
  hood: [
    { of: 'cloth', d: 'M0 62 Q60 78 74 150 Q82 214 56 258 L0 268Z' },
    { of: 'trim', d: 'M0 92 Q48 104 54 160 Q54 214 22 250 L0 258Z' },
    ...SHADED_FACE,
  ],
  horns: [
    { of: 'hair', d: 'M0 150 L52 150 Q62 206 40 240 L16 262 L0 270Z' },
    ...FACE,
    { of: 'trim', d: 'M44 118 Q96 118 92 44 Q124 96 96 142 Q76 160 46 150Z' },
    { of: 'metal', d: 'M0 78 Q52 80 55 136 L55 152 L10 140 L8 176 L0 180Z' },
    { of: 'hair', d: 'M0 176 L12 182 L30 178 Q34 216 0 252Z' },
  ],
  greatHelm: [
    { of: 'trim', d: 'M0 34 Q22 40 24 84 L0 100Z' },
    { of: 'metal', d: 'M0 78 Q52 82 56 134 L50 204 L0 236Z' },
    { of: 'dark', d: 'M0 148 L48 138 L47 154 L0 166Z' },
    { of: 'glow', d: 'M14 150 L38 145 L37 150 L14 156Z' },
    { of: 'trim', d: 'M0 78 L8 80 L8 146 L0 148Z' },
    { of: 'dark', d: 'M18 182 L40 176 L40 181 L18 188ZM18 196 L39 190 L38 195 L18 202Z' },
  ],
  pointedHat: [
    { of: 'hair', d: 'M0 120 L54 126 Q66 190 58 256 L40 244 L0 250Z' },
    ...FACE,
    { of: 'cloth', d: 'M0 2 Q16 74 50 118 L0 128Z' },
    { of: 'trim', d: 'M0 100 L39 96 L50 118 L0 128Z' },
    { of: 'cloth', d: 'M0 112 Q66 106 106 136 Q60 138 0 134Z' },
  ],
  broadHat: [
    { of: 'hair', d: 'M0 118 L50 120 Q58 168 52 204 L40 190 L0 196Z' },
    ...FACE,
    { of: 'cloth', d: 'M0 66 Q18 60 34 72 L42 116 L0 122Z' },
    { of: 'trim', d: 'M0 102 L39 99 L42 116 L0 122Z' },
    { of: 'cloth', d: 'M0 110 Q72 108 118 116 Q70 142 0 138Z' },
  ],
  crown: [
    { of: 'hair', d: 'M0 92 Q58 92 60 150 Q62 204 54 236 L34 216 L0 222Z' },
    ...FACE,
    { of: 'hair', d: 'M0 94 Q46 96 50 146 Q34 124 0 122Z' },
    { of: 'trim', d: 'M0 60 L12 86 L28 64 L36 90 L56 74 L50 118 L0 122Z' },
    { of: 'glow', d: 'M0 96 L7 105 L0 114Z' },
  ],
  pointedEars: [
    { of: 'hair', d: 'M0 78 Q62 80 64 150 Q66 220 82 276 L46 270 L0 262Z' },
    { of: 'skin', d: 'M42 146 Q72 134 98 102 Q90 158 46 176Z' },
    ...FACE,
    { of: 'hair', d: 'M0 80 Q52 82 54 152 L46 150 Q38 118 0 106Z' },
    { of: 'trim', d: 'M0 110 Q36 116 48 140 L48 147 Q34 124 0 118Z' },
    { of: 'glow', d: 'M0 108 L6 117 L0 128Z' },
  ],
  longHair: [
    { of: 'hair', d: 'M0 76 Q64 78 68 150 Q68 214 92 262 Q70 276 48 262 L0 262Z' },
    ...FACE,
    { of: 'hair', d: 'M0 78 Q56 80 58 148 L56 196 Q50 138 0 108Z' },
  ],
  shortHair: [
    ...FACE,
    { of: 'hair', d: 'M0 74 L18 82 L30 70 L36 86 L54 84 L52 104 L60 116 L50 156 L44 132 Q28 116 0 118Z' },
  ],
  mask: [
    { of: 'cloth', d: 'M0 86 Q54 88 54 146 Q54 196 26 222 L0 234Z' },
    { of: 'skin', d: 'M0 136 L48 130 Q50 148 46 162 L0 166Z' },
    { of: 'dark', d: 'M10 148 Q24 138 40 142 Q28 157 10 155Z' },
    { of: 'glow', d: 'M16 149 Q25 143 33 145 Q25 153 16 152Z' },
    { of: 'trim', d: 'M0 112 L52 116 L52 130 L0 134Z' },
    { of: 'metal', d: 'M0 110 L18 112 L17 132 L0 134Z' },
  ],
  crestedHelm: [
    { of: 'trim', d: 'M18 92 Q56 76 76 22 Q92 88 42 116Z' },
    { of: 'metal', d: 'M0 74 Q50 78 54 126 Q88 152 92 206 Q64 190 50 188 L0 190Z' },
    { of: 'dark', d: 'M52 128 L56 130 Q80 160 90 200 L82 196 Q70 160 50 146Z' },
    ...FACE,
    { of: 'metal', d: 'M0 74 Q50 78 54 134 Q30 122 0 126Z' },
    { of: 'trim', d: 'M0 116 Q32 114 55 128 L54 138 Q30 124 0 128Z' },
  ],
  antlers: [
    {
      of: 'trim',
      d: 'M14 96 Q30 50 22 10 L34 38 Q52 30 54 6 Q66 42 46 62 Q74 60 88 34 Q90 78 44 88 L30 108Z',
    },
    { of: 'hair', d: 'M0 92 Q58 94 60 150 Q62 220 38 262 L0 276Z' },
    ...FACE,
    { of: 'hair', d: 'M0 94 Q50 94 52 150 Q34 128 0 118Z' },
    { of: 'hair', d: 'M0 180 Q12 172 26 180 L44 160 Q46 214 0 258Z' },
  ],
  halo: [
    { of: 'glow', d: 'M0 30 A46 13 0 0 1 0 56 L0 50 A36 7 0 0 0 0 36Z' },
    { of: 'hair', d: 'M0 80 Q60 82 62 150 Q62 204 74 246 L44 250 L0 250Z' },
    ...FACE,
    { of: 'hair', d: 'M0 82 Q52 84 55 150 Q40 118 0 112Z' },
  ],
  topknot: [
    { of: 'hair', d: 'M0 44 Q22 44 20 66 Q16 80 0 82Z' },
    { of: 'trim', d: 'M0 74 L14 74 L14 84 L0 86Z' },
    ...FACE,
    { of: 'hair', d: 'M0 82 Q46 84 50 142 Q34 112 0 110Z' },
    { of: 'hair', d: 'M0 200 L10 204 Q8 236 0 250Z' },
  ],
} as const satisfies Record<string, readonly Shape[]>;

/** What shows behind the hero's shoulders. */
const BACKS = {
  swords: [
    { of: 'metal', d: 'M70 268 L112 128 L122 108 L124 132 L90 276Z' },
    { of: 'trim', d: 'M62 250 L104 264 L101 274 L59 260Z' },
  ],
  wings: [
    {
      of: 'trim',
      d: 'M50 270 Q70 170 146 96 Q152 142 140 170 Q150 176 144 208 Q148 222 136 246 Q130 280 80 310Z',
    },
    { of: 'metal', d: 'M60 280 Q84 200 140 170 L144 208 Q110 222 74 296Z' },
  ],
  flames: [
    {
      of: 'glow',
      d: 'M60 290 Q50 220 84 190 Q84 214 96 220 Q96 170 120 138 Q118 186 136 210 Q142 240 128 292Z',
    },
  ],
  staffs: [
    { of: 'trim', d: 'M84 300 L116 96 L124 98 L94 302Z' },
    { of: 'glow', d: 'M121 58 L136 80 L121 104 L106 80Z' },
  ],
  thorns: [
    {
      of: 'hair',
      d: 'M50 280 Q90 220 88 166 L100 196 L130 150 L122 200 L148 196 L118 236 L140 260 L90 300Z',
    },
  ],
  nothing: [],
} as const satisfies Record<string, readonly Shape[]>;

/**
 * The names come from the keys of the tables, so a part added there can be used at once, and
 * renaming one turns each look that still uses the old name into a type error.
 */
export interface HeroLook {
  /**
   * Includes the face, hair and headgear, since these overlap differently in each head.
   */
  head: keyof typeof HEADS;
  /**
   * Clothes from the collar down to the lower edge of the bust.
   */
  shoulders: keyof typeof SHOULDERS;
  /**
   * Not optional: a hero with a bare back says 'nothing', whose empty list adds no shapes.
   */
  back: keyof typeof BACKS;
}

/** Draws a hero's head and shoulders, lit from the right. */
export function drawBust(
  { head, shoulders, back }: HeroLook,
  colorOf: (material: Material, isLit: boolean) => string,
): Markup {
  // SVG paints in document order, so this sequence is the depth of the picture: the back lies
  // behind everything, the shoulders cover the base of the neck, and the head comes last, so that
  // hoods and long hair fall over the clothes.
  const shapes: readonly Shape[] = [...BACKS[back], NECK, ...SHOULDERS[shoulders], ...HEADS[head]];
  // The second path flips the sign of x, so a point at x = 24 lands at -24. The unflipped right
  // half gets the lit colour, the flipped one the shaded colour. Both depend on the origin being
  // the hero's axis, so callers have to translate the bust to where they want its middle.
  return html`${shapes.map(
    ({ d, of }) =>
      html`<path d="${d}" fill="${colorOf(of, true)}"/>
        <path d="${d}" fill="${colorOf(of, false)}" transform="scale(-1 1)"/>`,
  )}`;
}
