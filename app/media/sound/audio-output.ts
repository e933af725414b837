import { type RefObject, useEffect } from 'react';
import { storedValue } from '#modules/kit/device/stored-value';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';

const LOUDEST = 1;

function volumeOf(value: number): number {
  return Number.isFinite(value) ? Math.min(Math.max(value, 0), LOUDEST) : LOUDEST;
}

const storedVolume = storedValue<number>('device', 'vyr_remote_volume', {
  parse: (text) => volumeOf(text?.trim() ? Number(text) : LOUDEST),
  format: String,
});

/** The volume of the other players' voices, from 0 to 1. */
export const getRemoteVolume = storedVolume.read;

export function setRemoteVolume(value: number): void {
  const volume = volumeOf(value);
  storedVolume.write(volume);
  playAt(volume);
}

function playAt(volume: number): void {
  for (const element of document.querySelectorAll('audio')) element.volume = volume;
}

// The volume may be changed in another window during a match.
storedVolume.follow(playAt);

const DEFAULT_OUTPUT = 'default';

/** Sets the element's volume and output device. Uses the default device if the chosen one is "" or not available. */
export async function applyAudioOutput(element: HTMLAudioElement | null, deviceId: string): Promise<void> {
  if (!element) return;
  element.volume = getRemoteVolume();
  const target = deviceId || DEFAULT_OUTPUT;
  if (!('setSinkId' in element) || element.sinkId === target) return;
  try {
    await element.setSinkId(target);
  } catch (error) {
    console.warn('[audio] setSinkId failed, falling back to default output:', error);
    if (target !== DEFAULT_OUTPUT) await element.setSinkId(DEFAULT_OUTPUT).catch(() => {});
  }
}

/** The chosen output device; "" for the default one. */
export function activeAudioOutputId(): string {
  return useMonitoringStore.getState().profile.audioOutputDeviceId;
}

/** Keeps the element on the chosen output device. */
export function useAudioOutput(elementRef: RefObject<HTMLAudioElement | null>): void {
  const deviceId = useMonitoringStore(({ profile }) => profile.audioOutputDeviceId);
  useEffect(() => {
    void applyAudioOutput(elementRef.current, deviceId);
  }, [elementRef, deviceId]);
}
