/*
 * Plays one update notice through from offer to failed restart, dismissal and the next version,
 * with a stubbed desktop bridge in place of the real updater.
 */
import { act } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import type { UpdaterStatus } from '#shared/bridge/protocol';
import { press } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { UpdateReadyToast } from './update-ready-toast';

afterEach(() => vi.unstubAllGlobals());

test('a new version is offered until the player dismisses the notice, and again for the next version', async () => {
  // Replaced by the component's own callback once it subscribes, so the test can send a later
  // status by calling `push`.
  let push = (_status: UpdaterStatus) => {};
  // Rejects, so the notice has to survive a failed restart: "Later" is pressed after it.
  const restart = vi.fn(async () => Promise.reject(new Error('busy')));
  const updater = {
    status: async () => ({ state: 'ready', version: '2.0.0' }),
    onStatus(callback: typeof push) {
      push = callback;
      return () => {};
    },
    restart,
  };
  // Has to precede `render`, because the effect looks for the bridge on mount.
  vi.stubGlobal('desktopBridge', { updater });

  const { host } = render(<UpdateReadyToast />);
  // Lets the promise of `status()` settle, so that the version is on the screen.
  await act(async () => {});
  expect(host.textContent).toContain('Version 2.0.0 has been downloaded.');

  await press('Restart now');
  expect(restart).toHaveBeenCalledOnce();
  await press('Later');
  expect(host.textContent).toBe('');

  act(() => push({ state: 'ready', version: '2.0.1' }));
  expect(host.textContent).toContain('2.0.1');
});
