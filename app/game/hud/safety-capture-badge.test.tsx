/*
 * Runs the badge against a fake capture session that the test switches on and off by hand.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { SafetyCaptureBadge } from './safety-capture-badge';

/**
 * Hoisted because `vi.mock` is moved above the imports, where an ordinary constant wouldn't be
 * initialised yet.
 */
const capture = vi.hoisted(() => ({ isActive: true, tell: () => {} }));
vi.mock('../../safety/evidence/capture-session', () => ({
  isCaptureActive: () => capture.isActive,
  subscribeCaptureState(listener: () => void) {
    capture.tell = listener;
    return () => {};
  },
}));

test('the explanation closes when the capture ends, and stays closed for the next one', async () => {
  render(<SafetyCaptureBadge />);
  const setActive = (isActive: boolean) =>
    act(() => {
      // Set before the listener is called, since the badge reads the state again at that moment.
      capture.isActive = isActive;
      capture.tell();
    });
  const dialog = () => document.querySelector('[role=dialog]');
  await press('● Safety capture on');
  expect(dialog()).not.toBeNull();
  setActive(false);
  expect(document.querySelector('button')).toBeNull();
  setActive(true);
  expect(dialog()).toBeNull();
});
