/** Small, so that it leaves the line to the board camera. */
export function faceCamConstraints(deviceId: string): MediaTrackConstraints {
  return { deviceId: { exact: deviceId }, width: 320, height: 240, frameRate: 15 };
}
