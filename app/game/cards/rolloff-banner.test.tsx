/*
 * Plays roll-offs against a fake connection and reads what the player sees. Events go in through
 * `tell`, reach the real game store and redraw `Table`, which joins the banner with the hook that
 * decides whether it is shown. The local player is `ada` throughout, and the text "Who goes first"
 * on its own means that the banner is closed.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { defaultFormat } from '#shared/formats/formats';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { RollOffBanner } from './rolloff-banner';
import { useRollOffBanner } from './use-rolloff-banner';

// Replaces the socket module, so the store talks to `fakeConnection` and its messages can be
// inspected in `sent`.
vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

/**
 * The display name is the id in capitals: `bea` appears as `BEA`.
 */
const seat = (id: string) => ({ id, displayName: id.toUpperCase() });
const STATE = { roomCode: 'HEARTH', players: [seat('ada'), seat('bea')] };
const ROLLING = { method: 'rps', winnerChooses: true };

/**
 * Wrapped in `act`, so that React has redrawn before the next expectation.
 */
const tell = (event: string, value: object) => act(() => fakeConnection.tell(event, value));

function Table() {
  const { isShown, open, close } = useRollOffBanner();
  return (
    <>
      {isShown && <RollOffBanner format={defaultFormat('YU_GI_OH')} onDismiss={close} />}
      <button type="button" onClick={open}>
        Who goes first
      </button>
    </>
  );
}

// The store outlives a single test, so the previous game is left before joining again. The state
// is sent last, once there is a game for it to belong to.
beforeEach(() => {
  fakeConnection.setConnected(true);
  useGameStore.getState().leaveGame();
  useGameStore.getState().joinGame('HEARTH', 'ada');
  fakeConnection.tell('game:state', STATE);
});

test('after a tie the players roll again, and the result can be opened later', async () => {
  const { host } = render(<Table />);
  tell('game:rolloff_started', ROLLING);
  await press('rock');
  expect(fakeConnection.sent.at(-1)?.[1]).toMatchObject({ value: 'rock' });
  // The service confirms the throw by listing `ada` in the submissions; this is what brings up the
  // waiting text.
  tell('game:state', { ...STATE, rolloff: { ...ROLLING, submissions: ['ada'], result: null } });
  expect(host.textContent).toContain('Waiting for opponent...');
  // A tie empties the submissions, so the buttons return with a note.
  tell('game:rolloff_tie', { method: 'rps' });
  expect(host.textContent).toContain('A tie!');
  await press('paper');

  // The result closes the banner by itself. It must still be there when the player opens the
  // banner again.
  tell('game:rolloff_result', { ...ROLLING, winnerId: 'bea' });
  expect(host.textContent).toBe('Who goes first');
  await press('Who goes first');
  expect(host.textContent).toContain('BEA Wins the Roll-Off BEA choose to play or draw first.');
});

test('a closed banner stays closed when a roll-off starts', async () => {
  const { host } = render(<Table />);
  await press('Close roll-off banner');
  // The player has closed the banner by hand, and a start event mustn't bring it back.
  tell('game:rolloff_started', ROLLING);
  expect(host.textContent).toBe('Who goes first');
});

test('the banner isn’t shown when rejoining a match whose roll-off is settled', () => {
  // Sent before rendering, so the hook finds the result already there when it first runs.
  fakeConnection.tell('game:state', {
    ...STATE,
    rolloff: { ...ROLLING, submissions: [], result: { winnerId: 'ada' } },
  });
  expect(render(<Table />).host.textContent).toBe('Who goes first');
});
