/*
 * Plays a whole card game between a companion, Marlo, and a scripted opponent, Juniper, over real
 * sockets with a sped-up clock. Juniper's side begins the match, answers each turn announced in
 * the chat with one of its own and confirms the declared result. The match thus goes on until the
 * companion's tracker reaches 0.
 */
import type { Socket } from 'socket.io-client';
import { expect, onTestFinished, test } from 'vitest';
import type { GameChatMessage } from '#shared/api/game-events';
import type { GameState } from '#shared/api/game-state';
import { SECOND_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { gameRooms } from '../rooms/game-rooms';
import { connectToGames, signInAs, startTestService } from '../testing/visitors';
import { playAlong } from './at-the-table';

test.each([
  ['MTG', 'loses their last life'],
  ['POKEMON_TCG', 'wins with their last prize card'],
] as const)('in %s a companion takes every turn that is theirs, and %s', async (gameType, _outcome) => {
  const service = await startTestService();
  const { player: marlo, ...visit } = signInAs(service, 'MarloTinderbox');
  const { player: juniper, token } = signInAs(service, 'JuniperVale');
  const time = service.use(clock);
  const terms = { settings: { gameType, format: 'standard' } } as const;
  service.use(gameRooms).open({ code: 'DECK', players: [juniper, marlo], terms });
  // With `isMadeUp` always false, the companion takes the match for one with guests and leaves
  // `game:pregame_begin` to Juniper's side. The 0 below means no rematch.
  const madeUp = { id: marlo.id, origin: service.origin, token: visit.token, time, isMadeUp: () => false };
  onTestFinished(playAlong(madeUp, 'DECK', 0));

  const game: Socket = await connectToGames(service, token);
  const say = (event: string, details = {}) => void game.emit(event, { roomCode: 'DECK', ...details });
  let turns = 0;
  const winner = new Promise((resolve) => {
    game.on('game:state', ({ pregame, isFinished, winnerId, turnNumber }: GameState) => {
      // States arrive repeatedly, so `turns === 0` makes sure that the opening chat message is
      // sent once.
      if (isFinished) resolve(winnerId);
      else if (pregame?.phase === 'announcement') say('game:pregame_begin');
      else if (pregame?.phase === 'complete' && turns === 0 && turnNumber === 1) {
        turns = 1;
        say('game:chat', { text: 'Your turn!' });
      }
    });
    game.on('game:chat', ({ senderId, text }: GameChatMessage) => {
      if (senderId !== marlo.id || !/your turn/i.test(text)) return;
      turns += 1;
      say('game:chat', { text: 'Done. Your turn!' });
    });
    game.on('game:result_declared', () => say('game:confirm_result', { accepted: true }));
  });
  say('game:join');
  // Each 5 ms of real time moves the service's clock by 500 ms, a hundred times as fast: a wait of
  // 12 seconds takes about 120 ms.
  const faster = setInterval(() => time.advance(SECOND_MS / 2), 5);
  onTestFinished(() => clearInterval(faster));
  // Reaching 0 loses in MTG, so Juniper wins there, but taking the last prize card wins, so Marlo
  // does in the other game.
  expect(await winner).toBe(gameType === 'MTG' ? juniper.id : marlo.id);
  // The opening message counts as 1, so more than 2 means that the companion announced the end of
  // at least two turns.
  expect(turns).toBeGreaterThan(2);
});
