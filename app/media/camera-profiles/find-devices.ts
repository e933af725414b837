import type { MonitoringState } from './monitoring-state';

type Devices = Pick<MonitoringState, 'availableCameras' | 'availableMicrophones' | 'availableAudioOutputs'>;

/** Lists the cameras, microphones and speakers. Kinds that could not be listed may be missing from the result. */
export async function findDevices(): Promise<Partial<Devices>> {
  if (!navigator.mediaDevices?.enumerateDevices) {
    console.error('[Camera] This system lists no media devices');
    return { availableCameras: [] };
  }
  try {
    const devices = await listDevices();
    const ofKind = (kind: MediaDeviceKind) => devices.filter((device) => device.kind === kind);
    const found = {
      availableCameras: ofKind('videoinput'),
      availableMicrophones: ofKind('audioinput'),
      availableAudioOutputs: ofKind('audiooutput'),
    };
    console.log(
      `[Camera] Found devices: ${found.availableCameras.length} cameras, ` +
        `${found.availableMicrophones.length} microphones, ${found.availableAudioOutputs.length} speakers`,
    );
    return found;
  } catch (error) {
    console.error('[Camera] The media devices could not be listed', error);
    return { availableCameras: [], availableMicrophones: [], availableAudioOutputs: [] };
  }
}

async function listDevices(): Promise<MediaDeviceInfo[]> {
  const devices = await navigator.mediaDevices.enumerateDevices();
  if (devices.some(({ label }) => label !== '')) return devices;
  await askForNames();
  return navigator.mediaDevices.enumerateDevices();
}

/** Browsers leave device labels empty until the page has been allowed to open a device, so this opens one briefly. */
async function askForNames(): Promise<void> {
  async function open(constraints: MediaStreamConstraints): Promise<void> {
    const stream = await navigator.mediaDevices.getUserMedia(constraints);
    for (const track of stream.getTracks()) track.stop();
  }
  try {
    await open({ video: true, audio: true }).catch(() => open({ video: true }));
  } catch (error) {
    console.warn('[Camera] No camera could be opened to learn the names of the devices', error);
  }
}
