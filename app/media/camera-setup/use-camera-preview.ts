import { useEffect, useState } from 'react';
import { CAMERA_RESOLUTIONS } from '#shared/camera/camera-resolutions';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { openInTurn } from '../camera-turns';
import { startCapture } from '../start-capture';
import { type CameraProblem, cameraProblem } from './camera-problems';

export interface CameraPreview {
  stream: MediaStream | null;
  problem: CameraProblem | null;
}

const NOTHING: CameraPreview = { stream: null, problem: null };

/** The picture of a camera while the page is open. */
export function useCameraPreview(deviceId: string): CameraPreview {
  const [preview, setPreview] = useState(NOTHING);
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt opens the same camera again.
  useEffect(() => {
    if (!deviceId) return;
    const close = openInTurn(() => openPreview(deviceId, setPreview));
    return () => {
      close();
      setPreview(NOTHING);
    };
  }, [deviceId, attempt]);

  const hasFailed = preview.problem !== null;
  useEffect(() => {
    if (!hasFailed) return;
    // Whoever looks for the devices again has plugged it in, or made it free.
    return useMonitoringStore.subscribe((now, before) => {
      if (now.availableCameras !== before.availableCameras) setAttempt((count) => count + 1);
    });
  }, [hasFailed]);

  return preview;
}

function openPreview(deviceId: string, report: (preview: CameraPreview) => void): () => void {
  const { resolution } = useMonitoringStore.getState().profile.cameraQuality;
  const { width, height } = CAMERA_RESOLUTIONS[resolution];
  return startCapture({
    access: 'camera',
    constraints: {
      video: { deviceId: { exact: deviceId }, width: { ideal: width }, height: { ideal: height } },
      audio: false,
    },
    onStart(stream) {
      // Only a camera that went away ends by itself.
      stream
        .getVideoTracks()[0]
        ?.addEventListener('ended', () => report({ stream: null, problem: 'missing' }));
      report({ stream, problem: null });
    },
    onFailure(error) {
      console.error('[Camera] Stream failed for device', deviceId, error);
      report({ stream: null, problem: cameraProblem(error) });
    },
  });
}
