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

/** What players may say at the table, and what comes of it. */
export type CommandTable = {
  [Command in keyof Commands]?: (match: Match, sender: Sender, value: Read<Commands[Command]>) => void;
};

type SeatedCommand<Command extends keyof Commands> = (
  match: Match,
  seat: GamePlayer,
  value: Read<Commands[Command]>,
) => void;

/** From when everybody is ready until somebody has won. */
export const isBeingPlayed = ({ pregame, isFinished }: GameState) =>
  pregame?.phase === 'complete' && !isFinished;

/** For what only players do, and only while the match is running with them. Everything ends with the state that came of it. */
export function whilePlaying<Command extends keyof Commands>(
  act: SeatedCommand<Command>,
): NonNullable<CommandTable[Command]> {
  const run = (match: Match, { seat }: Sender, value: Read<Commands[Command]>) => {
    if (!seat || seat.isEliminated || !isBeingPlayed(match.state)) return;
    act(match, seat, value);
    match.tellState();
  };
  return run as NonNullable<CommandTable[Command]>;
}
