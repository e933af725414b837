/*
 * Checks the bridge against a fake transport that answers each request with its own channel and
 * arguments, so that the answer shows where a call went.
 */
import { expect, test, vi } from 'vitest';
import { createDesktopBridge } from './bridge';

const transport = {
  request: vi.fn(async (channel: string, args: unknown[]) => [channel, ...args] as unknown),
  message: vi.fn(),
  on: vi.fn(() => () => {}),
};
const bridge = createDesktopBridge(transport);

const kebabCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

test('each function sends a request on the channel with its name', async () => {
  const { window, theme, shell, broadcast, packs: pack, updater, capture, crash } = bridge;
  // The channels of the `packs` group begin with `pack:`, so the group is renamed here:
  // `listInstalled` must ask on `pack:list-installed`.
  const groups: Record<string, object> = { window, theme, shell, broadcast, pack, updater, capture, crash };
  for (const [group, operations] of Object.entries(groups)) {
    for (const [name, operation] of Object.entries(operations)) {
      // Functions such as `onClosed` subscribe to an event and give no answer to compare.
      if (name.startsWith('on')) continue;
      expect(await operation('first', 2)).toEqual([`${group}:${kebabCase(name)}`, 'first', 2]);
    }
  }
});

test('pushState sends a message without an answer', () => {
  const state = { players: [], currentPhase: '', turnNumber: 1, activePlayerIndex: 0 };
  expect(bridge.pushBroadcastState(state)).toBeUndefined();
  expect(transport.message).toHaveBeenCalledWith('broadcast:push-state', [state]);
});
