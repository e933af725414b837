/*
 * Tests the draft page as a whole, with the socket and the service replaced by fakes. A test opens
 * the page as the player ada, feeds it events with tell or show, and then checks the rendered text
 * and the messages collected in sent. The real stores, the visit and the views run in between, so
 * one test covers the way from an event to the screen and from a press to the message. The last
 * test calls the helpers of the draft context directly.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useLobbyStore } from '../lobby/lobby-store';
import { useMatchmakingStore } from '../quick-match/matchmaking-store';
import { draftStepIndex, matchInfoRows } from './draft-context';
import { DraftPage } from './draft-page';

// Vitest moves this call above the imports, so the factory can't use the imported fakeConnection
// and loads the module itself.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

/**
 * The defaults describe a player who has brought three heroes and hasn't banned, picked or
 * confirmed anything.
 */
const player = (id: string, fields: Partial<DraftPlayer> = {}): DraftPlayer => ({
  id,
  displayName: id.toUpperCase(),
  roster: ['monk', 'ninja', 'paladin'],
  collection: [],
  bannedCharacterId: null,
  pickedCharacterId: null,
  confirmed: false,
  ...fields,
});

/**
 * By default ada bans first and picks first. Both rosters contain monk, which lets a test check
 * that a selection on one side doesn't mark the same hero on the other.
 */
const draft = (fields: Partial<DraftState>): DraftState => ({
  phase: 'WAITING',
  selectionMode: 'draft',
  players: [player('bea', { roster: ['treant', 'monk'] }), player('ada')],
  banFirstPlayerId: 'ada',
  orderChoicePlayerId: null,
  pickOrder: ['ada', 'bea'],
  currentPickerIndex: 0,
  bannedCharacterIds: [],
  banRollResults: [],
  orderRollResults: [],
  timerEndsAt: null,
  decks: {},
  ...fields,
});

/**
 * These are references to the shared fake, taken once for the whole run.
 */
const { sent, tell } = fakeConnection;

beforeEach(() => {
  // Emptied in place, because a new array would not be the one that the fake connection writes to.
  sent.length = 0;
  fakeService({});
  // The visit takes the player's id from the lobby store first, so this makes ada the current
  // player.
  useLobbyStore.getState().setPlayerId('ada');
});

async function open() {
  // The asynchronous act lets the effects of the page finish, so the visit is listening before a
  // test sends its first event.
  const { host } = await act(async () =>
    render(
      <MemoryRouter initialEntries={['/draft/AB2Z']}>
        <Routes>
          <Route path="/draft/:code" element={<DraftPage />} />
          <Route path="/game/:code" element="At the table" />
        </Routes>
      </MemoryRouter>,
    ),
  );
  return {
    host,
    // Each call sends a complete draft built from the defaults. Fields given in an earlier call
    // are not kept and must be repeated if they still matter.
    show: (fields: Partial<DraftState>) => act(() => tell('draft_state_update', draft(fields))),
  };
}

test('the player bans one of the opponent’s heroes, and after the draft the match opens', async () => {
  // The match opens through a timer, which the test moves forward by hand instead of waiting a
  // second.
  vi.useFakeTimers();
  const { host, show } = await open();
  // Opening the page starts the draft by itself, without a press.
  expect(sent).toEqual([['draft:start', { lobbyCode: 'AB2Z' }]]);
  show({ phase: 'BAN_PHASE' });
  // Nothing is selected yet, so the ban can't be sent.
  expect(host.querySelector('.qlmr-action-bar button')?.hasAttribute('disabled')).toBe(true);
  const mine = host.querySelector('[aria-label="Your side"]');
  expect(mine?.querySelectorAll('.is-selectable')).toHaveLength(0);
  await press('Monk');
  // Both players have brought this hero.
  expect(mine?.querySelectorAll('.is-chosen')).toHaveLength(0);
  await press('Ban Monk');
  expect(sent.at(-1)).toEqual(['draft:ban', { lobbyCode: 'AB2Z', playerId: 'ada', characterId: 'monk' }]);

  // The phase stays the same and only the turn passes to bea, which must be enough to take the
  // choice away from ada.
  show({ phase: 'BAN_PHASE', banFirstPlayerId: 'bea' });
  expect(host.textContent).toContain('BEA is banning...');
  expect(host.querySelectorAll('.is-selectable')).toHaveLength(0);

  act(() => tell('draft:error', { message: 'Too late.' }));
  expect(host.querySelector('[role="alert"]')?.textContent).toContain('Too late.');
  show({ phase: 'REVEAL' });
  expect(host.textContent).toContain('Match Ready');
  act(() => tell('game:ready', { roomCode: 'AB2Z' }));
  // Exactly the delay that the visit waits between game:ready and the navigation.
  await act(async () => vi.advanceTimersByTime(1000));
  expect(host.textContent).toBe('At the table');
  // Leaving the draft route runs the cleanup of the visit, which also resets the lobby store.
  expect(useLobbyStore.getState().lobby).toBeNull();
});

test('a refusal is shown above the draft until it is dismissed, even before the draft has started', async () => {
  const { host } = await open();
  // No draft has arrived at this point, so the alert has to appear beside the waiting line and not
  // depend on a view.
  act(() => tell('draft:error', { message: 'Everybody has to be ready first.' }));
  expect(host.textContent).toContain('Starting draft...');
  expect(host.querySelector('[role="alert"]')?.textContent).toBe(
    'Everybody has to be ready first.Quick MatchLobbiesDismiss',
  );
  await press('Dismiss');
  expect(host.querySelector('[role="alert"]')).toBeNull();
  // The visit reports a failed connection only if the socket is no longer active; otherwise it
  // would leave the reconnecting to the socket.
  act(() => tell('connect_error', new Error('Sign in to continue.')));
  expect(host.querySelector('[role="alert"]')?.textContent).toContain('Sign in to continue.');
});

