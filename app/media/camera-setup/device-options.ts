import { NO_MICROPHONE } from '#shared/camera/camera-profile';

const NAMES: Readonly<Record<MediaDeviceKind, string>> = {
  videoinput: 'Camera',
  audioinput: 'Microphone',
  audiooutput: 'Speaker',
};

/** What a device is called that doesn't say its name. */
type Naming = (device: MediaDeviceInfo, index: number) => string;

const byId: Naming = ({ kind, deviceId }) => `${NAMES[kind]} ${deviceId.slice(0, 8)}`;
export const byPlace: Naming = ({ kind }, index) => `${NAMES[kind]} ${index + 1}`;

/** What a select offers: nothing chosen, then the devices. */
export function deviceOptions(
  none: string,
  devices: readonly MediaDeviceInfo[],
  chosen: string,
  nameOf: Naming = byId,
) {
  return [
    { value: '', label: none },
    ...devices
      .filter(isUsable)
      .map((device, index) => ({ value: device.deviceId, label: device.label || nameOf(device, index) })),
    ...missingOption(devices, chosen),
  ];
}

/**
 * The chosen device while it isn't plugged in. Without it the select would show that none is chosen, and couldn't be
 * set to that.
 */
function missingOption(devices: readonly MediaDeviceInfo[], chosen: string) {
  if (!chosen || devices.some(({ deviceId }) => deviceId === chosen)) return [];
  if (chosen === NO_MICROPHONE) return [{ value: chosen, label: 'No microphone' }];
  // Until they have been listed, nobody knows.
  return devices.some(isUsable) ? [{ value: chosen, label: 'Not connected' }] : [];
}

/** Devices that the page may not use are listed without an id. */
export function isUsable({ deviceId }: MediaDeviceInfo): boolean {
  return deviceId !== '';
}
