import type { DeviceProblem } from '../devices/device-problems';
import type { DeviceEvents } from '../devices/keep-open';

export interface DeviceState {
  track: MediaStreamTrack | null;
  /** Why the device that was chosen last can't be used. */
  problem: DeviceProblem | null;
}

export const DEVICE_OFF: DeviceState = { track: null, problem: null };

/**
 * Switches between devices without a gap: the current device stays open until the next one has started and its track is
 * being sent. Returns the function that chooses the next device, or none.
 */
export function deviceSwitch(report: (state: DeviceState) => Promise<void>) {
  let state = DEVICE_OFF;
  let closeCurrent = () => {};
  let closeNext = () => {};

  function tell(changes: Partial<DeviceState>): Promise<void> {
    state = { ...state, ...changes };
    return report(state);
  }

  return (open: ((events: DeviceEvents) => () => void) | null): void => {
    closeNext();
    closeNext = () => {};
    if (!open) {
      void tell(DEVICE_OFF).then(closeCurrent);
      closeCurrent = () => {};
      return;
    }
    let isNext = true;
    const close = open({
      onTrack(track) {
        const isTaken = tell({ track, problem: null });
        if (!isNext) return;
        isNext = false;
        void isTaken.then(closeCurrent);
        closeCurrent = close;
        closeNext = () => {};
      },
      onProblem: (problem) => void tell(isNext ? { problem } : { track: null, problem }),
    });
    closeNext = close;
  };
}
