import { chooseFirstCamera } from '../camera-profiles/first-camera';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';

/** A camera that is plugged in comes in parts, its microphone apart from its picture. */
const SETTLING_MS = 500;

/**
 * Finds the devices, and again whenever some are plugged in or out, until the answered function is called. `onFound`
 * is called each time.
 */
export function openCameraSetup(onFound: () => void): () => void {
  const { setCalibrating, refreshCameras } = useMonitoringStore.getState();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function findSoon(): void {
    clearTimeout(timer);
    timer = setTimeout(refreshCameras, SETTLING_MS);
  }

  const unsubscribe = useMonitoringStore.subscribe((now, before) => {
    if (now.availableCameras === before.availableCameras) return;
    chooseFirstCamera();
    onFound();
  });
  setCalibrating(true);
  void refreshCameras();
  navigator.mediaDevices?.addEventListener('devicechange', findSoon);
  return () => {
    unsubscribe();
    clearTimeout(timer);
    navigator.mediaDevices?.removeEventListener('devicechange', findSoon);
  };
}
