import type { GameChatMessage } from '#shared/api/game-events';
import type { Match } from './match/match';

interface MatchFollower {
  /** After every change, the last one included. */
  onState(match: Match): void;
  onLine(match: Match, line: GameChatMessage): void;
}

/** What goes on at all tables, for families that matches belong to. */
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
