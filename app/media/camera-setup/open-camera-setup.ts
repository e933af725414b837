import { followDevices } from '../camera-profiles/follow-devices';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';

/**
 * Finds the devices, and again whenever some are plugged in or out, until the answered function is called. `onFound`
 * is called each time.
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
