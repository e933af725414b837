import { closeGameSocket, getConnectedGameSocket } from '../../app/core/realtime/game-socket';
import { beginSession } from '../../app/core/session/session';
import { emitGame } from '../../app/game/session/emit-game';
import { useMonitoringStore } from '../../app/media/camera-profiles/monitoring-store';
import { localTracks, setMicMuted, switchBoardCamera } from '../../app/media/peer/local-media';
import { isObserverConnected } from '../../app/media/peer/observer-channel';
import { endPeerSession, startPeerSession } from '../../app/media/peer/peer-session';
import type { PlayerMediaEvents } from '../../app/media/peer/player-connection';
import { acceptBare, callBare, capture } from './bare-call';
import { playElsewhere } from './other-surface';
import { type Watcher, watchMatch } from './watch-match';

/** The script of a test page that runs only the video and audio of a match, without the game. */

interface Place {
  token: string;
  playerId: string;
  roomCode: string;
  isPolite: boolean;
}

/** All tracks ever captured, to check that none stays on. */
const captured: MediaStreamTrack[] = [];
const { mediaDevices } = navigator;
const getUserMedia = mediaDevices.getUserMedia.bind(mediaDevices);
mediaDevices.getUserMedia = async (constraints) => {
  const stream = await getUserMedia(constraints);
  captured.push(...stream.getTracks());
  return stream;
};

const [board, face] = document.querySelectorAll('video');
const voice = new Audio();
voice.autoplay = true;

async function cameras(): Promise<string[]> {
  const devices = await mediaDevices.enumerateDevices();
  const [first, _depthCamera, ...others] = devices.filter(({ kind }) => kind === 'videoinput');
  return [first, ...others].map((device) => device?.deviceId ?? '');
}

function show(element: HTMLMediaElement | undefined, stream: MediaStream | null): void {
  if (element) element.srcObject = stream;
}

function showTracks([sound, table, portrait]: MediaStreamTrack[]): void {
  if (sound) show(voice, new MediaStream([sound]));
  if (table) show(board, new MediaStream([table]));
  if (portrait) show(face, new MediaStream([portrait]));
}

function join({ token, playerId, roomCode }: Place): void {
  beginSession({ token, playerId, remember: false });
  const socket = getConnectedGameSocket();
  socket.on('connect', () => emitGame({ roomCode, playerId }, 'game:join'));
}

const states: string[] = [];

/** The times at which frames of the opponent's board were drawn, in milliseconds since the epoch. */
const pictures: number[] = [];

function watchPictures(): void {
  board?.requestVideoFrameCallback((now) => {
    pictures.push(performance.timeOrigin + now);
    watchPictures();
  });
}
watchPictures();

const table = {
  /** All states of the connection to the opponent so far. */
  states,

  /** Joins the match. The first camera shows the board, the second one the face. */
  async sitDown(place: Place): Promise<void> {
    const { roomCode, isPolite } = place;
    join(place);
    const [boardCamera, faceCamera] = await cameras();
    const { addCameraSlot, setFaceCamDevice } = useMonitoringStore.getState();
    addCameraSlot('board', boardCamera);
    setFaceCamDevice(faceCamera ?? null);

    getConnectedGameSocket().on('game:error', endPeerSession);
    const events: PlayerMediaEvents = {
      onRemoteStream(stream) {
        show(board, stream);
        show(voice, new MediaStream(stream.getAudioTracks()));
      },
      onRemoteStreamEnded: () => show(board, null),
      onConnectionState: (state) => states.push(state),
      onRemoteFace: (stream) => show(face, stream),
    };
    startPeerSession(roomCode, [{ playerId: 'opponent', isPolite, events }]);
    while (Object.values(localTracks()).includes(null)) await new Promise(requestAnimationFrame);
  },

  /** Joins the match like another client of the service; see `playElsewhere`. */
  async sitElsewhere(place: Place): Promise<void> {
    const { roomCode, isPolite } = place;
    join(place);
    const devices = await cameras();
    await playElsewhere({ roomCode, isPolite, capture: () => capture(devices), show: showTracks });
  },

  /** Waits for a frame of the opponent's board after this time, and returns when it was drawn. */
  async pictureAfter(moment: number): Promise<number> {
    for (;;) {
      const found = pictures.find((drawnAt) => drawnAt > moment);
      if (found) return found;
      await new Promise(requestAnimationFrame);
    }
  },

  async callBare(offer?: RTCSessionDescriptionInit): Promise<RTCSessionDescriptionInit> {
    return callBare(await cameras(), showTracks, offer);
  },

  acceptBare,

  /** Joins as an observer, and shows one player's board in each of the two video elements. */
  watch(watcher: Watcher): void {
    const places = [board, face];
    watchMatch(watcher, (stream) => show(places.shift(), stream));
  },

  isWatched: isObserverConnected,

  setMicMuted,

  /** Returns the highest sample of the opponent's voice within a second, from 0 to 1. */
  async loudness(): Promise<number> {
    const context = new AudioContext();
    const analyser = context.createAnalyser();
    context.createMediaStreamSource(new MediaStream(voice.srcObject as MediaStream)).connect(analyser);
    const samples = new Float32Array(analyser.fftSize);
    let loudest = 0;
    for (const end = performance.now() + 1000; performance.now() < end; ) {
      await new Promise((resolve) => setTimeout(resolve, 20));
      analyser.getFloatTimeDomainData(samples);
      loudest = Math.max(loudest, ...samples);
    }
    await context.close();
    return loudest;
  },

  /** Switches the board to the last camera. */
  async changeCamera(): Promise<void> {
    switchBoardCamera((await cameras()).at(-1) ?? '');
  },

  leave(): void {
    endPeerSession();
    closeGameSocket();
  },

  /** The labels of the devices that are on. */
  devicesInUse: () => captured.filter(({ readyState }) => readyState === 'live').map(({ label }) => label),
};

export type Table = typeof table;

Object.assign(globalThis, { table });
