/*
 * Lets a seated player declare the result of a running match and the other side accept or reject
 * it. The open claim is kept in `match.declaration`, which blocks a second one, while a countdown
 * named 'result' settles the match if no answer comes.
 */
import { areOnOneSide, rivalsOf } from '#shared/games/sides';
import { SECOND_MS } from '#shared/lib/dates';
import { type CommandTable, isBeingPlayed } from './commands';
import type { Match } from './match';

const ANSWER_SECONDS = 60;

/** Accepts the result if the opponents don't answer in time. The time only runs while one of them is connected. */
function awaitAnswer(
  match: Match,
  declarerId: string,
  winnerId: string | null,
  seconds = ANSWER_SECONDS,
): void {
  const declarer = match.seatOf(declarerId);
  // Checked anew for each second. While no rival is connected, the remaining time is passed on
  // unchanged: 60 stays 60 instead of becoming 59.
  const isHeard = declarer && rivalsOf(declarer, match.state.players).some(({ isConnected }) => isConnected);
  match.countDown('result', SECOND_MS, () => {
    const left = isHeard ? seconds - 1 : seconds;
    if (left > 0) awaitAnswer(match, declarerId, winnerId, left);
    else match.finish(winnerId);
  });
}

export const declaredResultCommands: CommandTable = {
  'game:declare_result'(match, { seat }, { result }) {
    const { state, declaration, everybody, rivalOf } = match;
    if (!seat || !isBeingPlayed(state) || declaration) return;
    match.declaration = { declaredBy: seat.id, declaredByName: seat.displayName, result };
    everybody().emit('game:result_declared', match.declaration);
    awaitAnswer(match, seat.id, result === 'win' ? seat.id : (rivalOf(seat)?.id ?? null));
  },
  'game:confirm_result'(match, { seat }, { accepted }) {
    const { declaration } = match;
    const declarer = match.seatOf(declaration?.declaredBy ?? '');
    if (!seat || !declaration || !declarer || areOnOneSide(seat, declarer)) return;
    // A rejected match goes on, so a countdown left running would still finish it with the
    // declared result.
    match.stopCountdown('result');
    match.declaration = null;
    if (accepted) {
      match.finish(declaration.result === 'win' ? declarer.id : seat.id);
      return;
    }
    match.everybody().emit('game:result_rejected');
  },
};
