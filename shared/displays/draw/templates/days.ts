import type { Display, DisplayEvent } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { MONTH_NAMES } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';

/** Today's date in the shop; null if the model contains no month. */
export function todayOf({ month }: Display): string | null {
  return month?.find(({ today }) => today)?.d ?? null;
}

export function todaysEvents(display: Display): DisplayEvent[] {
  const today = todayOf(display);
  return display.events.filter(({ date, day }) => (today && date ? date === today : day === 0));
}

export function eventsOfNextDays(display: Display): DisplayEvent[] {
  const { month, events } = display;
  const today = month?.findIndex((cell) => cell.today) ?? -1;
  const dates = today < 0 ? null : (month ?? []).slice(today + 1, today + 4).map(({ d }) => d);
  return events.filter(({ date, day }) => (dates && date ? dates.includes(date) : day >= 1 && day <= 3));
}

/** The number of events in this month, or of all events if the model contains no month. */
export function eventCount({ month, events }: Display): number {
  if (!month) return events.length;
  const dates = new Set(month.filter(({ inMonth }) => inMonth).map(({ d }) => d));
  return events.filter(({ date }) => dates.has(date)).length;
}

/** The period that `eventCount` refers to. */
export function eventPeriod({ month }: Display): string {
  return month ? 'this month' : 'coming up';
}

/** Year and month of a date; January is 1. */
export function yearAndMonth(date: string): [year: number, month: number] {
  return [Number(date.slice(0, 4)), Number(date.slice(5, 7))];
}

export function monthName(month: number): string {
  return MONTH_NAMES[month - 1] ?? '';
}

export function gameClass({ game }: DisplayEvent): string {
  return `sd-g-${game || 'none'}`;
}

/** An event with `when` as its time, which depends on the context. */
export function agendaItem(event: DisplayEvent, when: string): Markup {
  return html`<div class="${classNames('sd-ag', gameClass(event), event.live && 'sd-live')}">${
    when && html`<span class="sd-ag-w">${when}</span>`
  }<span class="sd-ag-t">${event.title}</span></div>`;
}
