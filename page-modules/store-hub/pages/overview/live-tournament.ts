/*
 * Turns the store summary into a card for one running tournament, with its progress, entry text,
 * screen and buttons. The tournament comes from the summary, but the screen comes from the
 * separately loaded list in the overview state.
 */
import { entryText, seatsText } from '#modules/kit/frame/event-words';
import { icon } from '#modules/store-hub/kit/icons';
import { btn, card, pill } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { StoreSummary } from '#shared/api/store-summary';
import { html, type Markup } from '#shared/lib/markup';
import { ovGo } from './ov-go';
import { listedScreens } from './overview-state';

/** The tournament that is currently running at the shop. */
export function liveTournament(visit: StoreVisit, { tournaments }: StoreSummary): Markup | null {
  // The first match wins, so further running tournaments aren't shown. An active one whose tag is
  // still "pending" is skipped.
  const live = tournaments.find(({ status, tag }) => status === 'active' && tag === 'approved');
  if (!live) return null;
  const { id, name, players, round, rounds, tablesReported, tablesTotal, entryType, entryFeeCents } = live;
  // "1 of 4 tables reported" needs both numbers, so one alone is left out.
  const isCounted = tablesReported !== undefined && tablesTotal !== undefined;
  // Unknown parts become false and are filtered out before joining. Round 2 of 4 with 9 players
  // starts "Round 2 of 4 · 9 sign-ups"; without `rounds` it is just "Round 2".
  const progress = [
    round !== undefined && `Round ${round}${rounds === undefined ? '' : ` of ${rounds}`}`,
    players !== undefined && seatsText(players),
    isCounted && `${tablesReported} of ${tablesTotal} tables reported`,
  ];
  // An unknown fee becomes null, whereas a fee of 0 cents is still passed on as an amount.
  const entryFee = entryFeeCents === undefined ? null : { cents: entryFeeCents };
  // Searches all listed screens, not just the few with previews. The list is empty until the
  // screens have loaded, so this line can appear later than the card.
  const screen = listedScreens(visit).find(({ takeover }) => takeover?.tournamentId === id);
  const on = ovGo('tournaments', { id });
  return card(
    html`
      <div class="qlmr-sh-live">
        <div class="qlmr-sh-live__text">
          <p>${pill('live', 'LIVE')} <span class="qlmr-sh-mut">${entryText({ entryType, entryFee })}</span></p>
          <h2 class="qlmr-sh-live__name">${name}</h2>
          <p class="qlmr-sh-mut">${progress.filter(Boolean).join(' · ')}</p>
          ${screen && html`<p class="qlmr-sh-mut">${icon('screen')} On ${screen.name}</p>`}
        </div>
        <div class="qlmr-actions">
          ${
            live.viewerIsOrganizer
              ? html`
                  ${btn(`Run Round${round === undefined ? '' : ` ${round}`}`, { kind: 'primary', on })}
                  ${btn('Pairings', { on })}`
              : btn('View', { on })
          }
        </div>
      </div>`,
    { key: 'live' },
  );
}
