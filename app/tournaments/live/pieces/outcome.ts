import type { LiveTournament } from '#shared/api/live-tournament-events';
import { participantName } from './participants';

export const isOver = ({ status }: LiveTournament) => status === 'TOURNAMENT_END' || status === 'CANCELLED';

/** Who has won the last match of the bracket; null as long as nobody has. */
export function winnerName({
  bracket,
  participants,
}: Pick<LiveTournament, 'bracket' | 'participants'>): string | null {
  const lastRound = Math.max(0, ...bracket.map(({ round }) => round));
  const winnerId = bracket.find(({ round }) => round === lastRound)?.winnerId;
  return winnerId ? participantName(participants, winnerId) : null;
}
