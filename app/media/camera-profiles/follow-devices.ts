import { useMonitoringStore } from './monitoring-store';

/** A camera that is plugged in comes in parts, its microphone apart from its picture. */
const SETTLING_MS = 500;

/** Finds the devices again whenever some are plugged in or out, until the answered function is called. */
export function followDevices(): () => void {
  const { mediaDevices } = navigator;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function findSoon(): void {
    clearTimeout(timer);
    timer = setTimeout(useMonitoringStore.getState().refreshCameras, SETTLING_MS);
  }

  mediaDevices?.addEventListener('devicechange', findSoon);
  return () => {
    clearTimeout(timer);
    mediaDevices?.removeEventListener('devicechange', findSoon);
  };
}
