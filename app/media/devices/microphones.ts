import { type DeviceEvents, keepOpen } from './keep-open';

export function microphoneConstraints(deviceId: string): MediaTrackConstraints {
  return {
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: true,
    deviceId: { exact: deviceId },
  };
}

/** The one way to a microphone. Answers the function that closes it. */
export function openMicrophone(deviceId: string, events: DeviceEvents): () => void {
  const audio = microphoneConstraints(deviceId);
  const open = () => navigator.mediaDevices.getUserMedia({ audio });
  return keepOpen({ kind: 'microphone', deviceId }, open, events);
}
