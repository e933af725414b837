import type { GlyphKey } from '#shared/games/catalog';
import { BODY, SOLID } from './drawing';

/** The emblem of each game, as the content of an `<svg>` element. */
export const GAME_GLYPHS: Readonly<Record<GlyphKey, string>> = {
  dice: `
    <rect ${BODY} x="20.5" y="20.5" width="23" height="23" rx="5"/>
    <circle ${SOLID} cx="26.5" cy="26.5" r="2.2"/>
    <circle ${SOLID} cx="37.5" cy="26.5" r="2.2"/>
    <circle ${SOLID} cx="32" cy="32" r="2.2"/>
    <circle ${SOLID} cx="26.5" cy="37.5" r="2.2"/>
    <circle ${SOLID} cx="37.5" cy="37.5" r="2.2"/>
    <path ${SOLID} d="M32 3c3.5 3.5 4.7 5.5 4.7 7.4a4.7 4.7 0 0 1-9.4 0C27.3 8.5 28.5 6.5 32 3z"/>
    <path ${SOLID} d="M49.5 8.5l1.8 4.2 4.2 1.8-4.2 1.8-1.8 4.2-1.8-4.2-4.2-1.8 4.2-1.8z"/>
    <path ${SOLID} d="M56 37l-4.6-4.6a2.9 2.9 0 0 1 4.6-3.5 2.9 2.9 0 0 1 4.6 3.5z"/>
    <path ${SOLID} d="M49.5 44l5 2v3.5c0 3-2 4.8-5 6-3-1.2-5-3-5-6V46z"/>
    <path ${SOLID} d="M26 52.5l3.2 2.6 2.8-4.6 2.8 4.6 3.2-2.6-1.2 8.5h-9.6z"/>
    <path ${SOLID} d="M17 44.5a5.5 5.5 0 1 0 3 7.5 5 5 0 0 1-3-7.5z"/>
    <path ${SOLID} d="M8 26.5l4.2 5.5L8 37.5 3.8 32z"/>
    <path ${SOLID} d="M17 8.5L10.5 16H14l-1.5 5L19 13.5h-3.5z"/>
  `,
  mana: `
    <path ${BODY} d="M32 23l3 6.6 7.2.8-5.4 4.8 1.5 7.1L32 38.7l-6.3 3.6 1.5-7.1-5.4-4.8 7.2-.8z"/>
    <circle ${SOLID} cx="32" cy="10.5" r="3.2"/>
    <path stroke-width="1.8" d="M32 3v1.5M32 16.5V18M24.5 10.5H26M38 10.5h1.5M26.7 5.2l1 1M36.3 14.8l1 1M26.7 15.8l1-1M36.3 6.2l1-1"/>
    <path d="M47 22.5c2-2.4 4-2.4 6 0s4 2.4 6 0M47 29c2-2.4 4-2.4 6 0s4 2.4 6 0"/>
    <path ${SOLID} d="M48 44.5a7 7 0 1 0 5 9.5 6.5 6.5 0 0 1-5-9.5z"/>
    <path ${SOLID} d="M10 57l6.5-12 3.7 6 2.3-3.3L28 57z"/>
    <path ${SOLID} d="M11.5 16l5 7h-2.3l3.8 5.5H5l3.8-5.5H6.5z"/>
    <path d="M11.5 28.5v4"/>
  `,
  bolt: `
    <path ${BODY} d="M37.5 5L13 36.5h14.5L22.5 59 51 26H36z"/>
    <path d="M7.5 21l6 2M11 11l4.5 4.5M56.5 43l-6-2M53 53l-4.5-4.5"/>
  `,
  story: `
    <path ${BODY} d="M32 27c-6-5-14.5-6-25-4.5V52c10.5-1.5 19-.5 25 4.5 6-5 14.5-6 25-4.5V22.5C46.5 21 38 22 32 27z"/>
    <path d="M32 27v29.5"/>
    <path stroke-opacity="0.7" d="M14 33c4.5-.2 8 .5 11 2M50 33c-4.5-.2-8 .5-11 2"/>
    <path ${SOLID} d="M32 3l2.6 6.9 6.9 2.6-6.9 2.6L32 22l-2.6-6.9-6.9-2.6 6.9-2.6z"/>
    <path ${SOLID} d="M48 6l1.5 3.8 3.8 1.5-3.8 1.5L48 16.6l-1.5-3.8-3.8-1.5 3.8-1.5z"/>
    <path ${SOLID} d="M16 6l1.5 3.8 3.8 1.5-3.8 1.5L16 16.6l-1.5-3.8-3.8-1.5 3.8-1.5z"/>
  `,
  summon: `
    <g transform="rotate(-20 32 60)"><path ${BODY} d="M35.3 12H24a3 3 0 0 0-3 3v29a3 3 0 0 0 3 3h1"/></g>
    <g transform="rotate(20 32 60)"><path ${BODY} d="M28.7 12H40a3 3 0 0 1 3 3v29a3 3 0 0 1-3 3h-1"/></g>
    <rect ${BODY} x="21" y="11" width="22" height="39" rx="3"/>
    <path d="M24.5 30c4.5-6 10.5-6 15 0-4.5 6-10.5 6-15 0z"/>
    <circle ${SOLID} cx="32" cy="30" r="2.5"/>
  `,
  fist: `
    <path ${BODY} d="M13 32v8c0 6 4 8 6.5 12.5V58h25v-5.5C48 48 51 44.5 51 38v-6"/>
    <rect ${BODY} x="13" y="13" width="9.5" height="19" rx="4.5"/>
    <rect ${BODY} x="22.5" y="8" width="9.5" height="24" rx="4.5"/>
    <rect ${BODY} x="32" y="8" width="9.5" height="24" rx="4.5"/>
    <rect ${BODY} x="41.5" y="12" width="9.5" height="20" rx="4.5"/>
    <path d="M22 34.5h9a5 5 0 0 1 0 10h-6"/>
  `,
  planets: `
    <circle ${BODY} cx="29" cy="36" r="15"/>
    <g transform="rotate(-22 29 36)"><path d="M14 29.5C7 31.5 2 34 2 36.5 2 41 13.5 44.5 29 44.5s27-3.5 27-8c0-2.5-5-5-12-7"/></g>
    <circle ${BODY} cx="50" cy="11" r="5.5"/>
    <path ${SOLID} d="M14 5.5l1.8 4.7 4.7 1.8-4.7 1.8L14 18.5l-1.8-4.7L7.5 12l4.7-1.8z"/>
    <path ${SOLID} d="M53 46l1.8 4.7 4.7 1.8-4.7 1.8L53 59l-1.8-4.7-4.7-1.8 4.7-1.8z"/>
  `,
  rift: `
    <path ${BODY} d="M28 6.5L8 13v17c0 13 7 22 19 27l-5-15 8-11-8-11z"/>
    <path ${BODY} d="M38 7l18 6v17c0 13.5-7.5 23-20.5 28L31 42l8-11-8-11z"/>
  `,
  mech: `
    <path ${BODY} d="M25 12h14l5 7v9l-6 6H26l-6-6v-9z"/>
    <path ${SOLID} d="M26 17h12l2.5 5h-17z"/>
    <rect ${BODY} x="6" y="13" width="10" height="14" rx="2"/>
    <rect ${BODY} x="48" y="13" width="10" height="14" rx="2"/>
    <path d="M16 21h4M44 21h4M9 13V7M13 13V7M51 13V7M55 13V7"/>
    <path d="M27 34l-9 8 5 13M37 34l9 8-5 13"/>
    <path d="M16 56.5h11M37 56.5h11"/>
  `,
  gear: `
    <path ${BODY} d="M23 16a8 8 0 0 1 16 0v2H23z"/>
    <path ${SOLID} d="M26.5 11.5h9V15h-9z"/>
    <path ${BODY} d="M19 18h24v11l-5 7H24l-5-7z"/>
    <rect ${BODY} x="8" y="19" width="8" height="15" rx="2.5"/>
    <path ${BODY} d="M23 39h6v6l-2 7H14l3-8zM39 39h-6v6l2 7h13l-3-8z"/>
    <path d="M16 23h3M43 23h10M53 5v14"/>
    <path d="M53 19v15" stroke-width="5"/>
    <circle ${SOLID} cx="17" cy="57" r="3"/>
    <circle ${SOLID} cx="25" cy="57" r="3"/>
    <circle ${SOLID} cx="37" cy="57" r="3"/>
    <circle ${SOLID} cx="45" cy="57" r="3"/>
  `,
  helm: `
    <path ${BODY} d="M18 25c0-12 5.5-19 14-19s14 7 14 19v14l-7 9H25l-7-9z"/>
    <path ${SOLID} d="M21 25l11 4.5L43 25v5.5L35.5 34h-7L21 30.5z"/>
    <path d="M32 6v14"/>
    <path stroke-width="2" d="M28 39v4.5M32 38v6.5M36 39v4.5"/>
    <g transform="rotate(26 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(52 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(78 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(104 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(-26 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(-52 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(-78 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
    <g transform="rotate(-104 32 33)"><ellipse ${SOLID} cx="32" cy="58" rx="5" ry="2.9"/></g>
  `,
  crystal: `
    <path ${BODY} d="M32 5l9.5 12v39h-19V17z"/>
    <path d="M22.5 17l9.5 6 9.5-6M32 23v33"/>
    <path ${BODY} d="M22.5 56H17L7.5 41V28.5l6-6 9 8"/>
    <path ${BODY} d="M41.5 56H47l9.5-13V33l-5.5-5.5-9.5 7.5"/>
    <path stroke-opacity="0.7" stroke-width="2" d="M13.5 32l2 13M50.5 36.5l-2 10"/>
  `,
  ship: `
    <path ${BODY} d="M32 4c5 7 7 14 7 22v24H25V26c0-8 2-15 7-22z"/>
    <path ${BODY} d="M25 27L7 43v9l18-5M39 27l18 16v9l-18-5"/>
    <path ${SOLID} d="M32 14c2 3 3 6 3 10h-6c0-4 1-7 3-10z"/>
    <path d="M28.5 50v8M35.5 50v8M9 42V32M55 42V32"/>
  `,
  squad: `
    <path ${BODY} d="M22 13a9 9 0 0 1 18 0v6l-3.5 4h-11L22 19z"/>
    <path ${SOLID} d="M25 12h12v4.5H25z"/>
    <path ${BODY} d="M20 26.5h22l-3.5 14.5h-15z"/>
    <path d="M27 43.5L25 51M35 43.5L37 51" stroke-width="5"/>
    <path d="M20 26.5l-5 6 2.5 7M42 26.5l8 5M50 9v10"/>
    <path d="M50 20v17" stroke-width="4"/>
    <path d="M18 47.5c-5 1-8 2.8-8 4.8 0 3.7 9.4 6.5 21 6.5s21-2.8 21-6.5c0-2-3-3.8-8-4.8"/>
  `,
  impact: `
    <path ${BODY} d="M32 4L36.6 16.2L45 11.8L44.5 21.2L57.5 20.4L48.3 29.7L55.8 35.4L47 38.9L53.2 50.3L40.9 45.9L38.8 55L32 48.5L24.1 58.9L23.1 45.9L13.9 47.7L17 38.9L4.3 36L15.7 29.7L10.2 22L19.5 21.2L16.9 8.4L27.4 16.2z"/>
    <path ${SOLID} d="M28 18.5h8l-2 17h-4z"/>
    <circle ${SOLID} cx="32" cy="41.5" r="3.2"/>
  `,
  dicebag: `
    <path ${BODY} d="M24 21C12 28 7 39 8 48c.8 7 6 10 14 10h20c8 0 13.2-3 14-10 1-9-4-20-16-27z"/>
    <path ${BODY} d="M24 21l-6-12 8 3 6-5 6 5 8-3-6 12z"/>
    <path d="M22 21h20"/>
    <rect ${BODY} x="23" y="32" width="18" height="18" rx="4"/>
    <circle ${SOLID} cx="28" cy="37" r="2"/>
    <circle ${SOLID} cx="32" cy="41" r="2"/>
    <circle ${SOLID} cx="36" cy="45" r="2"/>
  `,
  gate: `
    <path ${BODY} d="M12 50V27a20 20 0 0 1 40 0v23H42V29a10 10 0 0 0-20 0v21z"/>
    <path d="M32 7v12M17 14l8 8M47 14l-8 8M12 33h10M42 33h10"/>
    <path d="M5 50h54M13 57h38"/>
  `,
  colossus: `
    <path ${BODY} d="M22.3 37.5C11 38 5 45 5 57.5h54C59 45 53 38 41.7 37.5 40.7 42 37 45 32 45s-8.7-3-9.7-7.5z"/>
    <path ${BODY} d="M22 21c2-3.5 5.5-5 10-5s8 1.5 10 5v14c0 6-4 10-10 10s-10-4-10-10z"/>
    <path ${BODY} d="M22 21C14 21 9 15 11 5c3 5 7 8 14.5 11.5M42 21c8 0 13-6 11-16-3 5-7 8-14.5 11.5"/>
    <path d="M26 27l4 2M38 27l-4 2"/>
    <path stroke-opacity="0.7" d="M28.5 37h7M14 51v6.5M50 51v6.5"/>
  `,
  clash: `
    <g transform="rotate(-45 32 32)">
      <rect ${BODY} x="21" y="1" width="22" height="13" rx="2.5"/>
      <path d="M32 14v9.5M32 40.5V68" stroke-width="4"/>
    </g>
    <g transform="rotate(45 32 32)">
      <path ${BODY} d="M32-6l4 6v43h-8V0z"/>
      <path d="M22.5 43h19M32 43v18"/>
      <circle ${SOLID} cx="32" cy="64" r="3.5"/>
    </g>
  `,
  mini: `
    <circle ${BODY} cx="32" cy="11.5" r="6.5"/>
    <path ${BODY} d="M27 22h10c6 1 8 6 8.5 13l-5.5 1 1.5 12c-6 2-13 2-19 0L24 36l-5.5-1C19 28 21 23 27 22z"/>
    <path d="M19 44c-6 1.3-9 3.5-9 6 0 4.7 9.8 8 22 8s22-3.3 22-8c0-2.5-3-4.7-9-6"/>
  `,
};
