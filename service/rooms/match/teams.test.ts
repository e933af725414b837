/*
 * Plays 2v2 matches over real sockets against a test service, to check turn order, elimination,
 * leaving and declared results when players have partners. Each test seats four players with
 * `twoAgainstTwo` and then sends commands as one of them. Commands are sent without waiting for a
 * reply, so a test awaits a resulting event or polls the state before it goes on. Time limits pass
 * by advancing the service's clock.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import type { GameState } from '#shared/api/game-state';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../../core/clock';
import { connectToGames, next, signInAs, startTestService } from '../../testing/visitors';
import { gameRooms } from '../game-rooms';
import { liveGames } from '../live-games';
import { matches } from '../matches';

const ROOM = 'FOUR';

/** Ada and Cy play against Bea and Dot; Ada has the first turn. */
async function twoAgainstTwo() {
  const service = await startTestService();
  const visitors = await Promise.all(
    ['JuniperVale', 'MarloTinderbox', 'WardenHollis', 'NewtAtDawn'].map(async (name) => {
      const { account, player, token } = signInAs(service, name);
      account.safetyCaptureConsentVersion = SAFETY_CAPTURE_CONSENT_VERSION;
      const socket: Socket = await connectToGames(service, token);
      const say = (event: string, value: object = {}) =>
        void socket.emit(event, { roomCode: ROOM, ...value });
      return { id: player.id, player, socket, say };
    }),
  );
  type Visitor = (typeof visitors)[number];
  const [ada, bea, cy, dot] = visitors;
  if (!ada || !bea || !cy || !dot) throw new Error('All players must be signed in');
  const settings = { gameType: 'DICE_THRONE', mode: '2v2', startingHealth: 20 } as const;
  const players = visitors.map(({ player }) => player);
  service.use(gameRooms).open({ code: ROOM, players, terms: { settings } });
  const state = () => service.use(matches).matchAt(ROOM)?.state as GameState;
  for (const one of visitors) one.say('game:join');
  await expect.poll(() => state()?.pregame?.countdownStarted).toBe(true);
  // Nobody confirms camera areas here. The minute takes the match past that wait, and it must pass
  // after the countdown has started, or the countdown would still lie ahead.
  service.use(clock).advance(MINUTE_MS);
  ada.say('game:pregame_begin');
  await expect.poll(() => state().pregame?.phase).toBe('complete');

  /** Removes all health of a player, who then confirms the elimination. */
  async function bringDown(attacker: Visitor, defender: Visitor): Promise<void> {
    const proposed = next(defender.socket, 'game:damage_proposed');
    attacker.say('game:propose_damage', { targetId: defender.id, amount: 20, type: 'normal', word: 'BOOM' });
    await proposed;
    const asked = next(defender.socket, 'game:elimination_pending');
    // 20 is the whole starting health, so the defender reaches zero and is asked to confirm.
    defender.say('game:resolve_damage', { finalDamage: 20, counterDamage: 0, defenderHeal: 0 });
    await asked;
    defender.say('game:confirm_elimination');
    await expect.poll(() => state().players.find(({ id }) => id === defender.id)?.isEliminated).toBe(true);
  }
  const isTurnOf = (one: Visitor) =>
    expect.poll(() => state().players[state().activePlayerIndex]?.id).toBe(one.id);
  return { service, ada, bea, cy, dot, state, bringDown, isTurnOf };
}

test('teams alternate turns, play on without an eliminated partner, and lose with their last player', async () => {
  const { ada, bea, cy, dot, state, bringDown, isTurnOf } = await twoAgainstTwo();
  const [one, other] = ['team-1', 'team-2'];
  expect(state().players.map(({ team }) => team)).toEqual([one, other, one, other]);
  // Five turns go once round the table and leave Bea active, so her elimination below also has to
  // pass on the turn.
  for (const [player, following] of [
    [ada, bea],
    [bea, cy],
    [cy, dot],
    [dot, ada],
    [ada, bea],
  ] as const) {
    player.say('game:end_turn');
    await isTurnOf(following);
  }
  await bringDown(ada, bea);
  expect(state().isFinished).toBe(false);
  await isTurnOf(cy);
  // Bea is already out, so this heal must do nothing. Her health is checked after the next
  // elimination, which gives the command time to arrive.
  bea.say('game:apply_effects', { heal: 5 });
  await bringDown(dot, cy);
  expect(state().players[1]).toMatchObject({ isEliminated: true, health: 0 });
  await isTurnOf(dot);
  await bringDown(ada, dot);
  expect(state()).toMatchObject({ isFinished: true, winnerId: ada.id });
});

