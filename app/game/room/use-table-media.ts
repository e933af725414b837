import { useEffect, useState } from 'react';
import { endPeerSession, startPeerSession } from '../../media/peer/peer-session';
import { useMicrophoneMute } from '../../media/peer/use-microphone-mute';
import type { ReconnectState } from '../hud/peer-board';
import { useGameStore } from '../session/game-store';

export interface TableMedia {
  remote: MediaStream | null;
  /** The opponent's. */
  voice: MediaStream | null;
  remoteFace: MediaStream | null;
  isPeerConnected: boolean;
  reconnectState: ReconnectState | null;
  isMuted: boolean;
  toggleMute(): void;
}

const streamOf = (tracks: MediaStreamTrack[]) => (tracks.length > 0 ? new MediaStream(tracks) : null);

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

  const [remote, setRemote] = useState<MediaStream | null>(null);
  const [voice, setVoice] = useState<MediaStream | null>(null);
  const [remoteFace, setRemoteFace] = useState<MediaStream | null>(null);
  const [isPeerConnected, setPeerConnected] = useState(false);
  const [reconnectState, setReconnectState] = useState<ReconnectState | null>(null);
  const [isMuted, toggleMute] = useMicrophoneMute(roomCode);

  // biome-ignore lint/correctness/useExhaustiveDependencies: who gives way is settled when the session starts.
  useEffect(() => {
    if (!roomCode || !myPlayerId || !hasTwoSeats) return;
    console.info('[WebRTC] Initializing — polite:', isPolite, 'room:', roomCode);
    startPeerSession(roomCode, isPolite, {
      onRemoteStream(stream) {
        // It is the same one each time, with more in it.
        setRemote(streamOf(stream.getVideoTracks()));
        setVoice(streamOf(stream.getAudioTracks()));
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
    return () => {
      endPeerSession();
      setRemote(null);
      setVoice(null);
      setRemoteFace(null);
      setPeerConnected(false);
      setReconnectState(null);
    };
  }, [roomCode, myPlayerId, hasTwoSeats]);

  return { remote, voice, remoteFace, isPeerConnected, reconnectState, isMuted, toggleMute };
}