test("a visitor who isn't one of the players sees empty slots and can't choose", async () => {
  const { host, show } = await open();
  // The current player is still ada, who is neither bea nor cy. The three slots therefore stay
  // empty although both players have full rosters.
  show({ phase: 'ROSTER_SELECT', players: [player('bea'), player('cy')] });
  expect(host.querySelectorAll('.qlmr-draft__slot:not(.is-filled)')).toHaveLength(3);
  expect(host.querySelectorAll('.qlmr-draft__heroes button:enabled')).toHaveLength(0);
});

test('the header describes the match as far as it is known from the lobby or the search', async () => {
  const requests = fakeService({});
  const { host, show } = await open();
  show({ phase: 'REVEAL' });
  const header = () => host.querySelector('header')?.textContent;
  expect(header()).toContain('Dice ThroneMatch ID');
  // The header has to make do with what the stores hold: no request for the lobby may go out.
  expect(requests.filter(({ call }) => call.includes('lobbies'))).toEqual([]);
  // The lobbyCode matches the one in the route, and the change comes while the page is open, so
  // the header has to follow the store.
  act(() =>
    useMatchmakingStore.setState({
      gameType: 'MTG',
      format: 'modern',
      matchResult: {
        lobbyCode: 'AB2Z',
        queueType: 'RANKED',
        opponent: { displayName: 'Bea', skillRating: 1 },
      },
    }),
  );
  expect(header()).toContain('Magic: The Gathering  •  Modern  •  Ranked Match');
  await press('Skip to Game');
  // Unlike the other moves, this one is sent without a playerId.
  expect(sent.at(-1)).toEqual(['draft:skip_reveal', { lobbyCode: 'AB2Z' }]);
});

test('the match is still known after the player has left the draft and come back', async () => {
  useLobbyStore.getState().setLobby({
    code: 'AB2Z',
    title: '',
    visibility: 'public',
    players: [],
    settings: { gameType: 'LORCANA' },
  });
  // Does to the lobby store what the cleanup of a visit does when the player leaves, so the game
  // must be remembered apart from the current lobby.
  useLobbyStore.getState().reset();
  const { host, show } = await open();
  show({ phase: 'REVEAL' });
  expect(host.querySelector('header')?.textContent).toContain('Lorcana');
});

test('phases, turns, bans and the last seconds are announced to screen readers', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { show } = await open();
  // Moves the fake clock and lets pending timers and promises run before reading the announcer.
  // Even 0 ms is useful, as it gives a scheduled announcement the chance to appear.
  const said = async (ms = 0) => {
    await act(async () => vi.advanceTimersByTimeAsync(ms));
    return document.querySelector('[data-announcer]')?.textContent;
  };
  // Fake timers also hold Date still, so exactly 30 seconds are left when the draft is shown.
  const timerEndsAt = Date.now() + 30_000;
  show({ phase: 'BAN_PHASE', banFirstPlayerId: 'bea' });
  expect(await said()).toBe('BEA is banning...');
  const players = [player('bea'), player('ada', { bannedCharacterId: 'monk' })];
  show({ phase: 'PICK_PHASE', players, timerEndsAt });
  expect(await said()).toBe('Monk of ADA is banned. Your turn to pick! 30 seconds left.');
  // 30 seconds minus these 20 leave the 10 that the next call expects to hear.
  await said(20_000);
  expect(await said()).toBe('10 seconds left.');
});

test('a selection is cleared when the phase changes', async () => {
  const { host, show } = await open();
  show({ phase: 'PICK_PHASE' });
  await press('Monk');
  expect(host.textContent).toContain('Pick Monk');
  // The detour through another phase matters: going back to PICK_PHASE must not bring the old
  // selection back.
  show({ phase: 'BAN_PHASE' });
  show({ phase: 'PICK_PHASE' });
  expect(host.textContent).toContain('Pick Character');
});

test("a double click selects an item only once and doesn't confirm it", async () => {
  const { host, show } = await open();
  show({ phase: 'PICK_PHASE' });
  const doubleClick = (selector: string) =>
    act(() => {
      // In a browser, detail counts the clicks in quick succession, so the second click of a
      // double click carries 2.
      for (const detail of [1, 2]) {
        host.querySelector(selector)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));
      }
    });
  doubleClick('.is-selectable');
  expect(host.textContent).toContain('Pick Monk');
  show({ phase: 'ORDER_CHOICE', orderChoicePlayerId: 'ada' });
  doubleClick('.qlmr-draft__choices button');
  // The first click sends the choice at once, so a second one that counted would show up here as
  // another message.
  expect(sent.filter(([event]) => event === 'draft:order_choice')).toHaveLength(1);
});

test('the index of the current step, and the facts about the match', () => {
  // The index depends on the style as well as on the phase, so each line pairs a phase with a
  // different style.
  expect(draftStepIndex('CONFIRM', 'random')).toBe(1);
  expect(draftStepIndex('ORDER_ROLL', 'deck')).toBe(2);
  expect(draftStepIndex('DONE', 'pick')).toBe(2);
  expect(matchInfoRows(draft({}), { gameType: 'DICE_THRONE' })).toEqual([
    ['Game', 'Dice Throne'],
    ['Mode', 'Bring 3 Ban 1'],
  ]);
  const context = { gameType: 'ONE_PIECE_TCG', formatId: 'standard', ranked: true } as const;
  expect(matchInfoRows(draft({}), context)).toContainEqual(['Starting Life', "From your deck's Leader"]);
});
