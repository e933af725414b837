import type { Socket } from 'socket.io-client';
import { expect, onTestFinished, test } from 'vitest';
import type { DraftState } from '#shared/api/drafts';
import type { LobbySummary } from '#shared/api/lobbies';
import type { MatchFound, ProposedMatch } from '#shared/api/matchmaking';
import { SECOND_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { connect, next, signInAs, startTestService } from '../testing/visitors';
import { draftMove } from './draft-moves';

async function aloneOnTheMachine() {
  const service = await startTestService();
  onTestFinished(service.wakeCompanions());
  // Time runs faster, so that a person's pace is nothing to wait for.
  const faster = setInterval(() => service.use(clock).advance(SECOND_MS / 5), 10);
  onTestFinished(() => clearInterval(faster));
  const { player, token, call } = signInAs(service, 'JuniperVale');
  const socket: Socket = connect(service, token);
  return { player, call, socket };
}

test('a search that finds nobody is answered, and the draft played to its end', async () => {
  const { player, socket } = await aloneOnTheMachine();
  const proposed = next(socket, 'matchmaking:pending') as Promise<ProposedMatch>;
  const found = next(socket, 'matchmaking:matched') as Promise<MatchFound>;
  const wish = { gameType: 'DICE_THRONE', format: 'bring3ban1', queueType: 'CASUAL', selectionMode: 'draft' };
  await socket.emitWithAck('matchmaking:join', wish);
  socket.emit('matchmaking:accept', { matchId: (await proposed).matchId });
  const { lobbyCode } = await found;

  const table = next(socket, 'game:ready');
  socket.on('draft_state_update', (draft: DraftState) => {
    const [event, choice] = draftMove(draft, player.id) ?? [];
    if (event) socket.emit(event, { lobbyCode, ...choice });
  });
  socket.emit('draft:start', { lobbyCode });
  expect(await table).toEqual({ roomCode: lobbyCode });
});

test('somebody who sits down at a table of theirs gets a match', async () => {
  const { call, socket } = await aloneOnTheMachine();
  const lobbies: LobbySummary[] = (await call('GET /api/lobbies')).body;
  const code = lobbies.find(({ gameType }) => gameType === 'MTG')?.code;
  await socket.emitWithAck('join_lobby', { code, playerName: '' });
  const table = next(socket, 'game:ready');
  socket.emit('player_ready', { ready: true });
  expect(await table).toEqual({ roomCode: code });
});
