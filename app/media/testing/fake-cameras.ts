interface Picture {
  width?: number;
  height?: number;
}

/** The parts of a `MediaStreamTrack` that the client uses. */
function fakeTrack(tracks: FakeTrack[], kind: string, deviceId: string, size: Picture) {
  const track = Object.assign(new EventTarget(), {
    kind,
    readyState: 'live',
    muted: false,
    enabled: true,
    getCapabilities: () => ({}),
    getSettings: () => ({ deviceId, ...size }),
    async applyConstraints({ width, height }: Picture) {
      if (width && height) size = { width, height };
    },
    clone: (): object => fakeTrack(tracks, kind, deviceId, size),
    stop() {
      track.readyState = 'ended';
    },
  });
  tracks.push(track);
  return track;
}

type FakeTrack = EventTarget &
  Pick<MediaStreamTrack, 'kind' | 'enabled' | 'stop'> & { readyState: string } & {
    getSettings(): Picture & { deviceId: string };
  };

const START_MS = 100;

interface Wanted extends Picture {
  deviceId?: { exact: string };
}

/** Replaces the browser's media devices with fake ones that can be plugged in and out, and made to fail. */
export function fakeCameras() {
  let cameras: readonly string[] = [];
  let microphones: readonly string[] = ['default'];
  const failures = new Map<string, string>();
  const tracks: FakeTrack[] = [];

  const list = (kind: MediaDeviceKind, deviceIds: readonly string[]) =>
    deviceIds.map((deviceId) => ({ kind, deviceId, label: `Device ${deviceId}` }));
  const live = () => tracks.filter(({ readyState }) => readyState === 'live');

  const mediaDevices = Object.assign(new EventTarget(), {
    enumerateDevices: async () => [...list('videoinput', cameras), ...list('audioinput', microphones)],

    async getUserMedia({ video, audio }: { video?: Wanted; audio?: Wanted }) {
      const plugged = () => (video ? cameras : microphones);
      const { deviceId: { exact: deviceId } = { exact: plugged()[0] ?? '' }, ...size } = video ?? audio ?? {};
      await new Promise((start) => setTimeout(start, START_MS));
      const failure = plugged().includes(deviceId) ? failures.get(deviceId) : 'NotFoundError';
      if (failure) throw new DOMException('The device does not start', failure);
      const inUse = live().find(
        (track) => track.kind === 'video' && track.getSettings().deviceId === deviceId,
      );
      // The first open track of a camera decides its resolution, as in Chromium.
      const { width, height } = inUse?.getSettings() ?? size;
      const track = fakeTrack(tracks, video ? 'video' : 'audio', deviceId, { width, height });
      return { getTracks: () => [track] };
    },
  });
  Object.defineProperty(navigator, 'mediaDevices', { value: mediaDevices, configurable: true });
  // Grants every lock at once, because there are no other windows.
  const locks = { request: async (_name: string, _options: object, run: () => unknown) => run() };
  Object.defineProperty(navigator, 'locks', { value: locks, configurable: true });

  function end(isGone: (deviceId: string) => boolean): void {
    const ending = live().filter((track) => isGone(track.getSettings().deviceId));
    for (const track of ending) track.stop();
    for (const track of ending) track.dispatchEvent(new Event('ended'));
  }
  function change(): void {
    end((deviceId) => !cameras.includes(deviceId) && !microphones.includes(deviceId));
    mediaDevices.dispatchEvent(new Event('devicechange'));
  }

  return {
    plug(...deviceIds: string[]) {
      cameras = deviceIds;
      change();
    },
    plugMicrophones(...deviceIds: string[]) {
      microphones = deviceIds;
      change();
    },

    /** Ends the device's tracks while it stays plugged in, as a crash of its driver does. */
    crash: (crashed: string) => end((deviceId) => deviceId === crashed),

    /** Makes a device fail to start with this error; without an error it starts again. */
    fail(deviceId: string, failure?: 'NotAllowedError' | 'NotReadableError') {
      if (failure) failures.set(deviceId, failure);
      else failures.delete(deviceId);
    },

    /** The ids of the devices that are in use. */
    on: () => [...new Set(live().map((track) => track.getSettings().deviceId))],
  };
}
