/*
 * Feeds the room page distorted versions of plausible service data and checks that it keeps
 * showing the table. Each case merges its details into `STATE`, mounts the page as player ada, and
 * then, turn by turn, sends a state followed by the whole `EVENTS` table over the fake connection.
 * Two things must hold: the room element is present after each turn, and no error boundary has
 * logged anything by the end.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { NONSENSE_TURNS, nonsenseOf } from '../../core/testing/nonsense';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { GameRoomPage } from './game-room-page';

// Vitest hoists these calls above the imports, so the page already gets the fake socket when its
// modules load.
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));
// Peer connections are replaced by empty functions, because the subject here is rendering and not
// WebRTC.
vi.mock('../../media/peer/peer-session', () => ({ startPeerSession() {}, endPeerSession() {} }));

// The page imports `TeamTable` and `HostSpectatorView` dynamically, so the parts are dealt with
// before the first case renders.
beforeAll(loadParts);

/**
 * `seat('ada')` gives the display name 'ADA', which matches the names used in `EVENTS`.
 */
const seat = (id: string) => ({
  id,
  displayName: id.toUpperCase(),
  characterId: 'monk',
  health: 40,
  maxHealth: 50,
  cp: 2,
  statusEffects: [{ definitionId: 'burn', name: 'Burn', stacks: 1 }],
  deck: { name: 'First Light', identity: ['W'], anchorName: 'A' },
});
/**
 * Ada is both host and seated here, so she counts as a player. Only a case that replaces `players`
 * without her leads to the host's view.
 */
const STATE = {
  roomCode: 'HEARTH',
  dbGameId: 'g1',
  hostId: 'ada',
  players: [seat('ada'), seat('bea')],
  healthChangeLog: [
    { id: 'c1', type: 'damage', targetId: 'ada', changedBy: 'bea', amount: 3, damageType: 'pure' },
  ],
  trackers: { ada: { life: 20 }, bea: { life: 20 } },
  rolloff: { method: 'd20', submissions: ['ada'], result: { winnerId: 'ada' } },
  pregame: { phase: 'complete', playersReady: ['ada'], setupTimeRemaining: 4 },
};
/**
 * Sent in this order: the proposal aimed at ada comes first, so that the adjustment and the
 * refusal after it have something to act on.
 */
const EVENTS: Readonly<Record<string, unknown>> = {
  'game:damage_proposed': {
    amount: 6,
    type: 'normal',
    word: 'POW',
    attackerName: 'BEA',
    defenderName: 'ADA',
    defenderId: 'ada',
  },
  'game:proposal_adjusted': { adjustedBy: 'bea', finalDamage: 3, counterDamage: 1, defenderHeal: 0 },
  'game:proposal_sent_back': {
    sentBackBy: 'BEA',
    proposal: { amount: 6, type: 'normal' },
    adjustedDamage: 4,
    reason: 'No',
  },
  'game:chat': {
    id: 'm1',
    senderId: 'bea',
    senderName: 'BEA',
    text: 'Hi',
    type: 'card_share',
    cardShare: { imageUrl: 'a', title: 'b' },
    meta: { shares: [{ t: 'card' }] },
  },
  'game:animation': { type: 'damage', data: { amount: 3, word: 'POW', damageType: 'pure' } },
  'game:timer_started': { startedBy: 'bea', targetId: 'ada', endsAt: 1e15 },
  'game:ping': { from: 'bea', fromName: 'BEA', timestamp: 5 },
  'game:elimination_pending': {
    eliminatedId: 'ada',
    eliminatedName: 'ADA',
    eliminatedBy: 'bea',
    expiresAt: 1e15,
  },
  'game:result_declared': { declaredBy: 'bea', declaredByName: 'BEA', result: 'win' },
  'game:trackers': { trackers: { ada: { life: 3 } } },
  'game:rolloff_result': { method: 'd20', winnerChooses: true, winnerId: 'bea' },
  'game:camera_settings': { playerId: 'bea', mirrored: true, flippedVertical: true },
  'game:upkeep_resolved': { playerName: 'ADA', damage: 2, healing: 0, removedEffects: ['Burn'] },
  'game:status_applied': { appliedBy: 'BEA', name: 'Burn', stacks: 2, targetName: 'ADA' },
  'game:rematch_requested': { accepted: ['bea'], total: 2 },
  'game:player_disconnected': { playerId: 'bea' },
  'game:disconnect_timer': { playerName: 'BEA' },
};

// React logs countless errors about the invalid data.
const log = vi.spyOn(console, 'error').mockImplementation(() => {});
// `mockClear` forgets the recorded calls but keeps the silent implementation, so each case counts
// only its own errors.
beforeEach(() => {
  log.mockClear();
  fakeService({});
  fakeConnection.setConnected(true);
});

// The details are spread over `STATE` one level deep: `{ phase: 'setup' }` replaces the whole
// `pregame` object. The first four cases lead to the four screens of `roomScreen`: duel, cards,
// teams and host.
test.each([
  ['a duel', {}],
  ['a card game', { gameType: 'MTG', format: 'commander' }],
  ['a match of teams', { mode: '2v2' }],
  ['a match that somebody watches', { players: [seat('bea'), seat('cyd')] }],
  ['a match about to begin', { pregame: { phase: 'setup' } }],
  ['a finished match', { isFinished: true, winnerId: 'bea' }],
])('%s keeps rendering whatever invalid data the service sends', async (_, details) => {
  // Must come before rendering, because `useRoomVisit` falls back on the session's player id when
  // no profile is loaded.
  beginSession({ token: 't1', playerId: 'ada', remember: false });
  const { host } = render(
    <MemoryRouter initialEntries={['/game/HEARTH']}>
      <Routes>
        <Route path="/game/:code" element={<GameRoomPage />} />
      </Routes>
    </MemoryRouter>,
  );
  // The page stays mounted between turns, so whatever one turn leaves in the stores is still there
  // for the next.
  for (const turn of NONSENSE_TURNS) {
    // An async `act` also lets pending promises and effects settle before the check.
    await act(async () => {
      fakeConnection.tell('game:state', nonsenseOf({ ...STATE, ...details }, turn));
      for (const [event, value] of Object.entries(EVENTS))
        fakeConnection.tell(event, nonsenseOf(value, turn));
    });
    // This also fails if the page has fallen back to its error notice or loading screen, since
    // neither contains `.qlmr-room`.
    expect(host.querySelector('.qlmr-room')).not.toBeNull();
  }
  // Other logged errors are expected and ignored. Comparing with an empty list, not a count,
  // prints the offending calls on failure.
  expect(log.mock.calls.filter(([tag]) => tag === '[ErrorBoundary]')).toEqual([]);
});
