import type { Display, DisplayEvent } from '#shared/displays/model/display-model';
import { classNames } from '#shared/lib/class-names';
import { MONTH_NAMES } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';

/** The day it is in the shop; null when the model has no month to tell it. */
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

/** How many events the month has, or the list when there is no month. */
export function eventCount({ month, events }: Display): number {
  if (!month) return events.length;
  const dates = new Set(month.filter(({ inMonth }) => inMonth).map(({ d }) => d));
  return events.filter(({ date }) => dates.has(date)).length;
}

/** When they are. */
export function eventPeriod({ month }: Display): string {
  return month ? 'this month' : 'coming up';
}

/** Year and month (from 1) of a day. */
export function yearAndMonth(date: string): [year: number, month: number] {
  return [Number(date.slice(0, 4)), Number(date.slice(5, 7))];
}

export function monthName(month: number): string {
  return MONTH_NAMES[month - 1] ?? '';
}

export function gameClass({ game }: DisplayEvent): string {
  return `sd-g-${game || 'none'}`;
}

/** What is on, with the time that matters where it stands. */
export function agendaItem(event: DisplayEvent, when: string): Markup {
  return html`<div class="${classNames('sd-ag', gameClass(event), event.live && 'sd-live')}">${
    when && html`<span class="sd-ag-w">${when}</span>`
  }<span class="sd-ag-t">${event.title}</span></div>`;
}
