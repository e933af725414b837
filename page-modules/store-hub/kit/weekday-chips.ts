import { hasWeekday, WEEKDAYS_IN_ORDER } from '#shared/displays/weekday-mask';
import { shortName, WEEKDAY_NAMES } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { chip } from './pieces';

/** Selects days of the week. `on` returns the attributes that toggle a day; 0 is Sunday. */
export function weekdayChips(mask: number, on: (weekday: number) => Markup): Markup {
  return html`
    <div class="qlmr-sh-chips" role="group" aria-label="Days">
      ${WEEKDAYS_IN_ORDER.map((weekday) =>
        chip(shortName(WEEKDAY_NAMES, weekday), hasWeekday(mask, weekday), { on: on(weekday) }),
      )}
    </div>`;
}
