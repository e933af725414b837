import { useMonitoringStore } from './monitoring-store';

/** Plugging in one webcam fires several `devicechange` events, one each for its camera and its microphone. */
const SETTLING_MS = 500;

/** Refreshes the device lists whenever a device is plugged in or out. Returns a function that stops this. */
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
