/*
 * Checks that, with a desktop bridge present, the main window shows the wrapped content and a
 * secondary window only a notice with a working close button.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { MainWindowOnly } from './main-window-only';

test('a secondary window shows a button to close it instead of the match', async () => {
  vi.stubGlobal('desktopBridge', {});
  const close = vi.spyOn(window, 'close').mockReturnValue();
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(render(<MainWindowOnly>The table</MainWindowOnly>).host.textContent).toBe('The table');

  // The window's name is what makes this window count as secondary.
  vi.stubGlobal('name', 'beside');
  expect(render(<MainWindowOnly>The table</MainWindowOnly>).host.textContent).not.toContain('The table');
  await press('Close This Window');
  expect(close).toHaveBeenCalledOnce();
});
