/*
 * Counts the cameras and microphones in the monitoring store and turns a count of zero into a
 * message. The list stays empty until a refresh has finished, so that devices not yet looked up
 * aren't reported as missing.
 */
import { useEffect, useRef, useState } from 'react';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';

/** Which of camera and microphone are missing. Unknown until they were checked. */
export function useMissingDevices() {
  const cameras = useMonitoringStore((store) => store.availableCameras.length);
  const microphones = useMonitoringStore((store) => store.availableMicrophones.length);
  const [isChecked, setChecked] = useState(false);
  async function check(): Promise<void> {
    await useMonitoringStore.getState().refreshCameras();
    setChecked(true);
  }
  // The ref holds the check of the first render, so the effect can run once on mount without
  // depending on a function that is new in each render.
  const first = useRef(check);
  useEffect(() => void first.current(), []);
  const issues = [cameras === 0 && 'No webcam detected', microphones === 0 && 'No microphone detected'];
  return { issues: isChecked ? issues.filter((issue) => issue !== false) : [], check };
}
