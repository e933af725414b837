import type { CameraQuality } from '#shared/camera/camera-defaults';
import { list, read, record, text } from '#shared/lib/reading';
import { useMonitoringStore } from '../../account/onboarding/camera/monitoring-store';

/** What a match needs to know of the player's camera setup. */

const Choices = record({
  cameras: list(record({ deviceId: text, purpose: text })),
  audioOutputDeviceId: text,
});

function choices() {
  const { success, output } = read(Choices, useMonitoringStore.getState().profile);
  return success ? output : { cameras: [], audioOutputDeviceId: '' };
}

export const cameraQuality = (): CameraQuality => useMonitoringStore.getState().profile.cameraQuality;

/** The camera that shows the player's face, if one is chosen. */
export const activeFaceDevice = (): string | null =>
  choices().cameras.find(({ purpose }) => purpose === 'portrait')?.deviceId || null;

export const activeAudioOutputId = (): string => choices().audioOutputDeviceId;

export const subscribeCameraChoices = (listener: () => void): (() => void) =>
  useMonitoringStore.subscribe(listener);
