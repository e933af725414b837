import { type RefObject, useState } from 'react';
import { isFaceCamSlot } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTION_KEYS, type CameraResolution } from '#shared/camera/camera-resolutions';
import { boardCameraDevice, useBoardCameraSlot } from '../../media/board-camera';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { sentCameraId, switchBoardCamera, switchMicrophone } from '../../media/peer/peer-session';
import { toggleElementFullscreen } from '../../media/view/fullscreen';
import { FullscreenIcon } from '../../media/view/view-icons';
import { CameraIcon, DevicesIcon, FaceIcon, MicrophoneIcon, MutedIcon } from './device-icons';
import { ViewButton } from './view-button';
import './view-controls.css';

const resolutionLabel = (resolution: CameraResolution) => (resolution === 'native' ? 'Max' : resolution);

const report = (error: unknown) => console.warn('[WebRTC] Failed to switch the device:', error);

interface LocalCameraMenuProps {
  panel: RefObject<HTMLElement | null>;
  isMuted: boolean;
  onToggleMute: () => void;
}

/** The player's own devices, while a match runs. */
export function LocalCameraMenu({ panel, isMuted, onToggleMute }: LocalCameraMenuProps) {
  const [open, setOpen] = useState<'camera' | 'mic' | null>(null);

  async function toggle(menu: 'camera' | 'mic'): Promise<void> {
    await useMonitoringStore.getState().refreshCameras();
    setOpen((now) => (now === menu ? null : menu));
  }

  return (
    <div className="qlmr-view-controls">
      {open === 'camera' && <CameraChoice onDone={() => setOpen(null)} />}
      {open === 'mic' && <MicrophoneChoice onDone={() => setOpen(null)} />}
      <ViewButton
        icon={isMuted ? <MutedIcon /> : <MicrophoneIcon />}
        label={isMuted ? 'Unmute' : 'Mute'}
        tone={isMuted ? 'danger' : undefined}
        onClick={onToggleMute}
      />
      <ViewButton icon={<CameraIcon />} label="Camera" onClick={() => void toggle('camera')} />
      <FaceCamToggle />
      <ViewButton icon={<DevicesIcon />} label="Mic" onClick={() => void toggle('mic')} />
      <ViewButton
        icon={<FullscreenIcon />}
        label="Fullscreen"
        onClick={() => toggleElementFullscreen(panel)}
      />
    </div>
  );
}

function CameraChoice({ onDone }: { onDone: () => void }) {
  const availableCameras = useMonitoringStore((store) => store.availableCameras);
  const profile = useMonitoringStore((store) => store.profile);
  const { setCamera, setCameraSlotMirrored, setCameraSlotFlippedVertical, setCameraResolution } =
    useMonitoringStore.getState();
  const slot = useBoardCameraSlot();
  return (
    <fieldset className="qlmr-view-menu" aria-label="Camera">
      <DeviceList
        kind="Camera"
        devices={availableCameras.filter(({ kind }) => kind === 'videoinput')}
        activeId={profile.cameraDeviceId || sentCameraId()}
        onSelect={(id) => {
          setCamera(id);
          switchBoardCamera(id).catch(report);
          onDone();
        }}
      />
      {slot && (
        <div className="qlmr-view-menu__row">
          <label>
            <input
              type="checkbox"
              checked={slot.mirrored}
              onChange={() => setCameraSlotMirrored(slot.id, !slot.mirrored)}
            />
            Mirror
          </label>
          <label>
            <input
              type="checkbox"
              checked={slot.flippedVertical}
              onChange={() => setCameraSlotFlippedVertical(slot.id, !slot.flippedVertical)}
            />
            Flip
          </label>
        </div>
      )}
      <p>Resolution</p>
      <div className="qlmr-view-menu__row">
        {CAMERA_RESOLUTION_KEYS.map((resolution) => (
          <button
            key={resolution}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={resolution === profile.cameraQuality.resolution}
            onClick={() => {
              setCameraResolution(resolution);
              const deviceId = sentCameraId() || boardCameraDevice(profile);
              if (deviceId) switchBoardCamera(deviceId).catch(report);
            }}
          >
            {resolutionLabel(resolution)}
          </button>
        ))}
      </div>
    </fieldset>
  );
}

function MicrophoneChoice({ onDone }: { onDone: () => void }) {
  const availableMicrophones = useMonitoringStore((store) => store.availableMicrophones);
  const profile = useMonitoringStore((store) => store.profile);
  return (
    <fieldset className="qlmr-view-menu" aria-label="Mic">
      <DeviceList
        kind="Mic"
        devices={availableMicrophones}
        activeId={profile.microphoneDeviceId}
        onSelect={(id) => {
          useMonitoringStore.getState().setMicrophone(id);
          switchMicrophone(id).catch(report);
          onDone();
        }}
      />
    </fieldset>
  );
}

interface DeviceListProps {
  kind: 'Camera' | 'Mic';
  devices: readonly MediaDeviceInfo[];
  activeId: string;
  onSelect: (deviceId: string) => void;
}

function DeviceList({ kind, devices, activeId, onSelect }: DeviceListProps) {
  return devices.map(({ deviceId, label }) => (
    <button
      key={deviceId}
      type="button"
      className="qlmr-btn qlmr-btn--sm"
      aria-pressed={deviceId === activeId}
      onClick={() => onSelect(deviceId)}
    >
      {label || `${kind} ${deviceId.slice(0, 8)}`}
    </button>
  ));
}

function FaceCamToggle() {
  const isAvailable = useMonitoringStore(({ profile }) =>
    profile.cameras.some((slot) => isFaceCamSlot(slot) && slot.deviceId !== ''),
  );
  const isEnabled = useMonitoringStore((store) => store.faceCamEnabled);
  const label = isEnabled
    ? 'Face cam on: opponents see it instead of your avatar'
    : 'Face cam off: opponents see your avatar';
  return (
    <ViewButton
      icon={<FaceIcon />}
      name="Face cam"
      label={isAvailable ? label : 'Choose a face cam in Camera Setup'}
      isOn={isAvailable && isEnabled}
      disabled={!isAvailable}
      onClick={() => useMonitoringStore.getState().setFaceCamEnabled(!isEnabled)}
    />
  );
}
