import type { DisplayEvent } from '#shared/displays/model/display-model';
import { html, type Markup } from '#shared/lib/markup';

export function labelHtml(text: string): Markup {
  return html`<div class="sd-lbl">${text}</div>`;
}

export function emptyHtml(text: string): Markup {
  return html`<div class="sd-empty">${text}</div>`;
}

export function bodyHtml(content: unknown, classes = ''): Markup {
  return html`<div class="sd-body${classes && ` ${classes}`}">${content}</div>`;
}

/** Shortens full hours: "7:00 PM" becomes "7 PM". */
export function shortTime(time: string): string {
  return time.replace(/:00(?=\s|$)/, '');
}

/** Joins the texts that aren't empty with dots. */
export function dotted(...parts: string[]): string {
  return parts.filter((part) => part.trim() !== '').join(' · ');
}

/** The day and time of an event, for example "Fri 9 · 7 PM". */
export function eventWhen({ dw, d, time }: DisplayEvent): string {
  return dotted(`${dw} ${d}`, shortTime(time));
}

/** The number of events that didn't fit into a day, or false for none. */
export function moreHtml(count: number): Markup | false {
  return count > 0 && html`<div class="sd-mmore">+${count} more</div>`;
}

/** The number of entries that a block shows. The limit set for the screen can only reduce the one of the layout. */
export function blockLimit(layoutMax: number | undefined, screenMax: number, usual: number): number {
  const max = layoutMax || usual;
  return screenMax > 0 ? Math.min(max, screenMax) : max;
}
