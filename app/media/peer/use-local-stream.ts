import { useMemo } from 'react';
import { useLocalMedia } from './local-media';

/** The player's own board or face as it is sent, or null. */
export function useLocalStream(role: 'board' | 'face'): MediaStream | null {
  const track = useLocalMedia((media) => media[role].track);
  return useMemo(() => track && new MediaStream([track]), [track]);
}
