import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import { beginSession } from '../../core/session/session';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useLobbyStore } from '../lobby/lobby-store';
import { draftStepIndex, matchInfoRows } from './draft-context';
import { DraftPage } from './draft-page';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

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

const { sent, tell } = fakeConnection;

beforeEach(() => {
  sent.length = 0;
  fakeService({});
  useLobbyStore.getState().setPlayerId('ada');
});

async function open() {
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
    show: (fields: Partial<DraftState>) => act(() => tell('draft_state_update', draft(fields))),
  };
}

const waysOut = (host: HTMLElement) =>
  Array.from(host.querySelectorAll('[role="alert"] a'), ({ textContent }) => textContent);

test('a ban is chosen among the opponent’s heroes, and the draft leads to the table', async () => {
  vi.useFakeTimers();
  const { host, show } = await open();
  expect(sent).toEqual([['draft:start', { lobbyCode: 'AB2Z' }]]);
  show({ phase: 'BAN_PHASE' });
  expect(host.querySelector('.qlmr-action-bar button')?.hasAttribute('disabled')).toBe(true);
  const mine = host.querySelector('[aria-label="Your side"]');
  expect(mine?.querySelectorAll('.is-selectable')).toHaveLength(0);
  await press('Monk');
  // Both have brought it.
  expect(mine?.querySelectorAll('.is-chosen')).toHaveLength(0);
  await press('Ban Monk');
  expect(sent.at(-1)).toEqual(['draft:ban', { lobbyCode: 'AB2Z', playerId: 'ada', characterId: 'monk' }]);

  show({ phase: 'BAN_PHASE', banFirstPlayerId: 'bea' });
  expect(host.textContent).toContain('BEA is banning...');
  expect(host.querySelectorAll('.is-selectable')).toHaveLength(0);

  act(() => tell('draft:error', { message: 'Too late.' }));
  expect(host.querySelector('[role="alert"]')?.textContent).toContain('Too late.');
  show({ phase: 'REVEAL' });
  expect(host.textContent).toContain('Match Ready');
  act(() => tell('game:ready', { roomCode: 'AB2Z' }));
  await act(async () => vi.advanceTimersByTime(1000));
  expect(host.textContent).toBe('At the table');
  expect(useLobbyStore.getState().lobby).toBeNull();
});

test('a draft that says nothing is left by the ways out, and goes on once it speaks', async () => {
  vi.useFakeTimers();
  const { host, show } = await open();
  await act(async () => vi.advanceTimersByTime(10_000));
  expect(waysOut(host)).toEqual(['Back to the Lobby', 'Quick Match', 'Lobbies']);
  show({ phase: 'BAN_PHASE' });
  expect(host.querySelector('[role="alert"]')).toBeNull();
});

test('a draft that is over gives way to where there is more to play', async () => {
  vi.useFakeTimers();
  const { host, show } = await open();
  show({ phase: 'BAN_PHASE' });
  act(() => tell('draft:error', { message: 'BEA left. This draft is over.', code: 'DRAFT_OVER' }));
  await act(async () => vi.advanceTimersByTime(60_000));
  expect(host.querySelector('h1')?.textContent).toBe('BEA left. This draft is over.');
  expect(waysOut(host)).toEqual(['Quick Match', 'Lobbies']);
});

test('a choice of before is forgotten with its phase', async () => {
  const { host, show } = await open();
  show({ phase: 'PICK_PHASE' });
  await press('Monk');
  expect(host.textContent).toContain('Pick Monk');
  show({ phase: 'BAN_PHASE' });
  show({ phase: 'PICK_PHASE' });
  expect(host.textContent).toContain('Pick Character');
});

test('a page that was loaded anew knows whose turn it is, and of which game', async () => {
  useLobbyStore.getState().reset();
  beginSession({ token: 'ada', playerId: 'ada', remember: false });
  fakeService({ 'GET /api/lobbies/AB2Z': { code: 'AB2Z', settings: { gameType: 'MTG', format: 'modern' } } });
  const { host, show } = await open();
  show({ phase: 'BAN_PHASE', itemKind: 'deck' });
  expect(host.textContent).toContain("Ban one of your opponent's decks!");
  expect(host.querySelector('header')?.textContent).toContain('Magic: The Gathering  •  Modern');
});

test('a double click chooses, and does no more', async () => {
  const { host, show } = await open();
  show({ phase: 'PICK_PHASE' });
  const doubleClick = (selector: string) =>
    act(() => {
      for (const detail of [1, 2]) {
        host.querySelector(selector)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }));
      }
    });
  doubleClick('.is-selectable');
  expect(host.textContent).toContain('Pick Monk');
  show({ phase: 'ORDER_CHOICE', orderChoicePlayerId: 'ada' });
  doubleClick('.qlmr-draft__choices button');
  expect(sent.filter(([event]) => event === 'draft:order_choice')).toHaveLength(1);
});

test('steps and facts', () => {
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
