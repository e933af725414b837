import { NO_MICROPHONE } from '#shared/camera/camera-profile';
import { createDeviceStore } from '../../core/device/device-store';
import { boardDeviceId } from '../camera-profiles/board-camera';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { facePicture, pictureOf } from '../camera-profiles/pictures';
import { type CameraPicture, openCamera } from '../devices/cameras';
import type { DeviceEvents } from '../devices/keep-open';
import { openMicrophone } from '../devices/microphones';
import { blackPicture } from './black-picture';
import { DEVICE_OFF, type DeviceState, deviceSwitch } from './device-switch';
import { MEDIA_ROLES, type MediaRole, type RoleTracks } from './transceivers';

type LocalDevices = Readonly<Record<MediaRole, DeviceState>>;

interface LocalMedia extends LocalDevices {
  isMuted: boolean;
  /**
   * The board camera that was chosen during the match. It is dropped when the match ends or the setup's board camera
   * changes.
   */
  chosenBoard: string | null;
  /** Whether a tournament host has hidden the player's cameras from everyone else. The player still sees them. */
  isFeedCut: boolean;
}

const ALL_OFF: LocalDevices = { audio: DEVICE_OFF, board: DEVICE_OFF, face: DEVICE_OFF };

/** The player's own camera and microphone tracks during a match. */
export const useLocalMedia = createDeviceStore<LocalMedia>()(() => ({
  ...ALL_OFF,
  isMuted: false,
  chosenBoard: null,
  isFeedCut: false,
}));

export function setMicMuted(isMuted: boolean): void {
  useLocalMedia.setState({ isMuted });
  const { track } = useLocalMedia.getState().audio;
  if (track) track.enabled = !isMuted;
}

/** Uses another board camera for the rest of the match, without changing the setup profile. */
export function switchBoardCamera(chosenBoard: string): void {
  useLocalMedia.setState({ chosenBoard });
}

export function setFeedCut(isFeedCut: boolean): void {
  useLocalMedia.setState({ isFeedCut });
}

const blackened = { board: blackPicture(), face: blackPicture() };

/** The track that is sent for a role: a black one for cameras while the feed is cut. */
function outgoing(role: MediaRole): MediaStreamTrack | null {
  const { isFeedCut, [role]: device } = useLocalMedia.getState();
  if (role === 'audio') return device.track;
  return blackened[role](isFeedCut ? device.track : null) ?? device.track;
}

interface Wish {
  /** "" for the system's default. */
  deviceId: string;
  /** Set for cameras only. */
  picture?: CameraPicture;
}

function open(role: MediaRole, { deviceId, picture }: Wish, events: DeviceEvents): () => void {
  if (!picture) return openMicrophone(deviceId, events);
  return openCamera({ deviceId, picture: () => picture, isForMatch: role === 'board', ...events });
}

/** The device that the settings demand for each role; null if none. */
function wishes(): Record<MediaRole, Wish | null> {
  const { profile, faceCamEnabled, getFaceCamDeviceId } = useMonitoringStore.getState();
  const { microphoneDeviceId, cameraQuality } = profile;
  const face = faceCamEnabled && getFaceCamDeviceId();
  return {
    audio: microphoneDeviceId === NO_MICROPHONE ? null : { deviceId: microphoneDeviceId },
    board: {
      deviceId: useLocalMedia.getState().chosenBoard ?? boardDeviceId(profile),
      picture: pictureOf(cameraQuality),
    },
    face: face ? { deviceId: face, picture: facePicture() } : null,
  };
}

interface Publication {
  send(tracks: RoleTracks): Promise<void>;
  /** Called once, when the board camera and the microphone have each started or failed. */
  onPublished(): void;
}

/**
 * Opens the cameras and the microphone chosen in the settings, sends their tracks, and follows later changes of the
 * settings, also from other windows. Returns a function that stops this.
 */
export function publishLocalMedia({ send, onPublished }: Publication): () => void {
  const awaited = new Set<MediaRole>(['audio', 'board']);
  let hasEnded = false;

  function settle(role: MediaRole): void {
    if (awaited.delete(role) && awaited.size === 0) onPublished();
  }

  function follow(role: MediaRole) {
    let wanted = '';
    let hasStarted = false;

    const choose = deviceSwitch(async (device) => {
      if (hasEnded) return;
      const { track } = device;
      if (role === 'audio' && track) track.enabled = !useLocalMedia.getState().isMuted;
      useLocalMedia.setState({ [role]: device });
      // The connection may be closed meanwhile.
      await send({ [role]: outgoing(role) }).catch(() => {});
      if (!hasEnded) settle(role);
    });

    const start = (wish: Wish) => (events: DeviceEvents) =>
      open(role, wish, {
        onTrack(track) {
          hasStarted = true;
          events.onTrack(track);
        },
        onProblem(problem) {
          if (role === 'face') {
            console.warn('[WebRTC] Face cam capture failed:', problem);
            // Don't retry: a face cam that starts later would show players who believe that it is off.
            choose(null);
          } else if (wish.deviceId && !hasStarted) {
            // The chosen device never started, perhaps because the player is at another place: use the default one. A
            // device that worked before is waited for instead, because another camera might show the room instead of
            // the table.
            console.warn('[WebRTC] Failed to publish tracks:', problem);
            choose(start({ ...wish, deviceId: '' }));
            // Lets the player choose the same device again once it is free.
            wanted = '';
          } else {
            // `wanted` is empty if this is the fallback: then the chosen device has already been reported.
            if (wanted && awaited.has(role)) console.warn('[WebRTC] Failed to publish tracks:', problem);
            if (role === 'board' && awaited.has(role)) {
              console.warn('[WebRTC] Fallback camera also failed — signaling without media');
            }
            events.onProblem(problem);
          }
        },
      });

    return (wish: Wish | null): void => {
      const key = JSON.stringify(wish);
      if (key === wanted) return;
      wanted = key;
      choose(wish && start(wish));
    };
  }

  // A camera chosen before the match had media must not override the setup profile.
  useLocalMedia.setState({ chosenBoard: null });
  const follows = { audio: follow('audio'), board: follow('board'), face: follow('face') };

  function update(): void {
    const wished = wishes();
    for (const role of MEDIA_ROLES) follows[role](wished[role]);
  }

  update();
  const ends = [
    useMonitoringStore.subscribe((now, before) => {
      if (boardDeviceId(now.profile) !== boardDeviceId(before.profile))
        useLocalMedia.setState({ chosenBoard: null });
      update();
    }),
    useLocalMedia.subscribe((now, before) => {
      if (now.isFeedCut !== before.isFeedCut) void send(localTracks()).catch(() => {});
      if (now.chosenBoard !== before.chosenBoard) update();
    }),
  ];
  return () => {
    hasEnded = true;
    for (const end of ends) end();
    for (const role of MEDIA_ROLES) follows[role](null);
    useLocalMedia.setState(ALL_OFF);
    // The black copies would otherwise keep the cameras on.
    for (const blacken of Object.values(blackened)) blacken(null);
  };
}

/** The tracks that are currently sent. */
export function localTracks(): Record<MediaRole, MediaStreamTrack | null> {
  return { audio: outgoing('audio'), board: outgoing('board'), face: outgoing('face') };
}
