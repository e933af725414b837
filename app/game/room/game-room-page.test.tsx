/*
 * Opens the game room page at its own address, with fakes for the service and the socket, and
 * drives it through state messages and outages. The first test covers what the player sees, the
 * second what the page sends for captures. Both start from `openRoom`, then connect, deliver a
 * `game:state` and cut the connection.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeAll, expect, test, vi } from 'vitest';
import { setSafetyConsentProvider } from '../../core/session/safety-consent';
import { beginSession } from '../../core/session/session';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { GameRoomPage } from './game-room-page';

// Vitest moves this call above the imports, so the page gets the fake socket although it is
// imported earlier in the text.
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));
beforeAll(loadParts);

/**
 * The display name is the id in capitals.
 */
const seat = (id: string) => ({ id, displayName: id.toUpperCase(), health: 50, maxHealth: 50 });

function openRoom() {
  const requests = fakeService({ 'GET /api/players/ada': { id: 'ada', displayName: 'ADA' } });
  // Begun before rendering, so the page finds a signed-in player from its first render.
  beginSession({ token: 'ada', playerId: 'ada', remember: false });
  const { host } = render(
    <MemoryRouter initialEntries={['/game/HEARTH']}>
      <Routes>
        <Route path="/game/:code" element={<GameRoomPage />} />
      </Routes>
    </MemoryRouter>,
  );
  return { requests, host };
}

test('a room opened directly loads the profile, and planned effects survive an outage', async () => {
  const { requests, host } = openRoom();
  // A function, because the text has to be read afresh after each step.
  const isConnecting = () => host.textContent?.includes('Connecting to game...');
  expect(isConnecting()).toBe(true);
  expect(requests.map(({ call }) => call)).toContain('GET /api/players/ada');

  // Connection and state arrive in one `act`, so the page has handled both before the next step.
  await act(async () => {
    fakeConnection.setConnected(true);
    fakeConnection.tell('game:state', { roomCode: 'HEARTH', players: [seat('ada')] });
  });
  const planned = () => host.querySelector('[aria-label="Damage"] output')?.textContent;
  await press('More');
  expect([planned(), isConnecting()]).toEqual(['1', false]);
  act(() => fakeConnection.setConnected(false));
  // The planned damage of 1 is kept although the connecting message is back.
  expect([planned(), isConnecting()]).toEqual(['1', true]);
});

test('capture receipts are sent again after an outage, also on a desktop bridge that only has `capture`', async () => {
  const frame = async () => ({ ok: true, seq: 0, sha256: 'ab', capturedAt: 5 });
  // This bridge has `capture` and nothing else, so code that expects its other members would fail
  // here.
  vi.stubGlobal('desktopBridge', { capture: { frame } });
  // Consent is granted from the start, so it doesn't hold up the captures.
  setSafetyConsentProvider({
    consentVersion: () => '1',
    isAuthenticated: () => true,
    setConsentVersion() {},
    refreshConsent: async () => true,
  });
  openRoom();
  const tellState = () =>
    act(async () =>
      fakeConnection.tell('game:state', { roomCode: 'HEARTH', dbGameId: 'game-a', players: [seat('ada')] }),
    );
  // Counts since the start of the test, so the total after the outage includes the first receipt.
  const receipts = () => fakeConnection.sent.filter(([event]) => event === 'game:capture_receipt').length;
  act(() => fakeConnection.setConnected(true));
  await tellState();
  // Polled, because a capture is asynchronous and its receipt may come after the state has been
  // handled.
  await expect.poll(receipts).toBe(1);
  await tellState();
  // The same state again on an unbroken connection must not cause another receipt.
  expect(receipts()).toBe(1);
  act(() => fakeConnection.setConnected(false));
  act(() => fakeConnection.setConnected(true));
  await tellState();
  // One receipt from before the outage and one sent again after reconnecting.
  expect(receipts()).toBe(2);
});
