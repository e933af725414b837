/*
 * Applies the profile's stored camera quality to each new track and lets the caller change one
 * control at a time. Both ways end in `isRefused`, which tells whether the camera did not take the
 * values. A change goes to the store first and then to the track, so the next track starts with
 * it.
 */
import { useEffect, useMemo, useState } from 'react';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { applyCameraImageControls, type ImageControl, readImageControls } from './image-controls';

/** Reads and changes brightness and contrast of the camera behind `track`. */
export function useImageControls(track: MediaStreamTrack | undefined) {
  const ranges = useMemo(() => readImageControls(track), [track]);
  const [isRefused, setRefused] = useState(false);

  useEffect(() => {
    if (!track) return;
    let isOpen = true;
    // Read once without subscribing, so a later change to the profile does not apply everything
    // again.
    const { cameraQuality } = useMonitoringStore.getState().profile;
    void applyCameraImageControls(track, cameraQuality).then((isApplied) => {
      if (isOpen) setRefused(!isApplied);
    });
    return () => {
      // An answer that arrives after the track was replaced must not mark the new one as refused.
      isOpen = false;
      setRefused(false);
    };
  }, [track]);

  return {
    ranges,
    isRefused,

    async change(control: ImageControl, value: number): Promise<void> {
      const { setCameraBrightness, setCameraContrast } = useMonitoringStore.getState();
      if (control === 'brightness') setCameraBrightness(value);
      else setCameraContrast(value);
      setRefused(!(await applyCameraImageControls(track, { [control]: value })));
    },

    /** Clears the stored values. The camera keeps its current ones until it is opened again. */
    reset(): void {
      const { setCameraBrightness, setCameraContrast } = useMonitoringStore.getState();
      setCameraBrightness(null);
      setCameraContrast(null);
      setRefused(false);
    },
  };
}
