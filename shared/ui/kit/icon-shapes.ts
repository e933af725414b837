/*
 * Maps names to SVG fragments that each hold only the inner shapes of an icon, without an `<svg>`
 * around them. The paths and outlines say nothing of stroke or fill, and SVG by itself fills
 * shapes black and draws no lines, so the element they are put into has to set a stroke and turn
 * the fill off. Only what `dot` draws brings its own paint. The fragments are built once, when the
 * module loads, and are then shared by all who use them. `satisfies` checks that each value is
 * markup and still keeps the exact names, so a type can be derived from the keys.
 */
import { html, type Markup } from '#shared/lib/markup';

/** Shapes on a grid of 24 units, drawn as lines. Data and screens choose them by name. */
export const ICON_SHAPES = {
  alert: html`<path d="M12 3.5 22 20.5H2ZM12 10v4.5M12 17.4v.1"/>`,
  badge: html`<circle cx="12" cy="8.5" r="5.5"/><path d="M8.5 13 7 21l5-2.8 5 2.8-1.5-8"/>`,
  bolt: html`<path d="M13.5 3 5 13.5h6L10 21l9-11h-6.5z"/>`,
  book: html`<path d="M12 6.5C10 5 7 4.5 3.5 5v13.5c3.5-.5 6.5 0 8.5 1.5 2-1.5 5-2 8.5-1.5V5C17 4.5 14 5 12 6.5zM12 6.5V20"/>`,
  bulb: html`<path d="M9 17.5h6M10 21h4M9 17.5c0-2-3-3.5-3-7.5a6 6 0 0 1 12 0c0 4-3 5.5-3 7.5"/>`,
  calendar: html`<rect x="4" y="5" width="16" height="16" rx="2.5"/><path d="M8 3v4M16 3v4M4 10.5h16"/>`,
  camera: html`<rect x="2.5" y="6" width="13" height="12" rx="2.5"/><path d="m15.5 11 6-3.5v9l-6-3.5"/>`,
  cards: html`<rect x="4" y="7" width="11" height="14" rx="2"/><path d="M8 7V5a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2h-3"/>`,
  chart: html`<path d="M4 4v16h16M8.5 16v-4M13 16V7M17.5 16v-6"/>`,
  chat: html`<path d="M6 4h12a3 3 0 0 1 3 3v7a3 3 0 0 1-3 3h-6l-5 4v-4H6a3 3 0 0 1-3-3V7a3 3 0 0 1 3-3zM8 9h8M8 12.5h5"/>`,
  check: html`<path d="M20 6 9 17l-5-5"/>`,
  clock: html`<circle cx="12" cy="12" r="9"/><path d="M12 7v5l3.5 2"/>`,
  collection: html`<path d="m12 3 9 4.5-9 4.5-9-4.5zM3 12l9 4.5 9-4.5M3 16.5 12 21l9-4.5"/>`,
  copy: html`<rect x="8.5" y="8.5" width="12" height="12" rx="2"/><path d="M5 15.5H4.5a1 1 0 0 1-1-1v-10a1 1 0 0 1 1-1h10a1 1 0 0 1 1 1V5"/>`,
  cross: html`<path d="m6 6 12 12M18 6 6 18"/>`,
  crown: html`<path d="M4.5 16 3 6.5l5 4L12 4l4 6.5 5-4L19.5 16zM5 20h14"/>`,
  dice: html`<rect x="3" y="3" width="18" height="18" rx="3"/>${dot(8, 8, 1.2)}${dot(16, 8, 1.2)}${dot(12, 12, 1.2)}${dot(8, 16, 1.2)}${dot(16, 16, 1.2)}`,
  edit: html`<path d="m4 20 1-4.5L16.5 4a2 2 0 0 1 3 0l.5.5a2 2 0 0 1 0 3L8.5 19zM14 6.5l3.5 3.5"/>`,
  flame: html`<path d="M12.5 3c.3 4 5.5 5.8 5.5 11.2a6 6 0 0 1-12 0c0-2.4 1.1-4.2 2.5-5.5.2 1.5.9 2.5 2 3C10.5 8.5 10.8 5.5 12.5 3z"/>`,
  grid: html`<rect x="3.5" y="3.5" width="17" height="17" rx="2"/><path d="M3.5 12h17M12 3.5v17"/>`,
  heart: html`<path d="M12 20.5C6.5 16.5 3 13 3 9.2a4.7 4.7 0 0 1 9-2 4.7 4.7 0 0 1 9 2c0 3.8-3.5 7.3-9 11.3z"/>`,
  house: html`<path d="M3 11.5 12 4l9 7.5M5.5 9.5V18a2 2 0 0 0 2 2h9a2 2 0 0 0 2-2V9.5M10 20v-5.5h4V20"/>`,
  key: html`<circle cx="8" cy="15.5" r="4.5"/><path d="M11.2 12.3 19.500 4M16 7.500l3 3M13 10.500l2 2"/>`,
  laugh: html`<circle cx="12" cy="12" r="9"/><path d="M7.5 13.5h9a4.5 4.5 0 0 1-9 0zM7.5 9.5l2-1 .5 1M14 9.500l.5-1 2 1"/>`,
  lock: html`<rect x="5" y="11" width="14" height="10" rx="2.5"/><path d="M8 11V7a4 4 0 0 1 8 0v4"/>`,
  mail: html`<rect x="3" y="5" width="18" height="14" rx="2.5"/><path d="m4 7.5 8 6 8-6"/>`,
  mask: html`<path d="M4 4.5c5 1.8 11 1.8 16 0v7c0 5-3.5 8.3-8 9.5-4.5-1.2-8-4.5-8-9.5z"/>${dot(9, 10.5, 1)}${dot(15, 10.5, 1)}<path d="M9 14.5c1.8 1.6 4.2 1.6 6 0"/>`,
  microphone: html`<rect x="9" y="3" width="6" height="11" rx="3"/><path d="M5.5 11a6.5 6.5 0 0 0 13 0M12 17.5V21M9 21h6"/>`,
  more: html`${dot(5, 12, 1.6)}${dot(12, 12, 1.6)}${dot(19, 12, 1.6)}`,
  pin: html`<path d="M12 21.5c-4.5-5-7-8.7-7-11.7a7 7 0 0 1 14 0c0 3-2.5 6.7-7 11.7z"/><circle cx="12" cy="9.8" r="2.5"/>`,
  plus: html`<path d="M12 5v14M5 12h14"/>`,
  screen: html`<rect x="3" y="4.5" width="18" height="12" rx="2"/><path d="M12 16.5V20M8 20h8"/>`,
  search: html`<circle cx="10.5" cy="10.5" r="6.5"/><path d="m15.5 15.5 5 5"/>`,
  shield: html`<path d="m12 3 7.5 2.5v6c0 4.8-3 8-7.5 9.5-4.5-1.5-7.5-4.7-7.5-9.5v-6z"/>`,
  sliders: html`<path d="M5 4v7M5 15v5M12 4v2M12 10v10M19 4v9M19 17v3M2.5 13h5M9.5 8h5M16.5 15h5"/>`,
  star: html`<path d="M12 3L14.6 9.2L21.3 9.8L16.3 14.2L17.8 20.7L12 17.3L6.2 20.7L7.7 14.2L2.7 9.8L9.4 9.2z"/>`,
  store: html`<path d="M4.5 11v9h15v-9M5 4h14l2 4.5a3 3 0 0 1-6 0 3 3 0 0 1-6 0 3 3 0 0 1-6 0zM10 20v-5h4v5"/>`,
  sword: html`<path d="m4 4 4.5 1L17 13.5 13.5 17 5 8.5zM11 19l8-8M15.5 15.5l4 4M18.5 20.5l2-2"/>`,
  thumb: html`<path d="M3.5 11h4v9.500h-4zM7.5 12l4-8.500A2.5 2.5 0 0 1 14 6v3.500h4.500a2 2 0 0 1 2 2.300l-1.2 7a2 2 0 0 1-2 1.700H7.5"/>`,
  trash: html`<path d="M4 6.5h16M9 6.5V4.5a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v2M6 6.5l1 13a1.5 1.5 0 0 0 1.5 1.5h7a1.5 1.5 0 0 0 1.5-1.5l1-13M10 10.5v6M14 10.5v6"/>`,
  trophy: html`<path d="M7.5 4h9v6a4.5 4.5 0 0 1-9 0zM7.5 5.5H4V7a3.5 3.5 0 0 0 3.5 3.5M16.5 5.5H20V7a3.5 3.5 0 0 1-3.5 3.5M12 14.5V20M8 20h8"/>`,
  'user-plus': html`<circle cx="9.5" cy="8" r="3.5"/><path d="M3 20v-.5a5 5 0 0 1 5-5h3a5 5 0 0 1 5 5v.5M18.5 8v6M15.5 11h6"/>`,
  users: html`<circle cx="9" cy="8" r="3.5"/><path d="M3 20v-.5A5 5 0 0 1 8 14.5h2a5 5 0 0 1 5 5v.5M15.5 4.8a3.5 3.5 0 0 1 0 6.4M17.5 14.7a5 5 0 0 1 3.5 4.8v.5"/>`,
  wow: html`<circle cx="12" cy="12" r="9"/><circle cx="12" cy="15.5" r="2"/>${dot(8.5, 9.5, 1.1)}${dot(15.5, 9.5, 1.1)}`,
} satisfies Record<string, Markup>;

/** A filled dot among the lines. */
function dot(x: number, y: number, r: number): Markup {
  // The paint is set on the circle itself, because it would otherwise inherit the line style of
  // the icon: a hollow ring, widened by half the stroke. As it is, `r` is the exact size. In
  // `more` the dots at 5, 12 and 19 with a radius of 1.6 cover 3.4 to 6.6, 10.4 to 13.6 and 17.4
  // to 20.6, which leaves gaps of 3.8 units. `currentColor` makes a dot follow the text colour.
  // `ICON_SHAPES` calls this while it is being built further up, which works only because a
  // function declaration is hoisted; an arrow function in a `const` would throw there.
  return html`<circle cx="${x}" cy="${y}" r="${r}" fill="currentColor" stroke="none"/>`;
}
