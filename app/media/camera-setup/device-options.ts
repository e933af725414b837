import { NO_MICROPHONE } from '#shared/camera/camera-profile';

const NAMES: Readonly<Record<MediaDeviceKind, string>> = {
  videoinput: 'Camera',
  audioinput: 'Microphone',
  audiooutput: 'Speaker',
};

/** Returns a name for a device without a label. */
type Naming = (device: MediaDeviceInfo, index: number) => string;

const byId: Naming = ({ kind, deviceId }) => `${NAMES[kind]} ${deviceId.slice(0, 8)}`;
export const byPlace: Naming = ({ kind }, index) => `${NAMES[kind]} ${index + 1}`;

/** The options of a device select: `none`, the devices, and the chosen device if it isn't connected. */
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
 * Keeps the chosen device in the list while it is unplugged. Otherwise the select would show `none`, and choosing
 * `none` would not fire a change event.
 */
function missingOption(devices: readonly MediaDeviceInfo[], chosen: string) {
  if (!chosen || devices.some(({ deviceId }) => deviceId === chosen)) return [];
  if (chosen === NO_MICROPHONE) return [{ value: chosen, label: 'No microphone' }];
  // An empty list may only mean that the devices have not been loaded yet.
  return devices.some(isUsable) ? [{ value: chosen, label: 'Not connected' }] : [];
}

/** Browsers list devices with an empty id until the page has permission to use them. */
export function isUsable({ deviceId }: MediaDeviceInfo): boolean {
  return deviceId !== '';
}
