import type { LiveTournament } from '#shared/api/live-tournament-events';
import { participantName } from './participants';

export const isOver = ({ status }: LiveTournament) => status === 'TOURNAMENT_END' || status === 'CANCELLED';

/** The name of the winner of the final, or null while it isn't decided. */
export function winnerName({
  bracket,
  participants,
}: Pick<LiveTournament, 'bracket' | 'participants'>): string | null {
  const lastRound = Math.max(0, ...bracket.map(({ round }) => round));
  const winnerId = bracket.find(({ round }) => round === lastRound)?.winnerId;
  return winnerId ? participantName(participants, winnerId) : null;
}
