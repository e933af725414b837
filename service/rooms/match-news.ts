import type { GameChatMessage } from '#shared/api/game-events';
import type { Match } from './match/match';

interface MatchFollower {
  /** Called after every change of the state, including the last one. */
  onState(match: Match): void;
  onLine(match: Match, line: GameChatMessage): void;
}

/** Notifies other families of the changes and chat messages of all matches. */
export function matchNews() {
  const followers = new Set<MatchFollower>();
  return {
    follow: (follower: MatchFollower) => void followers.add(follower),
    tellState(match: Match): void {
      for (const { onState } of followers) onState(match);
    },
    tellLine(match: Match, line: GameChatMessage): void {
      for (const { onLine } of followers) onLine(match, line);
    },
  };
}
