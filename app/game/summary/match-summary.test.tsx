/*
 * Tests the dialog at the end of a match and the breakdown page, with the real game store on a
 * fake connection. `finish` joins a room, renders the summary and then sends a finished game state
 * as the server would, so each test begins with the open dialog. From there the tests press
 * buttons, send further events and look at the page text, the address, the sent messages and the
 * recorded requests.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Address, address } from '../../core/testing/address';
import { fill, press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { eventually, render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { MatchBreakdownPage } from './breakdown/match-breakdown-page';
import { MatchSummary } from './match-summary';

// Vitest moves this call above the imports, so the game store is already loaded with the fake
// socket.
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

/**
 * `health` is 7 on purpose: it differs from the health that results from the log, so a test can
 * tell which of the two is shown.
 */
const seat = (id: string, team?: string) => ({
  id,
  displayName: id.toUpperCase(),
  health: 7,
  maxHealth: 50,
  isConnected: true,
  team,
});
const change = (type: string, amount: number, healthBefore: number, healthAfter: number) => ({
  id: `${type}${amount}`,
  type,
  amount,
  targetId: 'ada',
  targetName: 'ADA',
  changedBy: type === 'damage' ? 'bea' : 'ada',
  changedByName: 'BEA',
  healthBefore,
  healthAfter,
  turnNumber: 3,
});
/**
 * Bea comes first although most tests play as Ada, which shows that the viewer is moved to the
 * front. The gain of combat points lies between the two health changes, so positions in the log
 * and in the timeline differ.
 */
const FINISHED = {
  id: 'g1',
  roomCode: 'HEARTH',
  players: [seat('bea'), seat('ada')],
  isFinished: true,
  winnerId: 'ada',
  turnNumber: 4,
  healthChangeLog: [change('damage', 5, 50, 45), change('cp_gain', 2, 1, 3), change('heal', 3, 45, 48)],
};

const text = () => document.body.textContent;
const tell = (event: string, value: object) => act(() => fakeConnection.tell(event, value));

function finish(changes: object = {}, playerId = 'ada') {
  // The store is shared by all tests of this file, so the previous game is left first.
  useGameStore.getState().leaveGame();
  useGameStore.getState().joinGame('HEARTH', playerId);
  render(
    <MemoryRouter initialEntries={['/game/HEARTH']}>
      <MatchSummary />
      <Address />
    </MemoryRouter>,
  );
  // Rendering comes before the game state arrives, which proves that the finish is what opens the
  // dialog.
  expect(document.querySelector('[role=dialog]')).toBeNull();
  tell('game:state', { ...FINISHED, ...changes });
}

beforeAll(loadParts);
beforeEach(() => fakeConnection.setConnected(true));

test.each([
  ['the winner', 'ada', {}, 'Victory!You won the match!'],
  ['the loser', 'bea', {}, 'DefeatADA wins!'],
  [
    'an ally of the winner',
    'bea',
    { players: [seat('ada', 'a'), seat('bea', 'a')] },
    'Victory!You won the match!',
  ],
  ['somebody who watches', 'eve', {}, 'Match OverADA wins!'],
  [
    'the losing team',
    'cyd',
    { players: [seat('ada', 'a'), seat('cyd', 'c'), seat('bea', 'a')] },
    'DefeatADA and BEA win!',
  ],
  [
    'a player of a match without a result',
    'ada',
    { winnerId: null, resultStatus: 'unconfirmed' },
    'Match OverResult not confirmed — no stats recorded',
  ],
])('heading for %s', (_, playerId, changes, heading) => {
  // The title and the line below it follow each other without a space in `textContent`.
  finish(changes, playerId);
  expect(document.querySelector('[role=dialog] header')?.textContent).toBe(heading);
});

test('a player can report the opponent from the summary', async () => {
  finish();
  await press('Report');
  await eventually(() => expect(text()).toContain('Submit Report'));
});

test('selecting an event of the timeline shows the health of both players after it', async () => {
  finish();
  const myBar = () => document.querySelector('.qlmr-health-timeline__figure')?.textContent;
  const entries = [...document.querySelectorAll<HTMLElement>('.qlmr-health-timeline li button')];
  // Two entries, as the gain of combat points is left out. The first bar is Ada's: 50 − 5 + 3 =
  // 48.
  expect([entries.length, myBar()]).toEqual([2, '48/50']);
  act(() => entries[0]?.click());
  expect(myBar()).toBe('45/50');
  expect(text()).toContain('Viewing after event 1 of 2');
  await press('Reset to Final');
  expect(myBar()).toBe('48/50');
});

test('the timeline shows health that a host has raised above the maximum', () => {
  // 50 + 10 − 5 = 55, above the `maxHealth` of 50.
  finish({ healthChangeLog: [change('heal', 10, 50, 60), change('damage', 5, 60, 55)] });
  expect(document.querySelector('.qlmr-health-timeline__figure')?.textContent).toBe('55/50');
});

