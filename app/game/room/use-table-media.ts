import { useEffect, useRef, useState } from 'react';
import { getGameSocket } from '../../core/realtime/game-socket';
import { boardCameraDevice } from '../../media/board-camera';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import {
  endPeerSession,
  publishCameraAndMic,
  setMicMuted,
  signalReady,
  startPeerSession,
} from '../../media/peer/peer-session';
import type { ReconnectState } from '../hud/board-video-tile';
import { useGameStore } from '../session/game-store';

/** Longer than this nobody sits before a black picture of their own table. */
const CONNECT_PATIENCE_MS = 5000;

export interface TableMedia {
  local: MediaStream | null;
  remote: MediaStream | null;
  /** The opponent's. */
  voice: MediaStream | null;
  remoteFace: MediaStream | null;
  isPeerConnected: boolean;
  reconnectState: ReconnectState | null;
  isMuted: boolean;
  toggleMute(): void;
}

/** The pictures and voices of both sides, from the moment at which two players sit at the table. */
export function useTableMedia(roomCode: string): TableMedia {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const seats = useGameStore(({ gameState, getMyPlayer }) =>
    // Whoever only watches the match has no table to show.
    getMyPlayer() ? (gameState?.players.map(({ id }) => id).join(' ') ?? '') : '',
  );
  const [firstSeat, secondSeat] = seats.split(' ').sort();
  const hasTwoSeats = secondSeat !== undefined;
  const isPolite = firstSeat !== myPlayerId;

  const [local, setLocal] = useState<MediaStream | null>(null);
  const [remote, setRemote] = useState<MediaStream | null>(null);
  const [voice, setVoice] = useState<MediaStream | null>(null);
  const [remoteFace, setRemoteFace] = useState<MediaStream | null>(null);
  const [isPeerConnected, setPeerConnected] = useState(false);
  const [reconnectState, setReconnectState] = useState<ReconnectState | null>(null);
  const [isMuted, setMuted] = useState(false);
  const mutedNow = useRef(isMuted);

  // biome-ignore lint/correctness/useExhaustiveDependencies: who gives way is settled when the session starts.
  useEffect(() => {
    if (!roomCode || !myPlayerId || !hasTwoSeats) return;
    let isOver = false;
    console.info('[WebRTC] Initializing — polite:', isPolite, 'room:', roomCode);
    startPeerSession(roomCode, isPolite, {
      onRemoteStream(stream) {
        setRemote(stream);
        const voices = stream.getAudioTracks();
        setVoice(voices.length > 0 ? new MediaStream(voices) : null);
        setPeerConnected(true);
      },
      onRemoteStreamEnded() {
        setRemote(null);
        setVoice(null);
        setPeerConnected(false);
      },
      onRemoteFace: setRemoteFace,
      onConnectionState(state) {
        const [, attempt] = /^reconnecting:(\d+)$/.exec(state) ?? [];
        if (attempt) return setReconnectState(Number(attempt));
        if (state === 'reconnect_failed') setReconnectState('failed');
        if (state === 'connected') setReconnectState(null);
        // What comes before the first picture says nothing about it.
        if (state !== 'new' && state !== 'connecting') setPeerConnected(state === 'connected');
      },
    });
    // A rematch opens a new session on the same page, which must not be heard before the player wants to be.
    setMicMuted(mutedNow.current);
    void publishTable(() => isOver).then((stream) => {
      if (!isOver) setLocal(stream);
    });
    return () => {
      isOver = true;
      endPeerSession();
      setLocal(null);
      setRemote(null);
      setVoice(null);
      setRemoteFace(null);
      setPeerConnected(false);
      setReconnectState(null);
    };
  }, [roomCode, myPlayerId, hasTwoSeats]);

  return {
    local,
    remote,
    voice,
    remoteFace,
    isPeerConnected,
    reconnectState,
    isMuted,
    toggleMute() {
      mutedNow.current = !isMuted;
      setMuted(!isMuted);
      setMicMuted(!isMuted);
    },
  };
}

async function untilConnected(): Promise<void> {
  const socket = getGameSocket();
  if (socket.connected) return;
  await new Promise<void>((resolve) => {
    socket.once('connect', resolve);
    setTimeout(resolve, CONNECT_PATIENCE_MS);
  });
}

/** Shows the opponent what can be shown; without any camera they are still seen themselves. */
async function publishTable(isOver: () => boolean): Promise<MediaStream | null> {
  await untilConnected();
  // The next room's session sees to its own cameras.
  if (isOver()) return null;
  const { profile } = useMonitoringStore.getState();
  let stream: MediaStream | null = null;
  try {
    stream = await publishCameraAndMic(
      boardCameraDevice(profile) || undefined,
      profile.microphoneDeviceId || undefined,
    );
  } catch (error) {
    if (isOver()) return null;
    console.warn('[WebRTC] Failed to publish tracks:', error);
    try {
      stream = await publishCameraAndMic();
    } catch {
      console.warn('[WebRTC] Fallback camera also failed — signaling without media');
    }
  }
  if (!isOver()) signalReady();
  return stream;
}
