/*
 * Draws the shop's local time and date, or its name and hours if the time can't be determined. The
 * check for time zones runs once, and its result is kept for later drawings.
 */
import type { Display } from '#shared/displays/model/display-model';
import { html, type Markup } from '#shared/lib/markup';

/** Some TVs ignore the `timeZone` option. Check it with known results, because a wrong clock is worse than none. */
function zoneSupport(): boolean {
  // Time 0 is midnight UTC, so it is 5:30 in Kolkata and 14:00 on the day before in Honolulu. A TV
  // that uses its own zone for both can't pass.
  const timeIn = (timeZone: string) =>
    new Intl.DateTimeFormat('en-US', {
      timeZone,
      hour: '2-digit',
      minute: '2-digit',
      hourCycle: 'h23',
    }).format(0);
  try {
    return /^0?5:30$/.test(timeIn('Asia/Kolkata')) && timeIn('Pacific/Honolulu') === '14:00';
  } catch {
    return false;
  }
}

let knowsZones: boolean | undefined;

function shopClock(timeZone: string, now: number): { time: string; date: string } | null {
  knowsZones ??= zoneSupport();
  // `renderDisplay` passes 0 if it was given no time.
  if (!timeZone || !knowsZones || now <= 0) return null;
  // Some engines put a narrow no-break space before AM and PM.
  const format = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat('en-US', { timeZone, ...options }).format(now).replaceAll('\u202f', ' ');
  try {
    return {
      time: format({ hour: 'numeric', minute: '2-digit', hour12: true }),
      date: format({ weekday: 'long', month: 'long', day: 'numeric' }),
    };
  } catch {
    // An unknown zone name makes the constructor throw.
    return null;
  }
}

export function clockHtml({ shop }: Display, now: number): Markup {
  const clock = shopClock(shop.tz, now);
  const hours = shop.today || shop.open;
  return html`<section class="sd-blk sd-b-clock">${
    clock
      ? html`<div class="sd-clk-t">${clock.time}</div><div class="sd-clk-d">${clock.date}</div>`
      : html`<div class="sd-clk-d">${shop.name}</div>${hours && html`<div class="sd-clk-s">${hours}</div>`}`
  }</section>`;
}
