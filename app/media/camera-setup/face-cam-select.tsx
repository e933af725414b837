import { useEffect, useState } from 'react';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { faceCamConstraints } from '../peer/face-camera';
import { startCapture } from '../start-capture';
import { StreamVideo } from '../stream-video';
import { deviceOptions } from './device-options';
import './face-cam-select.css';

export function FaceCamSelect({ selectClassName }: { selectClassName?: string }) {
  const cameras = useMonitoringStore((store) => store.availableCameras);
  const deviceId = useMonitoringStore((store) => store.getFaceCamDeviceId());
  const { setFaceCamDevice } = useMonitoringStore.getState();
  return (
    <>
      <select
        className={selectClassName}
        name="face-cam"
        aria-label="Face cam device"
        value={deviceId ?? ''}
        onChange={({ target }) => setFaceCamDevice(target.value || null)}
      >
        {deviceOptions('Off', cameras).map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </select>
      {deviceId && <FaceCamPreview deviceId={deviceId} />}
    </>
  );
}

export function FaceCamPreview({ deviceId }: { deviceId: string }) {
  const [stream, setStream] = useState<MediaStream | null>(null);
  useEffect(() => {
    const close = startCapture({
      constraints: { video: faceCamConstraints(deviceId), audio: false },
      onStart: setStream,
      onFailure: () => {},
    });
    return () => {
      close();
      setStream(null);
    };
  }, [deviceId]);
  return <StreamVideo className="qlmr-face-preview" stream={stream} />;
}
