/*
 * Lets players adjust their own camera and microphone without leaving the match. `LocalCameraMenu`
 * holds which of two menus is open, at most one at a time, and the menus read devices and settings
 * from the monitoring store and write changes back to it. Choosing a device also closes the menu
 * through `onDone`. Muting is different: its state and its handler come from the parent.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { isFaceCamSlot } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTION_KEYS } from '#shared/camera/camera-resolutions';
import { useEscape } from '../../core/dom/use-escape';
import { useOutside } from '../../core/dom/use-outside';
import { ChoiceChips } from '../../core/kit/choices/choice-chips';
import { useBoardCameraSlot } from '../../media/camera-profiles/board-camera';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { switchBoardCamera } from '../../media/peer/local-media';
import { toggleElementFullscreen } from '../../media/view/fullscreen';
import { FullscreenIcon } from '../../media/view/view-icons';
import { useAttack } from '../room/use-questions-in-sight';
import { CameraIcon, DevicesIcon, FaceIcon, MicrophoneIcon, MutedIcon } from './device-icons';
import { ViewButton } from './view-button';
import './view-controls.css';

/**
 * Only the caption of `native` differs; the value that is stored stays `native`.
 */
const RESOLUTIONS = CAMERA_RESOLUTION_KEYS.map((value) => ({
  value,
  label: value === 'native' ? 'Max' : value,
}));

interface LocalCameraMenuProps {
  panel: RefObject<HTMLElement | null>;
  isMuted: boolean;
  onToggleMute: () => void;
}

/** Controls for the player's own camera and microphone during a match. Changes take effect at once. */
export function LocalCameraMenu({ panel, isMuted, onToggleMute }: LocalCameraMenuProps) {
  // One value for both menus, so opening one replaces the other.
  const [open, setOpen] = useState<'camera' | 'mic' | null>(null);

  // Must enclose the buttons as well as the menus. If a button lay outside, pressing the mouse on
  // it would close the menu and the click that follows would open it again.
  const controls = useRef<HTMLDivElement>(null);
  const close = () => setOpen(null);
  useEscape(open !== null, close);
  useOutside('mousedown', [controls], close);
  // Close the menu when damage is proposed to the player: it would cover the proposal.
  const attack = useAttack();
  // Runs only when `attack` changes, so the player can open a menu again while the same proposal
  // is pending.
  useEffect(() => {
    if (attack) setOpen(null);
  }, [attack]);

  async function toggle(menu: 'camera' | 'mic'): Promise<void> {
    // Devices may have been plugged in or removed since the last look, so the menu changes only
    // after the refresh is done.
    await useMonitoringStore.getState().refreshCameras();
    // Compares with the state after the wait, not with the one at the time of the click. With
    // `camera` open, Mic gives `mic`, and a second click on Mic gives null.
    setOpen((now) => (now === menu ? null : menu));
  }

  return (
    <div ref={controls} className="qlmr-view-controls">
      {open === 'camera' && <CameraChoice onDone={close} />}
      {open === 'mic' && <MicrophoneChoice onDone={close} />}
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

/**
 * Selecting a camera closes the menu, while mirroring, flipping and the resolution leave it open,
 * so that several can be tried in a row.
 */
function CameraChoice({ onDone }: { onDone: () => void }) {
  const availableCameras = useMonitoringStore((store) => store.availableCameras);
  const { cameraDeviceId, cameraQuality } = useMonitoringStore((store) => store.profile);
  const { setCamera, setCameraSlotMirrored, setCameraSlotFlippedVertical, setCameraResolution } =
    useMonitoringStore.getState();
  // Without a slot there is nothing to store the orientation in, so the checkboxes are left out. A
  // flag that was never set counts as off, and its first toggle sends true.
  const slot = useBoardCameraSlot();
  return (
    <fieldset className="qlmr-view-menu" aria-label="Camera">
      <DeviceList
        kind="Camera"
        devices={availableCameras}
        activeId={cameraDeviceId}
        onSelect={(id) => {
          // The choice goes to the store, whose profile marks the active button, and then to the
          // local media, which handles the board's stream.
          setCamera(id);
          switchBoardCamera(id);
          onDone();
        }}
      />
      {slot && (
        <div className="qlmr-view-menu__row">
          <label>
            <input
              type="checkbox"
              checked={slot.mirrored ?? false}
              onChange={() => setCameraSlotMirrored(slot.id, !slot.mirrored)}
            />
            Mirror
          </label>
          <label>
            <input
              type="checkbox"
              checked={slot.flippedVertical ?? false}
              onChange={() => setCameraSlotFlippedVertical(slot.id, !slot.flippedVertical)}
            />
            Flip
          </label>
        </div>
      )}
      <p>Resolution</p>
      <ChoiceChips options={RESOLUTIONS} value={cameraQuality.resolution} onChange={setCameraResolution} />
    </fieldset>
  );
}

/**
 * Only stores the id: unlike the camera menu, it makes no call to the local media itself.
 */
function MicrophoneChoice({ onDone }: { onDone: () => void }) {
  const availableMicrophones = useMonitoringStore((store) => store.availableMicrophones);
  const microphoneId = useMonitoringStore(({ profile }) => profile.microphoneDeviceId);
  return (
    <fieldset className="qlmr-view-menu" aria-label="Mic">
      <DeviceList
        kind="Mic"
        devices={availableMicrophones}
        activeId={microphoneId}
        onSelect={(id) => {
          useMonitoringStore.getState().setMicrophone(id);
          onDone();
        }}
      />
    </fieldset>
  );
}

interface DeviceListProps {
  kind: 'Camera' | 'Mic';
  devices: readonly Pick<MediaDeviceInfo, 'deviceId' | 'label'>[];
  /**
   * While this is undefined, no button is shown as pressed.
   */
  activeId: string | undefined;
  onSelect: (deviceId: string) => void;
}

/**
 * Browsers leave `label` empty until the user has granted access to the devices. The button then
 * shows the kind and the start of the id: `a1b2c3d4e5f6` becomes "Camera a1b2c3d4".
 */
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
  // A face cam slot alone isn't enough: it must also have a device assigned.
  const isAvailable = useMonitoringStore(({ profile }) =>
    profile.cameras.some((slot) => isFaceCamSlot(slot) && slot.deviceId !== ''),
  );
  // The stored wish, kept apart from availability. If it is on but no device is assigned, the
  // button is disabled, shows as off and points to Camera Setup, and the setting itself stays
  // unchanged.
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
