import type { DisplayEvent } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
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

/**
 * The entries of a day in a box that shows those which have room, as the style sheet decides. For each number of them it
 * holds the words that tell how many more there are.
 */
export function dayEntriesHtml(entries: readonly Markup[], total: number): Markup {
  const more = Array.from({ length: entries.length + 1 }, (_, shown) => {
    const classes = classNames('sd-mmore', `sd-after-${shown}`, shown === entries.length && 'sd-after-all');
    return total > shown && html`<div class="${classes}">+${total - shown} more</div>`;
  });
  return html`<div class="sd-fit">${entries}${more}</div>`;
}

/** How many entries a block shows. The screen's own limit only ever lowers what the layout has room for. */
export function blockLimit(layoutMax: number | undefined, screenMax: number, usual: number): number {
  const max = layoutMax || usual;
  return screenMax > 0 ? Math.min(max, screenMax) : max;
}
