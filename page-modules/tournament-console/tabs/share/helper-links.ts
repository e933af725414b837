/*
 * Lists the helper links that a tournament still has and lets its primary organizer add or revoke
 * them. Drawing builds one link per key, and the two actions send a POST or a DELETE below
 * `/staff`. The actions and the drawing share one place name, so a running change disables the add
 * and revoke buttons, and its outcome shows below them.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { sendDelete } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { consoleAbsoluteUrl } from '#modules/tournament-console/console-links';
import { copyRow } from '#modules/tournament-console/copy-row';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleIsPrimary } from '#modules/tournament-console/rights';
import { html } from '#shared/lib/markup';

const HELPERS = 'helper links';

const on = pageEvents<Desk>()({
  actions: {
    'share-co-org-add': change({
      place: HELPERS,
      send: (_, desk) => desk.api('POST', '/staff', {}),
      failure: 'Could not create a co-organizer link.',
    }),
    'share-co-org-revoke': change<{ key: string }>({
      place: HELPERS,
      // Escapes the key because it has to stay one path segment: `k/1` is sent as `/staff/k%2F1`,
      // while a bare slash would split it in two.
      send: ({ key }, desk) => sendDelete(desk, `/staff/${encodeURIComponent(key)}`),
      failure: 'Could not revoke this co-organizer link.',
    }),
  },
});

/**
 * Links of older tournaments that make everybody who opens them an organizer. They have been replaced by invitations.
 */
export const helperLinks: Section = {
  on,
  draw(desk) {
    const { tournament, console } = desk;
    const { id, coOwnerKeys = [] } = tournament;
    // Hides the whole section, add button included, from everybody but the primary organizer, and
    // also once no key is left. A tournament without the field counts as having none.
    if (!consoleIsPrimary(tournament) || coOwnerKeys.length === 0) return null;
    // Both values are query parameters, so they are escaped; an `&` inside a key would otherwise
    // cut it short.
    const linkOf = (key: string) =>
      consoleAbsoluteUrl(
        console.host,
        `/m/tournament.html?t=${encodeURIComponent(id)}&staff=${encodeURIComponent(key)}`,
      );
    return html`
      <details class="qlmr-tn-helpers" data-key="helper-links">
        <summary>Helper links (legacy)</summary>
        <div>
          <p class="qlmr-tn-hint">Anyone with a helper link gets full event powers except deleting the event or managing organizers.</p>
          ${coOwnerKeys.map((key, index) =>
            copyRow(
              `helper-${key}`,
              `Helper link ${index + 1}`,
              linkOf(key),
              button('Revoke', {
                look: 'danger',
                disabled: isBusy(desk, HELPERS),
                on: on.action('share-co-org-revoke', { key }),
              }),
            ),
          )}
          ${button('+ Add helper link', { disabled: isBusy(desk, HELPERS), on: on.action('share-co-org-add') })}
          ${outcome(desk, HELPERS)}
        </div>
      </details>`;
  },
};
