/*
 * Draws the form for editing a whole series and handles saving and leaving it. The form carries
 * only the series id; on submit the series is looked up again in the loaded list and passed to
 * saveSeries with the typed fields. Leaving returns to the details of the same event by setting
 * editsSeries to false.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { textField } from '#modules/kit/pieces/fields';
import { btn } from '#modules/store-hub/kit/pieces';
import { known } from '#modules/store-hub/pages/events/shop-events';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { EventSeries } from '#shared/api/event-series';
import { EVENT_TITLE_MAX } from '#shared/api/shop-events';
import { html, type Markup } from '#shared/lib/markup';
import { drawCommonFields } from './add-form';
import type { CalendarItem } from './calendar-items';
import { CHANGE, openPanel } from './calendar-state';
import { saveSeries } from './changes';

const on = pageEvents<StoreVisit>()({
  actions: {
    'leave-series': ({ id }: { id: string }, visit) =>
      openPanel(visit, { kind: 'event', id, editsSeries: false }),
  },
  forms: {
    'save-series'({ seriesId, fields }: Sent & { seriesId: string }, visit) {
      const series = seriesOf(visit, seriesId);
      // Nothing is sent if the series is no longer in the list. The one passed on also serves
      // saveSeries as the state to compare the typed values with.
      return series && saveSeries({ series, fields }, visit);
    },
  },
});

export const seriesFormEvents = on;

/**
 * The list may not be an array, for instance before it is loaded, so callers have to handle
 * undefined. An id of null, from an event outside any series, finds nothing either.
 */
export function seriesOf(visit: StoreVisit, id: string | null): EventSeries | undefined {
  const { series } = known(visit);
  return Array.isArray(series) ? series.find((one) => one.id === id) : undefined;
}

/** Edits what all dates of a series have in common. */
export function drawSeriesForm(
  visit: StoreVisit,
  { id, title, time }: CalendarItem,
  series: EventSeries,
): Markup {
  const { template, rule } = series;
  const isSaving = isBusy(visit, CHANGE);
  return html`
    <form class="qlmr-sh-form" data-key="series" novalidate${on.form('save-series', { seriesId: series.id })}>
      <h3>Edit every date in this series</h3>
      ${textField({ name: 'name', label: 'Name', value: template.title || title, control: { maxlength: EVENT_TITLE_MAX, autofocus: true } })}
      ${drawCommonFields({ time: rule?.time || time, seats: template.capacity, cost: template.cost })}
      <p class="qlmr-sh-mut">Upcoming dates with no sign-ups are rebuilt. Dates that already have sign-ups stay as they are.</p>
      ${buttonRow(
        btn('Cancel', { on: on.action('leave-series', { id }) }),
        button(isSaving ? 'Saving…' : 'Save for All Dates', {
          look: 'primary',
          submits: true,
          disabled: isSaving,
        }),
      )}
    </form>`;
}