test('a review needs all ratings, can be retried after an error, and can be given only once', async () => {
  let status = 409;
  // `status` is read anew for each request, so the later assignment turns the refusal into a
  // success.
  const requests = fakeService({ 'POST /api/reviews': () => refusal(status) });
  finish();
  await press('Rate Opponent');
  const rate = (label: string, stars: number) => press(`${label}: ${stars} of 5`);
  await rate('Sportsmanship', 5);
  await rate('Attitude', 4);
  await rate('Knowledge', 3);
  await fill('comment', '   ');
  await press('Submit Review');
  // Reliability still has no stars, so the submit button is disabled and nothing is sent.
  expect(requests).toEqual([]);
  await rate('Reliability', 1);
  await press('Submit Review');
  expect(text()).toContain('Failed to submit review. You may have already reviewed this game.');
  await fill('comment', 'x'.repeat(250));
  status = 201;
  await press('Submit Review');
  expect(text()).toContain('Review Submitted');
  // The comment of the first request consisted of blanks only and is therefore absent, not empty.
  const review = {
    reviewedId: 'bea',
    gameId: 'g1',
    sportsmanship: 5,
    attitude: 4,
    knowledge: 3,
    reliability: 1,
  };
  // The refused request is recorded too. The retry sends the same ratings, and 250 characters have
  // been cut to 200.
  expect(requests.map(({ body }) => body)).toEqual([review, { ...review, comment: 'x'.repeat(200) }]);
});

test('with teams, all players are listed by side and the review is about an opponent', async () => {
  finish({ id: 'g2', players: [seat('cyd', 'a'), seat('ada', 'a'), seat('bea', 'b')] });
  const names = [...document.querySelectorAll('.qlmr-summary__player h3')].map((name) => name.textContent);
  // The first pair is Ada with her rival Bea; her ally Cyd follows, although Cyd is first in the
  // game state.
  expect(names).toEqual(['You', 'BEA', 'CYD']);
  await press('Rate Opponent');
  expect(text()).toContain('Rate BEA');
});

test('"View Detailed Breakdown" opens the breakdown of this match', async () => {
  finish();
  await press('View Detailed Breakdown');
  expect(address()).toBe('/game/breakdown');
  // The test's router has no routes, so the changed address shows no page and the breakdown is
  // rendered separately. It finds the match in the shared store.
  const { host } = render(
    <MemoryRouter>
      <MatchBreakdownPage />
    </MemoryRouter>,
  );
  expect(host.textContent).toContain('ADA wins!4 turns • 2 events • Biggest hit: 5 dmg');
  expect(host.textContent).toContain('7/50');
});

test('the breakdown lists all four players of a team match', () => {
  const players = [seat('ada', 'a'), seat('bea', 'b'), seat('cyd', 'a'), seat('dot', 'b')];
  finish({ players }, 'dot');
  const { host } = render(
    <MemoryRouter>
      <MatchBreakdownPage />
    </MemoryRouter>,
  );
  const names = [...host.querySelectorAll('h2 .qlmr-player-link')].map((name) => name.textContent);
  // Dot played, but the page takes nobody's side: it starts from the first player and pairs Ada
  // with Bea, then Cyd with Dot. All four are links, since nobody is "You".
  expect(names).toEqual(['ADA', 'BEA', 'CYD', 'DOT']);
});

test('an accepted rematch leads to its new room', async () => {
  finish();
  await press('Rematch');
  expect(fakeConnection.sent.at(-1)).toMatchObject(['game:request_rematch', { roomCode: 'HEARTH' }]);
  // Ada's own id among the accepted ones is what changes the label of her button to "Rematch
  // Requested".
  tell('game:rematch_requested', { accepted: ['ada'], total: 2 });
  expect(text()).toContain('Rematch requested (1/2)Waiting for all players to accept...');
  expect(text()).toContain('Rematch Requested');
  tell('game:rematch_ready', { roomCode: 'HEAR42' });
  expect(address()).toBe('/game/HEAR42');
  // Without a game state the old summary can't be shown in the new room.
  expect(useGameStore.getState().gameState).toBeNull();
});

test('a spectating host can close the summary, and it opens again after the next finish', async () => {
  // "host" is not among the players, and only such a viewer gets a way to close the dialog.
  finish({}, 'host');
  await press('Close');
  expect(document.querySelector('[role=dialog]')).toBeNull();
  // The unfinished state unmounts the dialog's content and with it the memory of having been
  // closed, so the next finish opens it afresh.
  tell('game:state', { ...FINISHED, isFinished: false });
  tell('game:state', FINISHED);
  expect(document.querySelector('[role=dialog]')).not.toBeNull();
});
