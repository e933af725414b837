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
  /** The camera that was chosen at the table, until the match ends or another one is set up. */
  chosenBoard: string | null;
  /** The host of a tournament lets nobody see the player's cameras. They stay on for the player. */
  isFeedCut: boolean;
}

const ALL_OFF: LocalDevices = { audio: DEVICE_OFF, board: DEVICE_OFF, face: DEVICE_OFF };

/** The player's own board, face and voice while a match lasts, as the others see and hear them. */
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

/** Shows the board by another camera for the rest of the match. */
export function switchBoardCamera(chosenBoard: string): void {
  useLocalMedia.setState({ chosenBoard });
}

export function setFeedCut(isFeedCut: boolean): void {
  useLocalMedia.setState({ isFeedCut });
}

const blackened = { board: blackPicture(), face: blackPicture() };

/** What others get of a device. */
function outgoing(role: MediaRole): MediaStreamTrack | null {
  const { isFeedCut, [role]: device } = useLocalMedia.getState();
  if (role === 'audio') return device.track;
  return blackened[role](isFeedCut ? device.track : null) ?? device.track;
}

interface Wish {
  /** "" for the system's default. */
  deviceId: string;
  /** For cameras. */
  picture?: CameraPicture;
}

function open(role: MediaRole, { deviceId, picture }: Wish, events: DeviceEvents): () => void {
  if (!picture) return openMicrophone(deviceId, events);
  return openCamera({ deviceId, picture: () => picture, isForMatch: role === 'board', ...events });
}

/** What the player has set up for each role; null for nothing. */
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
  /** The board and the voice are there, or won't be for now. */
  onPublished(): void;
}

/**
 * Opens what the player has set up and sends it, and follows whatever they change: at the table, in the setup or in
 * another window. Answers the function that ends it.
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
      // The match may end meanwhile.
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
            // Nobody is shown again by a camera that they believe to be off.
            choose(null);
          } else if (wish.deviceId && !hasStarted) {
            // Players may sit elsewhere than when they chose their devices. One that has worked is waited for: another
            // camera would show the room in place of the table.
            console.warn('[WebRTC] Failed to publish tracks:', problem);
            choose(start({ ...wish, deviceId: '' }));
            // The same device may be chosen again once it is free.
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

  // One that was chosen while nobody else sat at the table is only kept in the profile.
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
    // A black picture keeps its camera on, too.
    localTracks();
  };
}

/** What the player sends at the moment. */
export function localTracks(): Record<MediaRole, MediaStreamTrack | null> {
  return { audio: outgoing('audio'), board: outgoing('board'), face: outgoing('face') };
}
