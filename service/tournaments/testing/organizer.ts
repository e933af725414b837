import { type TournamentMatch, type TournamentPlayer, TournamentRecord } from '#shared/api/tournaments';
import { read } from '#shared/lib/reading';
import type { LocalService } from '../../service';
import { signInAs } from '../../testing/visitors';

const HEROES = ['barbarian', 'monk', 'druid', 'duelist'];

/** Signs a player in and returns helpers for the tournament's API. */
export function organizerOf(service: LocalService, username: string, id: string) {
  const { call, player } = signInAs(service, username);
  const path = `/tournament/tournaments/${id}`;

  async function record(): Promise<TournamentRecord> {
    const { success, output } = read(TournamentRecord, (await call(`GET /api${path}`)).body);
    if (!success) throw new Error('The response is not a valid tournament');
    return output;
  }

  /** Sends a request such as `send('POST next-round')`, and throws if it is refused. */
  async function send(request: string, content: object = {}) {
    const answer = await ask(request, content);
    if (answer.status >= 300) throw new Error(`${request}: ${answer.status} ${JSON.stringify(answer.body)}`);
    return answer.body;
  }

  function ask(request: string, content: object = {}) {
    const [method, rest] = request.split(' ');
    return call(
      `${method} /api${path}/${rest}` as Parameters<typeof call>[0],
      method === 'GET' ? undefined : content,
    );
  }

  const walkIn = (name: string, more: object = {}) =>
    send('POST players', { name, roster: HEROES.slice(0, 3), walkIn: true, ...more });

  /** Plays the next game of a match through all steps. The winner is player 1 or 2, or null for a draw. */
  async function playGame(matchId: string, winner: 1 | 2 | null): Promise<void> {
    const { players, rounds } = await record();
    const match = rounds.at(-1)?.matches.find((one) => one.id === matchId);
    const [a, b] = [match?.player1Id, match?.player2Id].map((one) =>
      players.find((other) => other.id === one),
    );
    if (!match || !a || !b)
      throw new Error(`There is no match ${matchId} with two players in the current round`);
    const step = (name: string, content: object) => send(`POST matches/${matchId}/${name}`, content);
    const game = match.games.length + 1;
    if (game === 1) {
      await step('ban-order', { playerId: a.id, choice: 'first' });
      await step('ban', { playerId: a.id, bannedCharacter: b.roster[0] });
      await step('ban', { playerId: b.id, bannedCharacter: a.roster[0] });
    }
    // The loser of the previous game chooses or, after a draw, the same player as before.
    const lastWinner = match.games.at(-1)?.winnerId;
    const isSecond = lastWinner ? lastWinner === a.id : match.firstPlayers.at(-1)?.by === b.id;
    const chooser = isSecond ? b : a;
    await step('first-player', { winnerId: chooser.id, choice: 'first', gameNumber: game });
    for (const one of [chooser, chooser === a ? b : a]) {
      await step('pick', { playerId: one.id, character: one.roster[1], gameNumber: game });
    }
    await step('report', {
      winnerId: winner && (winner === 1 ? a : b).id,
      isDraw: winner === null,
      player1HealthRemaining: winner === 1 ? 12 : 0,
      player2HealthRemaining: winner === 2 ? 12 : 0,
    });
  }

  /** Plays all open matches of the round. The first player wins if `isBetter` returns true. */
  async function playRound(isBetter: (a: TournamentPlayer, b: TournamentPlayer) => boolean): Promise<void> {
    const { rounds, players } = await record();
    const open = rounds.at(-1)?.matches.filter(({ status }) => status === 'open') ?? [];
    for (const { id: matchId, player1Id, player2Id } of open) {
      const [a, b] = [player1Id, player2Id].map((one) => players.find((other) => other.id === one));
      if (a && b) await playGame(matchId, isBetter(a, b) ? 1 : 2);
    }
  }

  async function openMatches(): Promise<TournamentMatch[]> {
    return (await record()).rounds.at(-1)?.matches.filter(({ status }) => status === 'open') ?? [];
  }

  return { player, call, record, ask, send, walkIn, playGame, playRound, openMatches };
}
