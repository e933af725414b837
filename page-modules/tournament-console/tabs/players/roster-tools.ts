/*
 * Draws the buttons above the side forms and handles two of them, the check-in alert and the
 * player export; the walk-in button only triggers an action of the walk-in form. Both requests are
 * built with `change`, which files their progress and result under a place, and `draw` reads them
 * back from there to disable a button or show its message.
 */
import { saveAsFile } from '#modules/kit/dom/save-as-file';
import { isBusy, outcome } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { errorText } from '#shared/api/refusal';
import { html } from '#shared/lib/markup';
import { walkInEvents } from './walk-in';

/**
 * The same constant must be used in the change, in `isBusy` and in `outcome`. As the two places
 * differ, a running export doesn't disable the alert button.
 */
const ALERT = 'check-in alert';
const EXPORT = 'export';

/** Error texts by status code, for services that don't support all of these calls yet. */
function failure(texts: Readonly<Record<number, string>>, otherwise: string) {
  // A text listed for the status wins over whatever the server says. For the alert, 429 gives the
  // text about waiting, while 500 isn't listed and goes to `errorText` with the general text.
  return ({ status, data }: ApiResult) => texts[status] ?? errorText(data, otherwise);
}

const on = pageEvents<Desk>()({
  actions: {
    'players-checkin-alert': change({
      place: ALERT,
      reloads: false,
      send: (_, desk) => desk.api('POST', '/check-in-alert', {}),
      failure: failure(
        {
          404: 'Check-in alerts are not available yet.',
          429: 'Please wait before sending another alert.',
        },
        'Could not send the check-in alert.',
      ),
      done: () => 'Check-in alert sent.',
    }),
    'players-export': change({
      place: EXPORT,
      reloads: false,
      // Turning `ok` off sends an empty answer down the failure path. Its status is still 200,
      // which has no text of its own, so the general export error appears.
      async send(_, desk) {
        const answer = await desk.api('GET', '/players/export');
        // `data` is null if the host can't pass on answers that aren't JSON.
        return { ...answer, ok: answer.ok && answer.data !== null };
      },
      failure: failure({ 404: 'Player export is not available yet.' }, 'Could not export players.'),
      // Text is saved as it came; any other content has to be turned into a string first.
      done: ({ data }) =>
        saveAsFile('players.csv', 'text/csv', typeof data === 'string' ? data : JSON.stringify(data)),
    }),
  },
});

export const rosterTools: Section = {
  on,
  draw(desk) {
    const { tournament } = desk;
    const mayEdit = consoleCan(tournament, 'player.edit');
    return html`
      <div class="qlmr-tn-tools" data-key="tools">
        ${
          mayEdit &&
          button('+ Add walk-in', {
            look: 'primary',
            className: 'qlmr-tn-tools__first',
            on: html` id="tn-walk-in"${walkInEvents.action('walkin-open')}`,
          })
        }
        ${
          consoleCan(tournament, 'checkin.manage') &&
          button('Send check-in alert', {
            size: 'sm',
            disabled: isBusy(desk, ALERT),
            on: on.action('players-checkin-alert'),
          })
        }
        ${mayEdit && button('Export players', { size: 'sm', disabled: isBusy(desk, EXPORT), on: on.action('players-export') })}
        ${outcome(desk, ALERT)}
        ${outcome(desk, EXPORT)}
      </div>`;
  },
};
