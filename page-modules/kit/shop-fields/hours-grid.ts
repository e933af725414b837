/*
 * Draws a week of opening hours as a string of markup, changes it in the page and reads it back.
 * After drawing, the page holds the state: the boxes say which days are closed, the time inputs
 * hold the hours, and an attribute of the grid holds the maximum per day. `toggleClosed`,
 * `addRange` and `removeRange` start from the control that was used, find its day and finish a
 * change by updating the add button. `readHours` then collects the result. All of them need the
 * prefix the grid was drawn with.
 */
import { library } from '#modules/kit/frame/libraries';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isOneOf, isRecord, ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import {
  type OpeningInterval,
  WEEKDAY_KEYS,
  type WeeklyHours,
  weekdayName,
} from '#shared/shops/opening-hours';
import { prefixOf, type WidgetOptions } from './widget';

export interface HoursOptions extends WidgetOptions {
  /** Maximum number of opening times per day. */
  maxRanges?: number;
}

/**
 * Fills the inputs of closed and reopened days, and stands in for entries that aren't records.
 */
const USUAL: OpeningInterval = { open: '09:00', close: '17:00' };
const MAX_RANGES = 4;

/**
 * The weekly opening hours: each day is closed or has one or more opening times. The caller validates them when saving.
 */
export function hoursGrid(hours: WeeklyHours | null | undefined, given?: HoursOptions | null): string {
  const prefix = prefixOf(given);
  const { maxRanges } = recordOf(given);
  // Fractions are rounded down and the result is at least 1: 2.7 gives 2, and 0 gives 1. A missing
  // or non-finite value gives 4.
  const max = Math.max(1, Number.isFinite(maxRanges) ? Math.floor(Number(maxRanges)) : MAX_RANGES);
  const days = dayKeys().map((day) => {
    // A day that is missing or isn't an array is drawn as closed. Entries beyond the maximum
    // aren't drawn, so `readHours` doesn't return them either.
    const entries: unknown = ownValue(recordOf(hours), day);
    return drawDay(prefix, day, (Array.isArray(entries) ? entries : []).slice(0, max), max);
  });
  return String(
    html`<div class="${prefix}-days" data-${prefix}-days data-${prefix}-max="${max}">${days}</div>`,
  );
}

/** The host decides on which day the week begins. */
function dayKeys(): readonly string[] {
  const { DAY_KEYS } = library('shops');
  return Array.isArray(DAY_KEYS) ? DAY_KEYS : WEEKDAY_KEYS;
}

function nameOf(day: string): string {
  // Keys from the host that aren't known weekdays are shown as they are.
  return isOneOf(WEEKDAY_KEYS, day) ? weekdayName(day) : day;
}

function drawDay(prefix: string, day: string, entries: readonly unknown[], max: number): Markup {
  const isClosed = entries.length === 0;
  // A closed day still gets one range, though hidden: `toggleClosed` needs its inputs when the day
  // is reopened.
  const ranges = isClosed ? [USUAL] : entries;
  return html`
    <div class="${prefix}-day" data-${prefix}-day="${day}">
      <span class="${prefix}-day-name">${nameOf(day)}</span>
      <label class="${prefix}-closed qlmr-check">
        <input type="checkbox" data-${prefix}-closed="${day}" aria-label="${nameOf(day)} closed"${attributes({ checked: isClosed })}>
        <span>Closed</span>
      </label>
      <div class="${prefix}-times" data-${prefix}-times${attributes({ hidden: isClosed })}>
        ${ranges.map((entry, index) => drawRange(prefix, day, isRecord(entry) ? entry : USUAL, index === 0))}
        ${
          max > 1 &&
          html`
            <button type="button" class="${prefix}-add" data-${prefix}-add="${day}" aria-label="Add hours on ${nameOf(day)}"${attributes({ hidden: isClosed || ranges.length >= max })}>+ Add hours</button>`
        }
      </div>
    </div>`;
}

/**
 * Draws one pair of times, for the whole grid as well as for `addRange`. The first range of a day
 * has no remove button, so that an open day keeps at least one.
 */
function drawRange(
  prefix: string,
  day: string,
  { open, close }: { open?: unknown; close?: unknown },
  isFirst: boolean,
): Markup {
  const name = nameOf(day);
  return html`
    <span class="${prefix}-range" data-${prefix}-range="${day}">
      <input type="time" data-${prefix}-open="${day}" aria-label="${name} opens" value="${textOf(open)}">
      <span>to</span>
      <input type="time" data-${prefix}-close="${day}" aria-label="${name} closes" value="${textOf(close)}">
      ${
        !isFirst &&
        html`
          <button type="button" class="${prefix}-remove" data-${prefix}-remove="${day}" aria-label="Remove ${name} hours">×</button>`
      }
    </span>`;
}

