/*
 * Lets the player pick the face cam and shows its live picture below the select. The store holds
 * the choice: "Off" is an empty string in the select and null in the store, so the value is
 * converted in both directions.
 */
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { facePicture } from '../camera-profiles/pictures';
import { useCamera } from '../devices/use-camera';
import { StreamVideo } from '../stream-video';
import { deviceOptions } from './device-options';
import './face-cam-select.css';

export function FaceCamSelect({ selectClassName }: { selectClassName?: string }) {
  const cameras = useMonitoringStore((store) => store.availableCameras);
  const deviceId = useMonitoringStore((store) => store.getFaceCamDeviceId()) ?? '';
  const { setFaceCamDevice } = useMonitoringStore.getState();
  return (
    <>
      <select
        className={selectClassName}
        name="face-cam"
        aria-label="Face cam device"
        value={deviceId}
        onChange={({ target }) => setFaceCamDevice(target.value || null)}
      >
        {deviceOptions('Off', cameras, deviceId).map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </select>
      {deviceId && <FaceCamPreview deviceId={deviceId} />}
    </>
  );
}

/**
 * A component of its own, because hooks can't be called conditionally: it is mounted only while a
 * device is chosen, so "Off" requests no stream.
 */
function FaceCamPreview({ deviceId }: { deviceId: string }) {
  return <StreamVideo className="qlmr-face-preview" stream={useCamera(deviceId, facePicture).stream} />;
}
