import { useEffect, useState } from 'react';
import { endPeerSession, startPeerSession } from '../../media/peer/peer-session';
import type { PlayerMediaEvents } from '../../media/peer/player-connection';
import { useMicrophoneMute } from '../../media/peer/use-microphone-mute';
import type { ReconnectState } from '../hud/peer-board';
import { useGameStore } from '../session/game-store';

/** The streams and connection state of another player. */
export interface PeerMedia {
  board: MediaStream | null;
  voice: MediaStream | null;
  face: MediaStream | null;
  isConnected: boolean;
  reconnectState: ReconnectState | null;
}

export interface TableMedia {
  /** By player id. */
  peers: ReadonlyMap<string, PeerMedia>;
  isMuted: boolean;
  toggleMute(): void;
}

const NOTHING_YET: PeerMedia = {
  board: null,
  voice: null,
  face: null,
  isConnected: false,
  reconnectState: null,
};

const NOBODY: TableMedia['peers'] = new Map();

export function mediaOf({ peers }: Pick<TableMedia, 'peers'>, player: { id: string } | null | undefined) {
  return peers.get(player?.id ?? '') ?? NOTHING_YET;
}

const streamOf = (tracks: MediaStreamTrack[]) => (tracks.length > 0 ? new MediaStream(tracks) : null);

/** Returns the event handlers that keep one player's `PeerMedia` up to date. */
function follow(change: (media: Partial<PeerMedia>) => void): PlayerMediaEvents {
  return {
    // `stream` is the same object each time, with more tracks: create new streams so that React sees a change.
    onRemoteStream: (stream) =>
      change({
        board: streamOf(stream.getVideoTracks()),
        voice: streamOf(stream.getAudioTracks()),
        isConnected: true,
      }),
    onRemoteStreamEnded: () => change({ board: null, voice: null, isConnected: false }),
    onRemoteFace: (face) => change({ face }),
    onConnectionState(state) {
      const [, attempt] = /^reconnecting:(\d+)$/.exec(state) ?? [];
      if (attempt) return change({ reconnectState: Number(attempt) });
      if (state === 'reconnect_failed') change({ reconnectState: 'failed' });
      if (state === 'connected') change({ reconnectState: null });
      // 'new' and 'connecting' also occur during the first connection and don't mean that it was lost.
      if (state !== 'new' && state !== 'connecting') change({ isConnected: state === 'connected' });
    },
  };
}

/** Connects to all other players at the table, and returns their video and audio. */
export function useTableMedia(roomCode: string): TableMedia {
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const others = useGameStore(({ gameState, error, getMyPlayer }) => {
    // A spectator has no board to show. After an error no camera may stay on behind the notice.
    if (!gameState || error || !getMyPlayer()) return '';
    const present = gameState.players.filter(({ id, isBanned }) => id !== myPlayerId && !isBanned);
    const ids = present.map(({ id }) => id);
    // Sorted, because the lowest id decides who calls whom.
    return ids.sort().join(' ');
  });
  const [peers, setPeers] = useState(NOBODY);
  const [isMuted, toggleMute] = useMicrophoneMute(roomCode);

  useEffect(() => {
    if (!roomCode || !myPlayerId || !others) return;
    const change = (playerId: string, media: Partial<PeerMedia>) =>
      setPeers((known) => new Map(known).set(playerId, { ...NOTHING_YET, ...known.get(playerId), ...media }));
    const [first = ''] = others.split(' ');
    console.info('[WebRTC] Initializing — polite:', first < myPlayerId, 'room:', roomCode);
    startPeerSession(
      roomCode,
      others.split(' ').map((playerId) => ({
        playerId,
        isPolite: playerId < myPlayerId,
        isThirdParty: first < myPlayerId && playerId !== first,
        events: follow((media) => change(playerId, media)),
      })),
    );
    return () => {
      endPeerSession();
      setPeers(NOBODY);
    };
  }, [roomCode, myPlayerId, others]);

  return { peers, isMuted, toggleMute };
}
