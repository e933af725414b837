import type { GlyphKey } from '#shared/games/catalog';
import { BODY, SOLID } from './drawing';

/** Simplified glyphs for small sizes. Games that are missing here use their normal glyph. */
export const GAME_GLYPHS_COMPACT: Readonly<Partial<Record<GlyphKey, string>>> = {
  dice: `
    <rect ${BODY} x="9" y="9" width="46" height="46" rx="10"/>
    <circle ${SOLID} cx="21.5" cy="21.5" r="4.5"/>
    <circle ${SOLID} cx="42.5" cy="21.5" r="4.5"/>
    <circle ${SOLID} cx="32" cy="32" r="4.5"/>
    <circle ${SOLID} cx="21.5" cy="42.5" r="4.5"/>
    <circle ${SOLID} cx="42.5" cy="42.5" r="4.5"/>
  `,
  mana: `
    <circle ${BODY} cx="32" cy="32" r="25"/>
    <path ${SOLID} d="M32 14l5.2 11.3 12.3 1.4-9.1 8.4 2.5 12.2L32 41.2l-10.9 6.1 2.5-12.2-9.1-8.4 12.3-1.4z"/>
  `,
  summon: `
    <path d="M14 15l-9 4 9 30M50 15l9 4-9 30"/>
    <rect ${BODY} x="19" y="8" width="26" height="47" rx="4"/>
    <circle ${SOLID} cx="32" cy="31.5" r="6.5"/>
  `,
  mech: `
    <path ${BODY} d="M23 11h18l4 9-6 12H25l-6-12z"/>
    <path d="M8 11v16M56 11v16" stroke-width="6"/>
    <path d="M8 20h11M45 20h11M26 33l-10 9 6 13h-9M38 33l10 9-6 13h9"/>
  `,
  gear: `
    <path ${BODY} d="M22 20v-3a10 10 0 0 1 20 0v3z"/>
    <path ${BODY} d="M18 20h28v11l-6 6H24l-6-6z"/>
    <path d="M8 20v13M56 20v13M8 22h10M46 22h10M26 37l-5 11M38 37l5 11"/>
    <circle ${SOLID} cx="19" cy="52" r="7"/>
    <circle ${SOLID} cx="45" cy="52" r="7"/>
  `,
  helm: `
    <path ${BODY} d="M12 31C12 16 20 7 32 7s20 9 20 24v13L41 57H23L12 44z"/>
    <path ${SOLID} d="M17 27l15 7 15-7v9l-10 5H27l-10-5z"/>
  `,
  crystal: `
    <path ${BODY} d="M32 6l10 13v38H22V19z"/>
    <path ${BODY} d="M22 57h-6L7 44V33l6-6 9 7"/>
    <path ${BODY} d="M42 57h6l9-13V36l-5-5-10 7"/>
  `,
  ship: `
    <path ${BODY} d="M32 5c6 7 8 13 8 20l17 17v10l-17-4H24L7 52V42l17-17c0-7 2-13 8-20z"/>
    <path d="M27 57h10M32 22v10"/>
  `,
  squad: `
    <path ${BODY} d="M19 19a13 13 0 0 1 26 0v8l-6 7H25l-6-7z"/>
    <path d="M20 21h24"/>
    <path ${BODY} d="M13 55c0-9 4-14 12-14h14c8 0 12 5 12 14"/>
    <path d="M7 56h50"/>
  `,
  impact: `
    <path ${BODY} d="M32 5l6 12 13-6-3 14 11 7-11 7 3 14-13-6-6 12-6-12-13 6 3-14-11-7 11-7-3-14 13 6z"/>
    <path d="M32 22v11"/>
    <circle ${SOLID} cx="32" cy="42" r="3"/>
  `,
  dicebag: `
    <path ${BODY} d="M24 20C12 28 7 38 8 47c1 7 6 10 13 10h22c7 0 12-3 13-10 1-9-4-19-16-27"/>
    <path d="M21 20h22M24 20l-5-12 13 4 13-4-5 12"/>
    <rect ${SOLID} x="24" y="31" width="16" height="16" rx="4"/>
  `,
  gate: `
    <path ${BODY} d="M13 49V27a19 19 0 0 1 38 0v22H41V29a9 9 0 0 0-18 0v20z"/>
    <path d="M6 49h52M18 58h28"/>
  `,
  colossus: `
    <path ${BODY} d="M7 57c0-9 5-13 13-14l5 3h14l5-3c8 1 13 5 13 14z"/>
    <path ${BODY} d="M22 16h20v17l-5 7H27l-5-7z"/>
    <path ${SOLID} d="M20 27C9 26 3 17 5 4c4 7 9 10 15 11zM44 27c11-1 17-10 15-23-4 7-9 10-15 11z"/>
    <path d="M28 26v1M36 26v1"/>
  `,
  clash: `
    <g transform="rotate(-45 32 32)">
      <rect ${BODY} x="21" y="1" width="22" height="14" rx="2"/>
      <path d="M32 15v8M32 41v26"/>
    </g>
    <path d="M57 7L10 54M11 39l14 14"/>
  `,
  mini: `
    <circle ${BODY} cx="32" cy="13" r="8"/>
    <path ${BODY} d="M20 54l-3-16c0-8 6-11 15-11s15 3 15 11l-3 16"/>
    <path d="M7 55h50"/>
  `,
};
