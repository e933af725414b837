/*
 * Ties one use of a camera to a component's lifetime and turns its track and problem events into
 * state to render.
 */
import { useEffect, useState } from 'react';
import { type CameraPicture, openCamera } from './cameras';
import type { DeviceProblem } from './device-problems';

export interface CameraView {
  /** Null while the camera delivers no picture. */
  stream: MediaStream | null;
  problem: DeviceProblem | null;
}

const NOTHING: CameraView = { stream: null, problem: null };

/** Keeps a camera open while the component is mounted. */
export function useCamera(deviceId: string, picture: () => CameraPicture): CameraView {
  const [view, setView] = useState(NOTHING);
  // A new `picture` function closes and reopens the camera, so callers have to pass the same one
  // on every render.
  useEffect(() => {
    // `openCamera` would take "" for the default camera; here it means none.
    if (!deviceId) return;
    const close = openCamera({
      deviceId,
      picture,
      onTrack: (track) => setView({ stream: new MediaStream([track]), problem: null }),
      onProblem: (problem) => setView({ stream: null, problem }),
    });
    return () => {
      close();
      setView(NOTHING);
    };
  }, [deviceId, picture]);
  return view;
}
