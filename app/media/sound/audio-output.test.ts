/*
 * Checks how the volume is read, clamped and applied to audio elements, and how the output device
 * falls back. Storage is cleared before each test because the volume is kept there.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { applyAudioOutput, getRemoteVolume, setRemoteVolume } from './audio-output';

beforeEach(() => localStorage.clear());

// "loud" becomes NaN and so counts as full volume, while numbers out of range go to the nearest
// limit.
test.each([
  [null, 1],
  ['', 1],
  ['loud', 1],
  ['-0.5', 0],
  ['7', 1],
  ['0.3', 0.3],
])('a stored volume of %j is read as %j', (stored, volume) => {
  if (stored !== null) localStorage.setItem('vyr_remote_volume', stored);
  expect(getRemoteVolume()).toBe(volume);
});

test('a changed volume applies at once to voices that are playing, also when changed in another window', () => {
  const voice = document.body.appendChild(document.createElement('audio'));
  setRemoteVolume(0.4);
  expect(voice.volume).toBe(0.4);
  setRemoteVolume(1.7);
  expect([voice.volume, getRemoteVolume()]).toEqual([1, 1]);

  const key = 'vyr_remote_volume';
  localStorage.setItem(key, '0.2');
  // Browsers don't send this event to the window that made the change, so the test dispatches it
  // itself.
  window.dispatchEvent(new StorageEvent('storage', { key }));
  expect(voice.volume).toBe(0.2);
});

test('sound moves to the default speaker if the chosen one is unplugged', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  let output = '';
  const element = Object.defineProperties(document.createElement('audio'), {
    sinkId: { get: () => output },
    setSinkId: {
      async value(deviceId: string) {
        // The rejection makes `applyAudioOutput` try again with "default", which this fake
        // accepts.
        if (deviceId === 'unplugged') throw new DOMException('Not there', 'NotFoundError');
        output = deviceId;
      },
    },
  });
  await applyAudioOutput(element, 'headset');
  expect(output).toBe('headset');
  await applyAudioOutput(element, 'unplugged');
  expect(output).toBe('default');
});
