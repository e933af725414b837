/*
 * Derives three views from one tournament state: cards for the active matches, the player's next
 * pending match and a ranking of those still in. The bracket and the participants come in through
 * props, while the live state of each card comes from the store, keyed by match id.
 */
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { sortedBy } from '#shared/lib/sorting';
import { Panel } from '../../../core/kit/layout/panel';
import { useLiveTournamentStore } from '../live-tournament-store';
import { LiveMatchCard } from '../pieces/live-match-card';
import { ParticipantLink, participantName, recordText } from '../pieces/participants';
import './spectator-panel.css';

interface SpectatorPanelProps {
  tournament: LiveTournament;
  playerId: string;
}

/** Shown to players without a running match: the other matches and their own next one. */
export function SpectatorPanel({ tournament, playerId }: SpectatorPanelProps) {
  const { bracket, participants, activeMatchIds } = tournament;
  // A match without an entry here passes `undefined` to its card.
  const liveStates = useLiveTournamentStore((store) => store.matchLiveStates);
  // `find` takes the first hit in bracket order, so if several pending matches name the player,
  // the earliest in the array shows. Without a hit the panel is left out.
  const next = bracket.find(
    ({ status, player1Id, player2Id }) => status === 'PENDING' && [player1Id, player2Id].includes(playerId),
  );
  // The comparators apply in turn: more wins first, then fewer losses. So 3 wins and 1 loss stand
  // before 3 and 2, and both before 2 and 0.
  const stillIn = sortedBy(
    participants.filter(({ isEliminated }) => !isEliminated),
    (a, b) => b.wins - a.wins,
    (a, b) => a.losses - b.losses,
  );
  return (
    <>
      <div className="qlmr-grid">
        {bracket
          .filter(({ id }) => activeMatchIds.includes(id))
          .map((match) => (
            <LiveMatchCard key={match.id} {...{ match, participants }} state={liveStates[match.id]} />
          ))}
      </div>
      {next && (
        <Panel title="Your Next Match" padding="sm">
          Round {next.round} — vs{' '}
          {participantName(participants, next.player1Id === playerId ? next.player2Id : next.player1Id)}
        </Panel>
      )}
      <Panel title="Active Players" padding="sm">
        <ol className="qlmr-active-players">
          {stillIn.map((participant) => (
            <li key={participant.playerId}>
              <span>
                <ParticipantLink participants={participants} playerId={participant.playerId} />
                {participant.playerId === playerId && ' (you)'}
              </span>
              <span>{recordText(participant)}</span>
            </li>
          ))}
        </ol>
      </Panel>
    </>
  );
}
