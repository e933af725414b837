import type { GameCommands } from '#shared/api/game-events';
import type { GamePlayer, GameState } from '#shared/api/game-state';
import type { Read } from '#shared/lib/reading';
import type { Match } from './match';

export interface Sender {
  id: string;
  /** Null for somebody who only watches. */
  seat: GamePlayer | null;
}

type Commands = typeof GameCommands;

/** What comes of commands, by their names. */
export type HandlersFor<Who> = {
  [Command in keyof Commands]?: (match: Match, who: Who, value: Read<Commands[Command]>) => void;
};

export type CommandTable = HandlersFor<Sender>;

/** From when everybody is ready until somebody has won. */
export const isBeingPlayed = ({ pregame, isFinished }: GameState) =>
  pregame?.phase === 'complete' && !isFinished;

/** For senders whom `admit` lets through. Everybody sees what came of it. */
export function admitting<Who>(
  admit: (match: Match, sender: Sender) => Who | null,
  handlers: HandlersFor<Who>,
): CommandTable {
  const acts = Object.entries(handlers as Record<string, (match: Match, who: Who, value: unknown) => void>);
  const commands = acts.map(([command, act]) => {
    const run = (match: Match, sender: Sender, value: unknown) => {
      const who = admit(match, sender);
      if (who === null) return;
      act(match, who, value);
      match.tellState();
    };
    return [command, run] as const;
  });
  return Object.fromEntries(commands);
}

/** For what only players do, and only while the match is running with them. */
export const whilePlaying = (handlers: HandlersFor<GamePlayer>) =>
  admitting(
    ({ state }, { seat }) => (seat && !seat.isEliminated && isBeingPlayed(state) ? seat : null),
    handlers,
  );
