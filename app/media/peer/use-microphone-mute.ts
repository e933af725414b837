import { useEffect, useState } from 'react';
import { storedText } from '#modules/kit/device/stored-value';
import { setMicMuted } from './local-media';

/** The room code of the match in which the player is muted. Stored, so that a reload doesn't unmute them. */
const mutedMatch = storedText('player', 'qlmr_muted_match');

/**
 * Whether the player is muted for the others, and a function that toggles it. The state survives reloads and rematches.
 */
export function useMicrophoneMute(roomCode: string): [isMuted: boolean, toggle: () => void] {
  const [isMuted, setMuted] = useState(() => mutedMatch.read() === roomCode);
  useEffect(() => {
    setMicMuted(isMuted);
    mutedMatch.write(isMuted ? roomCode : null);
  }, [isMuted, roomCode]);
  return [isMuted, () => setMuted(!isMuted)];
}
