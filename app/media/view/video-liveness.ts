import { FACE_CAM_POLL_MS, isFaceCamLive } from './face-cam-live';

/** Reports whether a video shows new pictures: a camera that is covered, stuck or gone sends none. */
export function watchPictures(
  video: HTMLVideoElement,
  track: MediaStreamTrack,
  report: (isLive: boolean) => void,
): () => void {
  const hasFrameCallbacks: boolean = 'requestVideoFrameCallback' in video;
  let lastFrameAt: number | null = null;
  let position = -1;
  let request = 0;

  const judge = () =>
    report(
      isFaceCamLive({
        trackMuted: track.muted,
        trackEnded: track.readyState === 'ended',
        lastFrameAt,
        now: performance.now(),
      }),
    );
  function onFrame(): void {
    lastFrameAt = performance.now();
    judge();
    request = video.requestVideoFrameCallback(onFrame);
  }
  function look(): void {
    if (!hasFrameCallbacks && video.currentTime !== position) {
      position = video.currentTime;
      lastFrameAt = performance.now();
    }
    judge();
  }

  if (hasFrameCallbacks) request = video.requestVideoFrameCallback(onFrame);
  const timer = setInterval(look, FACE_CAM_POLL_MS);
  const changes = ['mute', 'unmute', 'ended'];
  for (const change of changes) track.addEventListener(change, judge);
  return () => {
    clearInterval(timer);
    if (hasFrameCallbacks) video.cancelVideoFrameCallback(request);
    for (const change of changes) track.removeEventListener(change, judge);
  };
}
