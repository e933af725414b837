import { followDevices } from '../camera-profiles/follow-devices';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';

/**
 * Loads the device lists, and again whenever a device is plugged in or out. Calls `onFound` each time, and returns a
 * function that stops this.
 */
export function openCameraSetup(onFound: () => void): () => void {
  const { setCalibrating, refreshCameras } = useMonitoringStore.getState();
  const unsubscribe = useMonitoringStore.subscribe((now, before) => {
    if (now.availableCameras !== before.availableCameras) onFound();
  });
  setCalibrating(true);
  void refreshCameras();
  const stopFollowing = followDevices();
  return () => {
    unsubscribe();
    stopFollowing();
  };
}
