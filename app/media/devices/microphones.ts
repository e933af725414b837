import { type DeviceEvents, keepOpen } from './keep-open';

/** Of a microphone, or of the system's default one for "". */
export function microphoneConstraints(deviceId: string): MediaTrackConstraints {
  return {
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: true,
    ...(deviceId && { deviceId: { exact: deviceId } }),
  };
}

/** The one way to a microphone. Answers the function that closes it. */
export function openMicrophone(deviceId: string, events: DeviceEvents): () => void {
  const audio = microphoneConstraints(deviceId);
  const open = () => navigator.mediaDevices.getUserMedia({ audio });
  return keepOpen({ kind: 'microphone', deviceId }, open, events);
}
