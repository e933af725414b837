/*
 * Offers the stream quality of the table camera, the face cam choice and a way to the camera setup
 * page. Resolution and frame rate are read from the camera quality in the monitoring store's
 * profile and written back on each change. The image controls are not here; their row only leads
 * to the page with the preview.
 */
import { useEffect } from 'react';
import {
  CAMERA_RESOLUTION_KEYS,
  CAMERA_RESOLUTIONS,
  type CameraResolution,
} from '#shared/camera/camera-resolutions';
import { GoButton } from '../../core/kit/buttons/go-button';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { FaceCamSelect } from '../../media/camera-setup/face-cam-select';
import { SettingsRow, SettingsSection } from './settings-frame';

/**
 * The frame rates offered, in frames per second. A stored rate that is not in this list has no
 * option of its own to be shown by.
 */
const FRAME_RATES = [15, 24, 30];

/**
 * The DOM hands over option values as strings. The resolution can be cast, as its options are
 * built from the known keys, while the frame rate is converted, so choosing 24 passes the number
 * 24 and not "24".
 */
export function CameraVideoSettings() {
  const { resolution, frameRate } = useMonitoringStore((store) => store.profile.cameraQuality);
  const { refreshCameras, setCameraResolution, setCameraFrameRate } = useMonitoringStore.getState();
  useEffect(() => void refreshCameras(), [refreshCameras]);

  return (
    <SettingsSection
      id="camera"
      title="Camera & Video"
      desc="Stream quality for your table camera."
      icon="videoCamera"
    >
      <SettingsRow icon="videoCamera" label="Resolution" desc="Higher costs more upload bandwidth.">
        <select
          aria-label="Camera resolution"
          value={resolution}
          onChange={({ target }) => setCameraResolution(target.value as CameraResolution)}
        >
          {CAMERA_RESOLUTION_KEYS.map((key) => (
            <option key={key} value={key}>
              {CAMERA_RESOLUTIONS[key].label}
            </option>
          ))}
        </select>
      </SettingsRow>
      <SettingsRow icon="film" label="Frame Rate" desc="Lower is steadier on a weak connection.">
        <select
          aria-label="Camera frame rate"
          value={frameRate}
          onChange={({ target }) => setCameraFrameRate(Number(target.value))}
        >
          {FRAME_RATES.map((rate) => (
            <option key={rate} value={rate}>
              {rate} fps
            </option>
          ))}
        </select>
      </SettingsRow>
      <SettingsRow
        icon="videoCamera"
        label="Face cam"
        desc="Shown to opponents instead of your avatar. Off by default."
      >
        <FaceCamSelect />
      </SettingsRow>
      <SettingsRow
        icon="sliders"
        label="Brightness & Contrast"
        desc="Image controls are applied to the live camera, next to the preview."
      >
        <GoButton className="qlmr-btn" to="/settings/camera">
          Open Camera Setup
        </GoButton>
      </SettingsRow>
    </SettingsSection>
  );
}
