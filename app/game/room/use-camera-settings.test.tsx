/*
 * Checks that a failing `localStorage` neither breaks the page nor prevents `useCameraSettings`
 * from choosing the only camera.
 */
import { expect, test, vi } from 'vitest';
import { render } from '../../core/testing/render';
import { pickBoardCameraSlot } from '../../media/camera-profiles/board-camera';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { useCameraSettings } from './use-camera-settings';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

function Room() {
  useCameraSettings('HEARTH');
  return 'The match';
}

test('the only camera is selected even if the choice can’t be stored', () => {
  // Keeps warnings out of the test output.
  vi.spyOn(console, 'warn').mockReturnValue();
  const refuse = () => {
    throw new Error('The storage is full');
  };
  // Reading finds nothing stored, and each attempt to write throws.
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: refuse });
  useMonitoringStore.setState({ availableCameras: [{ deviceId: 'c1' } as MediaDeviceInfo] });
  // An error escaping from an effect would unmount the tree and leave no text.
  expect(render(<Room />).host.textContent).toBe('The match');
  expect(pickBoardCameraSlot(useMonitoringStore.getState().profile)?.deviceId).toBe('c1');
});