/** Closed days have an empty list. */
export function readHours(root: Element, given?: WidgetOptions): Record<string, OpeningInterval[]> {
  const prefix = prefixOf(given);
  const days = [...root.querySelectorAll(`[data-${prefix}-day]`)];
  return Object.fromEntries(
    days.map((day) => {
      // The box decides, not the inputs: a closed day still contains a hidden range, which would
      // otherwise be saved as opening hours.
      const isClosed = day.querySelector<HTMLInputElement>(`[data-${prefix}-closed]`)?.checked;
      return [
        day.getAttribute(`data-${prefix}-day`) ?? '',
        isClosed ? [] : rangesOf(day, prefix).map((range) => readRange(range, prefix)),
      ];
    }),
  );
}

function rangesOf(day: Element | null, prefix: string): Element[] {
  return [...(day?.querySelectorAll(`[data-${prefix}-range]`) ?? [])];
}

function timeInput(range: Element | undefined, prefix: string, edge: 'open' | 'close') {
  return range?.querySelector<HTMLInputElement>(`[data-${prefix}-${edge}]`);
}

/**
 * Returns the inputs as they are, with "" for a time that isn't filled in.
 */
function readRange(range: Element, prefix: string): OpeningInterval {
  return {
    open: timeInput(range, prefix, 'open')?.value ?? '',
    close: timeInput(range, prefix, 'close')?.value ?? '',
  };
}

/** Updates a day after its "Closed" box was changed. A reopened day starts with the default hours. */
export function toggleClosed(box: HTMLInputElement, given?: WidgetOptions): { day: string; closed: boolean } {
  const prefix = prefixOf(given);
  const row = box.closest(`[data-${prefix}-day]`);
  const times = row?.querySelector<HTMLElement>(`[data-${prefix}-times]`);
  // The browser has already changed the box, so this is the new state. Closing only hides the
  // times; they are reset on reopening, when all ranges but the first are removed.
  const closed = box.checked;
  if (times) times.hidden = closed;
  if (!closed) {
    const [first, ...others] = rangesOf(row, prefix);
    for (const range of others) range.remove();
    for (const edge of ['open', 'close'] as const) {
      const input = timeInput(first, prefix, edge);
      if (input) input.value = USUAL[edge];
    }
  }
  showAdding(row, prefix);
  return { day: box.getAttribute(`data-${prefix}-closed`) ?? '', closed };
}

function maxRangesOf(row: Element | null, prefix: string): number {
  // A missing grid gives NaN and a missing attribute gives 0. Both fail the comparison below and
  // lead to the default.
  const max = Number(row?.closest(`[data-${prefix}-max]`)?.getAttribute(`data-${prefix}-max`));
  return max > 0 ? max : MAX_RANGES;
}

/**
 * Counts the ranges that are in the page now, so it must run after they were added or removed.
 */
function showAdding(row: Element | null, prefix: string): void {
  const button = row?.querySelector<HTMLElement>(`[data-${prefix}-add]`);
  const isClosed = row?.querySelector<HTMLInputElement>(`[data-${prefix}-closed]`)?.checked ?? false;
  if (button) button.hidden = isClosed || rangesOf(row, prefix).length >= maxRangesOf(row, prefix);
}

/** Adds opening hours in the evening, after the existing ones. Returns the changed day, or "" at the maximum. */
export function addRange(button: Element, given?: WidgetOptions): string {
  const prefix = prefixOf(given);
  const row = button.closest(`[data-${prefix}-day]`);
  const ranges = rangesOf(row, prefix);
  const day = button.getAttribute(`data-${prefix}-add`);
  if (!day || ranges.length >= maxRangesOf(row, prefix)) return '';
  // Times like "09:30" have a fixed width, so comparing them as strings puts them in order, and ""
  // comes before all of them. Closing at 17:00 or an empty time leads to 18:00–21:00, 20:30 leads
  // to 20:30–21:00, and 22:00 leads to 22:00–23:59.
  const last = timeInput(ranges.at(-1), prefix, 'close')?.value ?? '';
  const open = last > '18:00' ? last : '18:00';
  const close = open < '20:59' ? '21:00' : '23:59';
  // Inserting before the add button keeps the new range last among its siblings, where the next
  // call looks for the latest closing time.
  button.insertAdjacentHTML(
    'beforebegin',
    drawRange(prefix, day, { open, close }, ranges.length === 0).toString(),
  );
  showAdding(row, prefix);
  return day;
}

/** Removes opening hours. Returns the changed day, or "" because the last ones can't be removed. */
export function removeRange(button: Element, given?: WidgetOptions): string {
  const prefix = prefixOf(given);
  // The day must be found before the range is removed: the button sits inside the range and leaves
  // the page with it, after which `closest` can't reach the day.
  const row = button.closest(`[data-${prefix}-day]`);
  const range = button.closest(`[data-${prefix}-range]`);
  if (!range || rangesOf(row, prefix).length < 2) return '';
  range.remove();
  showAdding(row, prefix);
  return button.getAttribute(`data-${prefix}-remove`) ?? '';
}
