/*
 * Shows the form for the board camera, the face cam, the picture quality and the image controls.
 * The camera is stored in the slot being edited, whereas resolution, frame rate, brightness and
 * contrast are read from `cameraQuality`, which belongs to the whole profile. Brightness and
 * contrast are changed through `controls`, because the camera decides which ranges it offers and
 * may refuse a value.
 */
import type { CameraSlot } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTION_KEYS, CAMERA_RESOLUTIONS } from '#shared/camera/camera-resolutions';
import { SelectField } from '../../core/kit/fields/select-field';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { deviceOptions } from './device-options';
import { FaceCamSelect } from './face-cam-select';
import { ImageControlSlider } from './image-control-slider';
import type { useImageControls } from './use-image-controls';

const RESOLUTIONS = CAMERA_RESOLUTION_KEYS.map((value) => ({
  value,
  label: CAMERA_RESOLUTIONS[value].label,
}));
/**
 * The select field works with strings, so the rate is converted with `String` for display and back
 * with `Number` before it is stored.
 */
const FRAME_RATES = ['15', '24', '30'].map((value) => ({ value, label: `${value} fps` }));

interface CameraSettingsProps {
  /** The board camera that is being edited; null if the profile has none. */
  slot: CameraSlot | null;
  /**
   * Taken from the hook's return type, so the props follow when the hook changes.
   */
  controls: ReturnType<typeof useImageControls>;
}

export function CameraSettings({ slot, controls }: CameraSettingsProps) {
  const cameras = useMonitoringStore((store) => store.availableCameras);
  // Actions that edit other parts of the profile keep this object's reference, because they copy
  // the profile shallowly. This selector therefore causes no render for them.
  const { resolution, frameRate, brightness, contrast } = useMonitoringStore(
    (store) => store.profile.cameraQuality,
  );
  // Actions are read without subscribing, since they stay the same for the life of the store.
  const { addCameraSlot, setCameraSlotDevice, refreshCameras } = useMonitoringStore.getState();
  const { setCameraResolution, setCameraFrameRate } = useMonitoringStore.getState();
  /** A new profile may have no camera slot yet. */
  const choose = (deviceId: string) =>
    slot ? setCameraSlotDevice(slot.id, deviceId) : addCameraSlot('board', deviceId);
  const { ranges, isRefused, change, reset } = controls;
  // A range is null if the camera doesn't offer that control. One available control is enough to
  // show the reset button and hide the hint.
  const hasControls = ranges.brightness !== null || ranges.contrast !== null;
  return (
    <>
      <SelectField
        label="Camera Device"
        name="camera"
        note={
          <button type="button" className="qlmr-camera-page__link" onClick={refreshCameras}>
            Refresh devices
          </button>
        }
        options={deviceOptions('Select camera…', cameras, slot?.deviceId ?? '')}
        value={slot?.deviceId ?? ''}
        onChange={choose}
      />
      <div className="qlmr-field">
        <span className="qlmr-field__label">Face cam (shown to opponents instead of your avatar)</span>
        <FaceCamSelect />
      </div>
      <SelectField
        label="Resolution"
        options={RESOLUTIONS}
        value={resolution}
        onChange={setCameraResolution}
      />
      <SelectField
        label="Frame Rate"
        options={FRAME_RATES}
        value={String(frameRate)}
        onChange={(rate) => setCameraFrameRate(Number(rate))}
      />
      <ImageControlSlider
        label="Brightness"
        range={ranges.brightness}
        value={brightness}
        onChange={(value) => change('brightness', value)}
      />
      <ImageControlSlider
        label="Contrast"
        range={ranges.contrast}
        value={contrast}
        onChange={(value) => change('contrast', value)}
      />
      {!hasControls && (
        <p className="qlmr-field__hint">
          {slot?.deviceId
            ? 'This camera does not expose brightness or contrast controls. Use its own driver utility, or adjust the lighting in the room.'
            : 'Pick a camera to see which image controls it offers.'}
        </p>
      )}
      {isRefused && (
        <p className="qlmr-field__error" role="alert">
          The camera refused that value and kept its previous setting.
        </p>
      )}
      {hasControls && (
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={reset}>
          Reset to camera default
        </button>
      )}
    </>
  );
}
