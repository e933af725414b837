/*
 * Draws the round clock and sends its changes to the service. The buttons and the form for the
 * length both post to `/timer` with an action and, where needed, minutes. They share one place, so
 * a running change disables them all and its result appears below the form. An external clock gets
 * a progress text and no controls.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { change } from '#modules/tournament-console/desk/change';
import { clockOf } from '#modules/tournament-console/desk/clock';
import { clockCaption, progressText, timeCalledTexts } from '#modules/tournament-console/desk/clock-texts';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { consoleCan } from '#modules/tournament-console/rights';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isWholeBetween } from '#shared/lib/numbers';
import {
  DEFAULT_ROUND_MINUTES,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
} from '#shared/tournament/clock/round-clock';

const PLACE = 'round clock';
const FAILURE = 'Could not change the clock.';

export const clockEvents = pageEvents<Desk>()({
  actions: {
    'run-timer': change<{ timerAction: string; timerMinutes?: string }>({
      place: PLACE,
      // Values of an action may arrive as text, hence `Number`. "+5 min" sends the action "add"
      // with 5 minutes, while "Pause" sends no `minutes` key at all.
      send: ({ timerAction: action, timerMinutes: minutes }, desk) =>
        desk.api('POST', '/timer', { action, ...(minutes && { minutes: Number(minutes) }) }),
      failure: FAILURE,
    }),
  },
  forms: {
    'run-timer': change<Sent>({
      place: PLACE,
      // Gives back either the request or a text that says why nothing was sent.
      send({ fields }, desk) {
        // `Number('')` is 0, so an empty field is turned into NaN instead, which is no whole
        // number and leads to the hint below.
        const minutes = Number(fields.text('minutes') || Number.NaN);
        return isWholeBetween(minutes, ROUND_MINUTES_MIN, ROUND_MINUTES_MAX)
          ? desk.api('POST', '/timer', { action: 'set', minutes })
          : `Enter a whole number from ${ROUND_MINUTES_MIN} to ${ROUND_MINUTES_MAX} minutes.`;
      },
      failure: FAILURE,
    }),
  },
});

/**
 * `roundClock` doesn't check this right itself.
 */
export const hasClock = ({ tournament }: Desk) => consoleCan(tournament, 'timer.control');

/**
 * Once time is called there is nothing to start or pause, so that state has no main button. The
 * external state is missing because `roundClock` returns before the lookup.
 */
const MAIN_BUTTONS = {
  idle: { label: 'Start', action: 'start' },
  running: { label: 'Pause', action: 'pause' },
  paused: { label: 'Resume', action: 'resume' },
  time: null,
};

/** The round clock with its controls. */
export function roundClock(desk: Desk): Markup {
  const { state, durationSec } = clockOf(desk);
  const draw = (content: Markup) => html`
    <div id="tn-r-timer" class="qlmr-tn-clock" data-timer-state="${state}">${content}</div>`;
  if (state === 'external') {
    return draw(html`
      <p>External clock — no countdown</p>
      <p data-role="external-progress">${progressText(desk)}</p>`);
  }
  // 3000 seconds give 50 minutes. With 0 the line with the length is left out and the form starts
  // from `DEFAULT_ROUND_MINUTES`.
  const minutes = Math.round(durationSec / 60);
  const { detail } = timeCalledTexts(desk);
  const main = MAIN_BUTTONS[state];
  const press = (label: string, timerAction: string, timerMinutes?: number) =>
    button(label, {
      disabled: isBusy(desk, PLACE),
      on: timerMinutes
        ? clockEvents.action('run-timer', { timerAction, timerMinutes })
        : clockEvents.action('run-timer', { timerAction }),
    });
  // `novalidate` switches off the browser's own check of the number field, so the range is
  // enforced by `send` of the form, which also words the hint.
  return draw(html`
    <div class="qlmr-tn-clock__face">
      <p class="qlmr-tn-clock__time">${clockCaption(desk)}</p>
      ${state === 'idle' && minutes > 0 && html`<p data-role="timer-length">${minutes} min</p>`}
      ${state === 'time' && detail && html`<p data-role="time-copy">${detail}</p>`}
    </div>
    <div class="qlmr-tn-clock__buttons">
      ${main && press(main.label, main.action)}
      ${press('+1 min', 'add', 1)}
      ${press('+5 min', 'add', 5)}
      ${state !== 'idle' && press('Reset', 'reset')}
    </div>
    <form class="qlmr-tn-clock__set"${clockEvents.form('run-timer')} novalidate>
      <input type="number" id="tn-r-timer-set" name="minutes" aria-label="Round length in minutes"${attributes(
        {
          min: ROUND_MINUTES_MIN,
          max: ROUND_MINUTES_MAX,
          step: 1,
          value: minutes || DEFAULT_ROUND_MINUTES,
        },
      )}>
      ${button('Set', {
        submits: true,
        disabled: isBusy(desk, PLACE),
        on: attributes({ 'data-action': 'run-timer', 'data-timer-action': 'set' }),
      })}
      <span>minutes (${ROUND_MINUTES_MIN}–${ROUND_MINUTES_MAX})</span>
    </form>
    ${outcome(desk, PLACE)}`);
}
