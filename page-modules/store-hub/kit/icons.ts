/*
 * Holds the inner shapes of the hub's icons and draws them by name. The table has no svg elements
 * of its own: `icon` adds the shared frame with size, stroke and class names, so a new entry needs
 * only shapes that fit a 24 by 24 grid. Some shapes are shared with the common kit, the others are
 * drawn here.
 */
import { ICON_SHAPES } from '#modules/kit/pieces/icon-shapes';
import { html, type Markup } from '#shared/lib/markup';
import { hasOwnKey } from '#shared/lib/records';

/** The icons of the store hub, by the names that pages use. */
export const STORE_HUB_ICONS = {
  dot: html`<circle cx="12" cy="12" r="3"/>`,
  home: ICON_SHAPES.house,
  trophy: ICON_SHAPES.trophy,
  calendar: ICON_SHAPES.calendar,
  screen: html`<rect x="3" y="4.5" width="18" height="12" rx="2"/><path d="M12 16.5V20M8 20h8"/>`,
  image: html`<rect x="3" y="4.5" width="18" height="15" rx="2"/><circle cx="8.5" cy="9.5" r="1.5"/><path d="m3.5 17 5-4.5 3.5 3 3-2.5 5.5 4"/>`,
  megaphone: html`<path d="M4 10v4h3l9 4.5v-13L7 10zM8 14.5l1.5 5h2.5l-1.2-4M19 9.5a4 4 0 0 1 0 5"/>`,
  store: html`<path d="M4.5 11v9h15v-9M5 4h14l2 4.5a3 3 0 0 1-6 0 3 3 0 0 1-6 0 3 3 0 0 1-6 0zM10 20v-5h4v5"/>`,
  user: html`<circle cx="12" cy="8" r="3.5"/><path d="M5.5 20v-.5a5 5 0 0 1 5-5h3a5 5 0 0 1 5 5v.5"/>`,
  users: ICON_SHAPES.users,
  card: html`<rect x="3" y="5.5" width="18" height="13" rx="2"/><path d="M3 10h18M6.5 15h4"/>`,
  plus: ICON_SHAPES.plus,
  check: ICON_SHAPES.check,
  x: ICON_SHAPES.cross,
  clock: html`<circle cx="12" cy="12" r="9"/><path d="M12 7v5l3.5 2"/>`,
  alert: ICON_SHAPES.alert,
  info: html`<circle cx="12" cy="12" r="9"/><path d="M12 11v5.5M12 7.6v.1"/>`,
  chevron: ICON_SHAPES.chevron,
  back: html`<path d="m15 5-7 7 7 7"/>`,
  arrow: html`<path d="M4 12h16M14 6l6 6-6 6"/>`,
  play: html`<path d="M7 4.5v15l12-7.5z"/>`,
  edit: ICON_SHAPES.edit,
  trash: ICON_SHAPES.trash,
  upload: html`<path d="M12 15.5V4M7.5 8.5 12 4l4.5 4.5M4 14v5a1.5 1.5 0 0 0 1.5 1.5h13A1.5 1.5 0 0 0 20 19v-5"/>`,
  link: html`<path d="M10 14a4 4 0 0 0 6 .4l3-3a4 4 0 0 0-5.7-5.7l-1.3 1.3M14 10a4 4 0 0 0-6-.4l-3 3a4 4 0 0 0 5.7 5.7l1.3-1.3"/>`,
  search: ICON_SHAPES.search,
  more: ICON_SHAPES.more,
  bolt: ICON_SHAPES.bolt,
  heart: ICON_SHAPES.heart,
} satisfies Record<string, Markup>;

/**
 * Derived from the keys of the table, so renaming or removing an icon makes typed uses, such as
 * the rows of the navigation, fail to compile.
 */
export type StoreHubIcon = keyof typeof STORE_HUB_ICONS;

/** An unknown name draws a dot. */
export function icon(name: StoreHubIcon | (string & {}), cls?: string): Markup {
  // Only own keys count, so a name like "constructor" gives the dot too. The class name is built
  // from the result, not from the name passed in.
  const known = hasOwnKey(STORE_HUB_ICONS, name) ? name : 'dot';
  // The grid of 24 units is shown at 20 pixels, so the stroke of 1.8 units appears 1.5 pixels
  // wide. It takes the text colour of its surroundings. Screen readers skip the icon, so the
  // control around it needs a text or label.
  return html`
    <svg class="qlmr-sh-ico qlmr-sh-ico--${known}${cls && ` ${cls}`}" viewBox="0 0 24 24" width="20" height="20" fill="none"
      stroke="currentColor" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true" focusable="false">
      ${STORE_HUB_ICONS[known]}
    </svg>`;
}
