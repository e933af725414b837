import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeAll, expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { GameRoomPage } from './game-room-page';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));
beforeAll(loadParts);

const seat = (id: string) => ({ id, displayName: id.toUpperCase(), health: 50, maxHealth: 50 });

test('a match that is opened at once knows its player, and keeps their plans while the service is away', async () => {
  const requests = fakeService({ 'GET /api/players/ada': { id: 'ada', displayName: 'ADA' } });
  beginSession({ token: 'ada', playerId: 'ada', remember: false });
  const { host } = render(
    <MemoryRouter initialEntries={['/game/HEARTH']}>
      <Routes>
        <Route path="/game/:code" element={<GameRoomPage />} />
      </Routes>
    </MemoryRouter>,
  );
  const isConnecting = () => host.textContent?.includes('Connecting to game...');
  expect(isConnecting()).toBe(true);
  expect(requests.map(({ call }) => call)).toContain('GET /api/players/ada');

  await act(async () => {
    fakeConnection.setConnected(true);
    fakeConnection.tell('game:state', { roomCode: 'HEARTH', players: [seat('ada')] });
  });
  const planned = () => host.querySelector('[aria-label="Damage"] output')?.textContent;
  await press('More');
  expect([planned(), isConnecting()]).toEqual(['1', false]);
  act(() => fakeConnection.setConnected(false));
  expect([planned(), isConnecting()]).toEqual(['1', true]);
});