test("an eliminated player gains nothing more, and isn't asked about elimination after leaving for good", async () => {
  const { service, ada, bea, dot, state } = await twoAgainstTwo();
  const attack = (defender: typeof bea, attackerHeal: number) =>
    ada.say('game:propose_damage', {
      targetId: defender.id,
      amount: 1,
      type: 'normal',
      word: 'DMG',
      attackerHeal,
    });
  const opened = next(dot.socket, 'game:damage_proposed');
  attack(bea, 0);
  // This attack waits behind the one on Bea, so its heal of 5 for Ada is still to come when Ada is
  // eliminated.
  attack(dot, 5);
  await opened;
  const isLeaving = next(bea.socket, 'game:disconnect_timer');
  ada.socket.disconnect();
  await isLeaving;
  // Ada has three minutes to return. After 2.5 of them Bea's counter damage takes her to zero, and
  // the next two minutes run out her time, so she is eliminated without having confirmed.
  service.use(clock).advance(2.5 * MINUTE_MS);
  const asked = next(bea.socket, 'game:elimination_pending');
  bea.say('game:resolve_damage', { finalDamage: 1, counterDamage: 20, defenderHeal: 0 });
  await asked;
  service.use(clock).advance(2 * MINUTE_MS);
  expect(state()).toMatchObject({ isFinished: false, players: [{ isEliminated: true }, {}, {}, {}] });

  const resolved = next(bea.socket, 'game:damage_resolved');
  dot.say('game:resolve_damage', { finalDamage: 1, counterDamage: 0, defenderHeal: 0 });
  await resolved;
  expect(state().players[0]?.health).toBe(0);
});

test('a declared result must be confirmed by the other team', async () => {
  const { ada, bea, cy, dot, state } = await twoAgainstTwo();
  const declared = next(dot.socket, 'game:result_declared');
  ada.say('game:declare_result', { result: 'loss' });
  await declared;
  // Cy is on Ada's team, so his answer must not count. The ping follows it on the same socket;
  // once Dot hears it, the service has already handled the answer.
  cy.say('game:confirm_result', { accepted: true });
  cy.say('game:ping');
  await next(dot.socket, 'game:ping');
  expect(state().isFinished).toBe(false);
  dot.say('game:confirm_result', { accepted: true });
  await expect.poll(() => state().isFinished).toBe(true);
  // A team's win is stored as the id of one player, and either member of the winning team will do
  // here.
  expect([bea.id, dot.id]).toContain(state().winnerId);
});

test("a player who doesn't return is eliminated, and their partner plays on", async () => {
  const { service, ada, bea, dot, state, isTurnOf } = await twoAgainstTwo();
  const leave = async (one: typeof ada) => {
    const isLeaving = next(bea.socket, 'game:disconnect_timer');
    one.socket.disconnect();
    await isLeaving;
    // Longer than the three minutes a player has to return.
    service.use(clock).advance(4 * MINUTE_MS);
  };
  await leave(ada);
  await isTurnOf(bea);
  const { gameOf, playedBy } = service.use(liveGames);
  // Ada's match can still be looked up, but has no deadline for her return and no longer counts as
  // one she is playing.
  expect(gameOf(ada.player)).toMatchObject({ reconnectExpiresAt: null });
  expect(playedBy(ada.player)).toBeNull();
  await leave(dot);
  expect(state()).toMatchObject({ isFinished: false });
  expect(state().players.map(({ isEliminated }) => isEliminated)).toEqual([true, false, false, true]);
});
