/*
 * Drives the watcher with a fake video and a real `EventTarget` as its track, on a fake clock. One
 * test triggers the frame callbacks by hand; the other omits them, so the watcher compares
 * `currentTime` instead.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { watchVideoLiveness } from './video-liveness';

beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

/** Watches a fake video. `isLive()` is the state reported last. */
function watched(extras: object = {}) {
  const track = Object.assign(new EventTarget(), { muted: false, readyState: 'live' });
  const video = { currentTime: 0, ...extras };
  const report = vi.fn();
  const end = watchVideoLiveness(video as HTMLVideoElement, track as unknown as MediaStreamTrack, report);
  return { track, video, end, isLive: () => report.mock.lastCall?.[0], report };
}

test('a video is live while new frames arrive, and not live as soon as its track is muted', () => {
  let showFrame = () => {};
  const { track, end, isLive, report } = watched({
    requestVideoFrameCallback: (onFrame: () => void) => {
      showFrame = onFrame;
      return 1;
    },
    cancelVideoFrameCallback: vi.fn(),
  });
  vi.advanceTimersByTime(500);
  expect(isLive()).toBe(false);
  showFrame();
  vi.advanceTimersByTime(2900);
  expect(isLive()).toBe(true);
  // The frame came at 500 ms, so the check at 3500 ms finds it exactly 3000 ms old, which no
  // longer counts as fresh.
  vi.advanceTimersByTime(500);
  expect(isLive()).toBe(false);

  showFrame();
  // The new frame is still fresh, so the mute alone turns the state false, without waiting for the
  // next check.
  track.muted = true;
  track.dispatchEvent(new Event('mute'));
  expect(isLive()).toBe(false);
  end();
  report.mockClear();
  track.dispatchEvent(new Event('unmute'));
  vi.advanceTimersByTime(5000);
  expect(report).not.toHaveBeenCalled();
});

test('without frame callbacks, a video is live while its position advances', () => {
  const { video, isLive } = watched();
  // Position 0 counts as new at the first check, because the watcher starts from -1.
  vi.advanceTimersByTime(500);
  expect(isLive()).toBe(true);
  vi.advanceTimersByTime(3500);
  expect(isLive()).toBe(false);
  video.currentTime = 1;
  vi.advanceTimersByTime(500);
  expect(isLive()).toBe(true);
});
