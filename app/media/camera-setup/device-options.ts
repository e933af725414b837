const NAMES: Readonly<Record<MediaDeviceKind, string>> = {
  videoinput: 'Camera',
  audioinput: 'Microphone',
  audiooutput: 'Speaker',
};

/** What a select offers: nothing chosen, then the devices. */
export function deviceOptions(none: string, devices: readonly MediaDeviceInfo[]) {
  return [{ value: '', label: none }, ...devices.filter(isUsable).map(deviceOption)];
}

/** Devices that the page may not use are listed without an id. */
export function isUsable({ deviceId }: MediaDeviceInfo): boolean {
  return deviceId !== '';
}

function deviceOption({ deviceId, kind, label }: MediaDeviceInfo) {
  return { value: deviceId, label: label || `${NAMES[kind]} ${deviceId.slice(0, 8)}` };
}
