/*
 * Derives one line of status text from the tournament, the viewer's id and whether they are marked
 * as ready for their match. `NextStep` collects these from two stores, and `nextStep` turns them
 * into a sentence without touching any store. An empty string means that there is nothing to wait
 * for, and then no element is rendered.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import type { LiveTournament } from '#shared/api/live-tournament-events';
import { countText } from '#shared/lib/texts';
import { canStartWith } from '#shared/tournament/live-tournaments';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useLiveTournamentStore } from '../live-tournament-store';
import { participantName } from './participants';

/** Says what the player is waiting for. Renders nothing if they can do something themselves. */
export function NextStep() {
  const viewerId = useProfileStore((store) => store.profile?.id);
  const tournament = useLiveTournamentStore((store) => store.tournament);
  const isReady = useLiveTournamentStore((store) => store.isApprovedForMatch);
  const text = tournament && viewerId ? nextStep(tournament, viewerId, isReady) : '';
  return text && <p role="status">{text}</p>;
}

function nextStep(tournament: LiveTournament, viewerId: string, isReady: boolean): string {
  const { status, hostId, hostName, format, participants, bracket, activeMatchIds, currentRound } =
    tournament;
  const isHost = viewerId === hostId;
  const host = displayPlayerName(hostName);
  // Limited to the current round, as the viewer may also have matches in earlier rounds.
  const own = bracket.find(
    ({ round, player1Id, player2Id }) =>
      round === currentRound && (player1Id === viewerId || player2Id === viewerId),
  );

  if (status === 'LOBBY') {
    return isHost || !canStartWith(format, participants.length) ? '' : `Waiting for ${host} to start`;
  }
  if (status !== 'BRACKET_SHOW' && status !== 'MATCH_ACTIVE') return '';
  // Comes before the general texts: whoever has an active match must not be told to wait for other
  // matches. Once that match is no longer pending, the hint disappears.
  if (own && activeMatchIds.includes(own.id)) {
    if (own.status !== 'PENDING') return '';
    const opponentId = own.player1Id === viewerId ? own.player2Id : own.player1Id;
    return isReady
      ? `Waiting for ${participantName(participants, opponentId, 'your opponent')} to get ready`
      : 'Your match waits for you';
  }
  const isOut = participants.some(({ playerId, isEliminated }) => playerId === viewerId && isEliminated);
  // Being out takes precedence over a bye. The trailing space matters because the next sentence is
  // appended directly.
  const place = isOut ? 'You are out. ' : own?.status === 'BYE' ? 'You have a bye. ' : '';
  if (status === 'MATCH_ACTIVE') {
    return `${place}Waiting for ${countText(activeMatchIds.length, 'match', 'matches')} to end`;
  }
  // Only "BRACKET_SHOW" gets here. The host sees nothing, since starting the round is up to them.
  return isHost ? '' : `${place}Waiting for ${host} to start the round`;
}
