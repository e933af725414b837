/** A track as far as the client looks at it. */
function fakeTrack(deviceId: string) {
  const track = Object.assign(new EventTarget(), {
    deviceId,
    readyState: 'live',
    getCapabilities: () => ({}),
    getSettings: () => ({}),
    applyConstraints: async () => {},
    stop() {
      track.readyState = 'ended';
    },
  });
  return track;
}

/** How long a camera takes to start. */
const START_MS = 100;

/** The cameras of the machine, which players plug in and out, and which may not start. */
export function fakeCameras() {
  let plugged: readonly string[] = [];
  const failures = new Map<string, string>();
  const tracks: ReturnType<typeof fakeTrack>[] = [];

  const mediaDevices = Object.assign(new EventTarget(), {
    enumerateDevices: async () =>
      plugged.map((deviceId) => ({ kind: 'videoinput', deviceId, label: `Camera ${deviceId}` })),

    async getUserMedia({ video }: { video: { deviceId?: { exact: string } } }) {
      const deviceId = video.deviceId?.exact ?? plugged[0] ?? '';
      await new Promise((start) => setTimeout(start, START_MS));
      const failure = plugged.includes(deviceId) ? failures.get(deviceId) : 'NotFoundError';
      if (failure) throw new DOMException('The camera does not start', failure);
      const track = fakeTrack(deviceId);
      tracks.push(track);
      return Object.assign(new MediaStream(), { getTracks: () => [track], getVideoTracks: () => [track] });
    },
  });
  Object.defineProperty(navigator, 'mediaDevices', { value: mediaDevices, configurable: true });
  // There is no other window to wait for.
  const locks = { request: async (_name: string, _options: object, run: () => unknown) => run() };
  Object.defineProperty(navigator, 'locks', { value: locks, configurable: true });

  return {
    plug(...deviceIds: string[]) {
      for (const track of tracks) {
        if (track.readyState === 'ended' || deviceIds.includes(track.deviceId)) continue;
        track.stop();
        track.dispatchEvent(new Event('ended'));
      }
      plugged = deviceIds;
      mediaDevices.dispatchEvent(new Event('devicechange'));
    },

    /** Lets a camera start again when it fails no more. */
    fail(deviceId: string, failure?: 'NotAllowedError' | 'NotReadableError') {
      if (failure) failures.set(deviceId, failure);
      else failures.delete(deviceId);
    },

    /** The cameras that are on. */
    on: () => tracks.filter(({ readyState }) => readyState === 'live').map(({ deviceId }) => deviceId),
  };
}
