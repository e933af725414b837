/*
 * Keeps the other players' volume in storage and applies changes to the page, with stored and new
 * values passing through the same limits.
 */
import { clamp, numberOr } from '#shared/lib/numbers';
import { storedValue } from '../../core/device/stored-value';

const volumeOf = (value: number) => clamp(numberOr(value, 1), 0, 1);

const storedVolume = storedValue('vyr_remote_volume', {
  parse: (text) => volumeOf(Number.parseFloat(text ?? '')),
  format: String,
});

/** How loud the other players are, from 0 to 1. */
export const getRemoteVolume = storedVolume.read;

export function setRemoteVolume(value: number): void {
  const volume = volumeOf(value);
  storedVolume.write(volume);
  // Reaches only elements that are in the document now.
  for (const element of document.querySelectorAll('audio')) element.volume = volume;
}
