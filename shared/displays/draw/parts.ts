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

/** A whole hour without its minutes: "7:00 PM" is "7 PM". */
export function shortTime(time: string): string {
  return time.replace(/:00(?=\s|$)/, '');
}

/** What is there, parted by dots. */
export function dotted(...parts: string[]): string {
  return parts.filter((part) => part.trim() !== '').join(' · ');
}

/** When an event is, in full: "Fri 9 · 7 PM". */
export function eventWhen({ dw, d, time }: DisplayEvent): string {
  return dotted(`${dw} ${d}`, shortTime(time));
}

/** What was left out of a day, if anything was. */
export function moreHtml(count: number): Markup | false {
  return count > 0 && html`<div class="sd-mmore">+${count} more</div>`;
}

/** How many entries a block shows. The screen's own limit only ever lowers what the layout has room for. */
export function blockLimit(layoutMax: number | undefined, screenMax: number, usual: number): number {
  const max = layoutMax || usual;
  return screenMax > 0 ? Math.min(max, screenMax) : max;
}
