/** A video without a new frame for this long isn't live. */
const VIDEO_LIVE_WINDOW_MS = 3000;
const VIDEO_LIVENESS_CHECK_MS = 500;

/**
 * Reports whether a video shows new frames. It shows none when its camera is stuck, muted or unplugged. Returns a
 * function that stops this.
 */
export function watchVideoLiveness(
  video: HTMLVideoElement,
  track: MediaStreamTrack,
  report: (isLive: boolean) => void,
): () => void {
  const hasFrameCallbacks: boolean = 'requestVideoFrameCallback' in video;
  let lastFrameAt = Number.NEGATIVE_INFINITY;
  let position = -1;
  let request = 0;
  let wasLive: boolean | null = null;

  function judge(): void {
    const isFresh = performance.now() - lastFrameAt < VIDEO_LIVE_WINDOW_MS;
    const isLive = isFresh && !track.muted && track.readyState === 'live';
    if (isLive !== wasLive) report(isLive);
    wasLive = isLive;
  }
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
  const timer = setInterval(look, VIDEO_LIVENESS_CHECK_MS);
  const changes = ['mute', 'unmute', 'ended'];
  for (const change of changes) track.addEventListener(change, judge);
  return () => {
    clearInterval(timer);
    if (hasFrameCallbacks) video.cancelVideoFrameCallback(request);
    for (const change of changes) track.removeEventListener(change, judge);
  };
}
