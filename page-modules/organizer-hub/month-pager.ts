import { button } from '#modules/kit/pieces/button';
import { MONTH_NAMES, shortName } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';

/** Months are in UTC and written like "2027-01". */
const MONTH_KEY = /^(\d{4})-(0[1-9]|1[0-2])$/;

export function currentMonth(now = new Date(serviceNow())): string {
  return now.toISOString().slice(0, 7);
}

/** Adds a number of months. Returns null for an invalid month. */
export function shiftMonth(month: string, months: number): string | null {
  const [, year, number] = MONTH_KEY.exec(month) ?? [];
  return year === undefined
    ? null
    : currentMonth(new Date(Date.UTC(Number(year), Number(number) - 1 + months)));
}

/** Buttons for the previous and next month, up to the current one. `on` connects them to their handler. */
export function monthPager(month: string, on: (dir: 'prev' | 'next') => Markup): Markup {
  const [, year = '', number] = MONTH_KEY.exec(month) ?? [];
  const label = year && `${shortName(MONTH_NAMES, Number(number) - 1)} ${year}`;
  return html`
    <div class="qlmr-oh-ctas">
      ${button('Prev', { size: 'sm', on: on('prev') })}
      <b>${label || '—'}</b>
      ${button('Next', { size: 'sm', isAtEnd: month >= currentMonth(), on: on('next') })}
    </div>`;
}
