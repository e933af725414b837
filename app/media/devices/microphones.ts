import { type DeviceEvents, keepOpen } from './keep-open';

/** `deviceId` "" means the system's default microphone. */
export function microphoneConstraints(deviceId: string): MediaTrackConstraints {
  return {
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: true,
    ...(deviceId && { deviceId: { exact: deviceId } }),
  };
}

/** Opens a microphone and keeps it open. Returns a function that closes it. */
export function openMicrophone(deviceId: string, events: DeviceEvents): () => void {
  const audio = microphoneConstraints(deviceId);
  const open = () => navigator.mediaDevices.getUserMedia({ audio });
  return keepOpen({ kind: 'microphone', deviceId }, open, events);
}
