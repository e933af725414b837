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

/** Command name → its handler. */
export type HandlersFor<Who> = {
  [Command in keyof Commands]?: (match: Match, who: Who, value: Read<Commands[Command]>) => void;
};

export type CommandTable = HandlersFor<Sender>;

/** True from the moment when all players are ready until the match ends. */
export const isBeingPlayed = ({ pregame, isFinished }: GameState) =>
  pregame?.phase === 'complete' && !isFinished;

/** Handlers that only run for senders whom `admit` accepts. The new state is sent to everybody afterwards. */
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

/** Handlers that only run for players who aren't eliminated, while the match is running. */
export const whilePlaying = (handlers: HandlersFor<GamePlayer>) =>
  admitting(
    ({ state }, { seat }) => (seat && !seat.isEliminated && isBeingPlayed(state) ? seat : null),
    handlers,
  );
