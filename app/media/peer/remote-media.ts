import type { MediaRole } from './transceivers';

export interface RemoteMediaEvents {
  /** Called for each audio and board track, always with the same stream. */
  onRemoteStream(stream: MediaStream): void;
  onRemoteStreamEnded(): void;
  /** The face cam's stream; null when it has ended. */
  onRemoteFace?(stream: MediaStream | null): void;
}

/** Sorts the tracks received from another player into a stream with board and voice, and one with the face. */
export function gatherRemoteMedia({ onRemoteStream, onRemoteStreamEnded, onRemoteFace }: RemoteMediaEvents) {
  let table: MediaStream | null = null;
  let face: MediaStream | null = null;

  function endFace(): void {
    face = null;
    onRemoteFace?.(null);
  }

  function endTable(): void {
    table = null;
    onRemoteStreamEnded();
  }

  function takeFace(track: MediaStreamTrack): void {
    const stream = new MediaStream([track]);
    face = stream;
    track.addEventListener('ended', () => face === stream && endFace());
    onRemoteFace?.(stream);
  }

  function takeTable(track: MediaStreamTrack): void {
    const stream = table ?? new MediaStream();
    table = stream;
    stream.addTrack(track);
    track.addEventListener('ended', () => {
      stream.removeTrack(track);
      if (table === stream && stream.getTracks().length === 0) endTable();
    });
    onRemoteStream(stream);
  }

  return {
    take(role: MediaRole | null, track: MediaStreamTrack): void {
      if (role === 'face') takeFace(track);
      else takeTable(track);
    },
    isGone: () => table === null,
    /** Has to be called before the connection is closed, so that the end of its tracks isn't reported. */
    forget(): void {
      table = null;
      face = null;
    },
    drop(): void {
      endTable();
      if (face) endFace();
    },
  };
}
