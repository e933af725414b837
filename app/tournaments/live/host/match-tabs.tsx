/*
 * Draws one button per match passed in, so that the host can switch between them. The selection
 * belongs to the parent: a click reports the id, and the pressed look follows selectedId. Hit
 * points and calls for help come from the live store and are joined to the matches by id.
 */
import type { LiveMatch, LiveParticipant } from '#shared/api/live-tournament-events';
import { useLiveTournamentStore } from '../live-tournament-store';
import { participantName } from '../pieces/participants';
import './match-tabs.css';

interface MatchTabsProps {
  matches: readonly LiveMatch[];
  participants: readonly LiveParticipant[];
  /**
   * With undefined no button is pressed.
   */
  selectedId: string | undefined;
  onSelect: (matchId: string) => void;
}

/** The running matches with their state and the number of calls for help. */
export function MatchTabs({ matches, participants, selectedId, onSelect }: MatchTabsProps) {
  const liveStates = useLiveTournamentStore((store) => store.matchLiveStates);
  const pings = useLiveTournamentStore((store) => store.hostPings);
  return (
    <fieldset className="qlmr-match-tabs">
      <legend className="qlmr-unseen">Matches</legend>
      {matches.map(({ id, matchIndex, player1Id, player2Id }) => {
        // Missing until the match has a live state, and then no hit points are shown.
        const state = liveStates[id];
        // Calls that name no match count for none of the buttons. With two calls from m1 and one
        // without a match, m1 shows 2 and the rest no badge.
        const calls = pings.filter(({ matchId }) => matchId === id).length;
        return (
          <button
            key={id}
            type="button"
            className="qlmr-btn"
            aria-pressed={id === selectedId}
            onClick={() => onSelect(id)}
          >
            <strong>M{matchIndex + 1}</strong> {participantName(participants, player1Id)} vs{' '}
            {participantName(participants, player2Id)}
            {state && (
              <span>
                {state.player1Hp ?? 0}-{state.player2Hp ?? 0}
              </span>
            )}
            {calls > 0 && <span className="qlmr-badge qlmr-badge--gold">{calls}</span>}
          </button>
        );
      })}
    </fieldset>
  );
}
