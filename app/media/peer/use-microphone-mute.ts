import { useEffect, useState } from 'react';
import { storedText } from '#modules/kit/device/stored-value';
import { setMicMuted } from './local-media';

/** The match in which the player has muted themselves: whoever loads it anew must not be heard all at once. */
const mutedMatch = storedText('player', 'qlmr_muted_match');

/** Whether the others don't hear the player, and what changes that. It lasts through reloads and rematches. */
export function useMicrophoneMute(roomCode: string): [isMuted: boolean, toggle: () => void] {
  const [isMuted, setMuted] = useState(() => mutedMatch.read() === roomCode);
  useEffect(() => {
    setMicMuted(isMuted);
    mutedMatch.write(isMuted ? roomCode : null);
  }, [isMuted, roomCode]);
  return [isMuted, () => setMuted(!isMuted)];
}
