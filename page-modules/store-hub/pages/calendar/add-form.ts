/*
 * Draws the short form for a new event in the calendar and passes what was entered to `addEvent`.
 * The day and the chosen games come from the open panel in the calendar's state, the other values
 * from the form's fields. Submitting and "More Options" take the same path and differ only in
 * `opensEditor`. The viewer's rights decide which repetitions are offered, and they are checked
 * again when the form is sent.
 */
import { refuseUnread } from '#modules/kit/dom/refuse-unread';
import { isBusy } from '#modules/kit/frame/changes';
import { fieldValues } from '#modules/kit/frame/field-values';
import { pageEvents } from '#modules/kit/frame/page-events';
import { buttonRow } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { btn, chip } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { EVENT_TITLE_MAX } from '#shared/api/shop-events';
import type { Day } from '#shared/lib/dates';
import { toggleInList } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { longDayLabel, nthWeekdayLabel } from './calendar-days';
import { CALENDAR_GAMES, gameLook } from './calendar-items';
import { type AddPanel, CHANGE, calendarState } from './calendar-state';
import { addEvent, type NewEvent, type Repetition } from './changes';

/**
 * The entry cost is free text, so this limits its characters and not an amount.
 */
const COST_MAX = 50;

const on = pageEvents<StoreVisit>()({
  actions: {
    'pick-game'({ name }: { name: string }, visit) {
      const { panel } = calendarState(visit);
      // The games are chips and not form fields, so the choice is kept in the panel. A second
      // click on a game removes it.
      if (panel?.kind === 'add') panel.games = toggleInList(panel.games, name);
    },
    'more-options'(_, visit, control) {
      // This is an action and not a submit, so the handler gets no field values and has to read
      // them from the surrounding form. Nothing is added if there is no form or if `refuseUnread`
      // returns true.
      const form = control.closest('form');
      return form && !refuseUnread(form) && add(visit, { fields: fieldValues(form), opensEditor: true });
    },
  },
  forms: { add: ({ fields, empty }, visit) => add(visit, { fields, empty, opensEditor: false }) },
});

export const addFormEvents = on;

function add(
  visit: StoreVisit,
  given: Pick<NewEvent, 'fields' | 'opensEditor' | 'empty'>,
): Promise<void> | undefined {
  const { panel } = calendarState(visit);
  // Only an open add panel has a day and games, so nothing is sent for any other panel.
  if (panel?.kind !== 'add') return;
  const { day } = panel;
  // Sends the games in the order of `CALENDAR_GAMES` and not in the order of the clicks: choosing
  // the third and then the first sends the first before the third.
  const games = CALENDAR_GAMES.map(({ name }) => name).filter((name) => panel.games.includes(name));
  const wish = given.fields.text('repeats');
  // The value is accepted only if it is among the repetitions offered to this viewer. Anything
  // else becomes 'once'.
  const repeats = repetitionsFor(visit, day).find(({ value }) => value === wish)?.value ?? 'once';
  return addEvent({ ...given, day, games, repeats }, visit);
}

/**
 * Single events and series need separate rights: both give four choices, `event.create` alone one,
 * `series.manage` alone three, and neither an empty list. The monthly label depends on the day, so
 * the list has to be built again for each day.
 */
function repetitionsFor({ viewerCan }: StoreVisit, day: Day): { value: Repetition; label: string }[] {
  return [
    ...(can(viewerCan, 'event.create') ? [{ value: 'once' as const, label: 'Once' }] : []),
    ...(can(viewerCan, 'series.manage')
      ? [
          { value: 'weekly' as const, label: 'Weekly' },
          { value: 'biweekly' as const, label: 'Every 2 weeks' },
          { value: 'monthly' as const, label: `Monthly (${nthWeekdayLabel(day)})` },
        ]
      : []),
  ];
}

/** A short form for a new event. Selecting another day keeps the entered values. */
export function drawAddForm(visit: StoreVisit, { day, games }: AddPanel): Markup {
  const repetitions = repetitionsFor(visit, day);
  // Both buttons are disabled while a calendar change is running, so the event can't be sent
  // twice.
  const isAdding = isBusy(visit, CHANGE);
  if (repetitions.length === 0) return html`<p>You do not have permission to create events.</p>`;
  // The form's key doesn't contain the day, so the fields stay when another day is selected. With
  // a single repetition the select is only hidden: it remains in the form and its value is still
  // read.
  return html`
    <p class="qlmr-sh-mut">${longDayLabel(day)}</p>
    <form class="qlmr-sh-form" data-key="add" novalidate${on.form('add')}>
      ${textField({ name: 'name', label: 'Name', control: { maxlength: EVENT_TITLE_MAX, placeholder: 'Friday Night Magic', autofocus: true } })}
      <div class="qlmr-field" role="group" aria-label="Games">
        <span class="qlmr-field__label">Game</span>
        <div class="qlmr-sh-games">
          ${CALENDAR_GAMES.map(({ type, label, name }) =>
            chip(html`<i${gameLook(type, 'qlmr-sh-game')}></i>${label}`, games.includes(name), {
              on: on.action('pick-game', { name }),
            }),
          )}
        </div>
      </div>
      ${drawCommonFields({ time: '19:00' })}
      <div${attributes({ hidden: repetitions.length < 2 })}>
        ${selectField({ name: 'repeats', label: 'Repeats', options: repetitions, value: repetitions[0]?.value ?? '' })}
      </div>
      ${buttonRow(
        btn('More Options', { disabled: isAdding, on: on.action('more-options') }),
        html`<button type="submit" class="qlmr-btn qlmr-btn--primary"${attributes({ disabled: isAdding })}>${isAdding ? 'Creating…' : 'Create Event'}</button>`,
      )}
    </form>`;
}

/**
 * The short form gives only a time, so its seats and cost start empty. Other forms can pass the
 * values they already have.
 */
interface CommonFields {
  time: string;
  seats?: number;
  cost?: string;
}

/** Fields shared by the forms for events and series. */
export function drawCommonFields({ time, seats, cost }: CommonFields): Markup {
  // Applies to the seats. Leaving the field empty means no limit, so the smallest number offered
  // is 1 and not 0.
  const count = { min: 1, step: 1, placeholder: 'No limit' };
  return html`
    <div class="qlmr-sh-form__row">
      ${textField({ name: 'time', label: 'Starts', type: 'time', value: time })}
      ${textField({ name: 'seats', label: 'Seats', type: 'number', value: seats, control: count })}
      ${textField({ name: 'cost', label: 'Entry', value: cost, control: { maxlength: COST_MAX, placeholder: 'Free' } })}
    </div>`;
}
