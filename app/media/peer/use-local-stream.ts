import { useMemo } from 'react';
import { useLocalMedia } from './local-media';

/** The player's own board or face camera as a stream; null if it is off. */
export function useLocalStream(role: 'board' | 'face'): MediaStream | null {
  const track = useLocalMedia((media) => media[role].track);
  return useMemo(() => track && new MediaStream([track]), [track]);
}
