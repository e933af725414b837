import { createDeviceStore } from '../../core/device/device-store';
import { pickBoardCameraSlot } from '../camera-profiles/board-camera';
import { followDevices } from '../camera-profiles/follow-devices';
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
  /** The host of a tournament lets nobody see the player's cameras. They stay on for the player. */
  isFeedCut: boolean;
}

const ALL_OFF: LocalDevices = { audio: DEVICE_OFF, board: DEVICE_OFF, face: DEVICE_OFF };

/** The player's own board, face and voice while a match lasts, as the others see and hear them. */
export const useLocalMedia = createDeviceStore<LocalMedia>()(() => ({
  ...ALL_OFF,
  isMuted: false,
  isFeedCut: false,
}));

export function setMicMuted(isMuted: boolean): void {
  useLocalMedia.setState({ isMuted });
  const { track } = useLocalMedia.getState().audio;
  if (track) track.enabled = !isMuted;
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
  /** "" for none. */
  deviceId: string;
  /** For cameras. */
  picture?: CameraPicture;
}

const NOTHING: Wish = { deviceId: '' };

function open(role: MediaRole, { deviceId, picture }: Wish, events: DeviceEvents): () => void {
  if (!picture) return openMicrophone(deviceId, events);
  return openCamera({ deviceId, picture: () => picture, isForMatch: role === 'board', ...events });
}

/** Players may sit elsewhere than when they chose their devices, and are seen and heard all the same. */
function orWhatIsThere(deviceId: string, devices: readonly MediaDeviceInfo[]): string {
  const isThere = devices.length === 0 || devices.some((device) => device.deviceId === deviceId);
  return deviceId === '' || isThere ? deviceId : (devices[0]?.deviceId ?? '');
}

/**
 * Opens what the player has set up and sends it, and follows whatever they change: at the table, in the setup or in
 * another window. Answers the function that ends it.
 */
export function publishLocalMedia(send: (tracks: RoleTracks) => Promise<void>): () => void {
  /** When one of them goes, it is waited for: another camera would show the room in place of the table. */
  const boardsShown = new Set<string>();
  let hasEnded = false;

  function wishes(): Record<MediaRole, Wish> {
    const { profile, availableCameras, availableMicrophones, faceCamEnabled, getFaceCamDeviceId } =
      useMonitoringStore.getState();
    const board = pickBoardCameraSlot(profile)?.deviceId ?? '';
    return {
      audio: { deviceId: orWhatIsThere(profile.microphoneDeviceId, availableMicrophones) },
      board: {
        deviceId: boardsShown.has(board) ? board : orWhatIsThere(board, availableCameras),
        picture: pictureOf(profile.cameraQuality),
      },
      face: { deviceId: (faceCamEnabled && getFaceCamDeviceId()) || '', picture: facePicture() },
    };
  }

  function follow(role: MediaRole) {
    let wanted = '';
    const choose = deviceSwitch(async (device) => {
      if (hasEnded) return;
      const { track } = device;
      if (role === 'audio' && track) track.enabled = !useLocalMedia.getState().isMuted;
      if (role === 'board' && track) boardsShown.add(track.getSettings().deviceId ?? '');
      useLocalMedia.setState({ [role]: device });
      // The match may end meanwhile.
      await send({ [role]: outgoing(role) }).catch(() => {});
    });
    return (wish: Wish): void => {
      const key = JSON.stringify(wish);
      if (key === wanted) return;
      wanted = key;
      choose(wish.deviceId ? (events) => open(role, wish, events) : null);
    };
  }

  const choose = { audio: follow('audio'), board: follow('board'), face: follow('face') };

  function update(): void {
    const wished = wishes();
    for (const role of MEDIA_ROLES) choose[role](wished[role]);
  }

  update();
  const stopFollowingHost = useLocalMedia.subscribe((now, before) => {
    if (now.isFeedCut !== before.isFeedCut) void send(localTracks()).catch(() => {});
  });
  const ends = [useMonitoringStore.subscribe(update), followDevices(), stopFollowingHost];
  return () => {
    hasEnded = true;
    for (const end of ends) end();
    for (const role of MEDIA_ROLES) choose[role](NOTHING);
    useLocalMedia.setState(ALL_OFF);
    // A black picture keeps its camera on, too.
    localTracks();
  };
}

/** What the player sends at the moment. */
export function localTracks(): Record<MediaRole, MediaStreamTrack | null> {
  return { audio: outgoing('audio'), board: outgoing('board'), face: outgoing('face') };
}
