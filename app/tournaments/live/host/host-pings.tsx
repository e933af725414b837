/*
 * Lists the open calls for help from the live tournament store, or nothing when there are none.
 * View hands the match to the parent, which decides what to show, and then takes the call off the
 * list in the store.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import type { HostPing, LiveMatch } from '#shared/api/live-tournament-events';
import { useLiveTournamentStore } from '../live-tournament-store';
import './host-pings.css';

interface HostPingsProps {
  bracket: readonly LiveMatch[];
  onView: (matchId: string) => void;
}

/**
 * The index counts from 0 and the label from 1, so matchIndex 0 reads "Match 1". A match that
 * isn't in the bracket reads "Match ?".
 */
function placeOf({ matchId }: HostPing, bracket: readonly LiveMatch[]): string {
  if (!matchId) return 'Unknown match';
  const match = bracket.find(({ id }) => id === matchId);
  return `Match ${match ? match.matchIndex + 1 : '?'}`;
}

/** Calls for help by players to the host. */
export function HostPings({ bracket, onView }: HostPingsProps) {
  // Shown unfiltered and in store order, because a row's index is also what dismissHostPing gets.
  const pings = useLiveTournamentStore((store) => store.hostPings);
  if (pings.length === 0) return null;
  return (
    <section className="qlmr-host-pings" aria-labelledby="host-pings">
      <h2 id="host-pings">Pings</h2>
      <ul>
        {pings.map((ping, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a player may call twice from the same match.
          <li key={index}>
            <span>
              <strong>{displayPlayerName(ping.playerName)}</strong> {placeOf(ping, bracket)}
            </span>
            <button
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              onClick={() => {
                // A call without a match has nothing to view, but the click still dismisses it.
                if (ping.matchId) onView(ping.matchId);
                useLiveTournamentStore.getState().dismissHostPing(index);
              }}
            >
              View
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
