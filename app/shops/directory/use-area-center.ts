import { useState } from 'react';
import { useAnswer } from '../../core/async/use-answer';
import { useAuthStore } from '../../core/session/auth-store';
import { type AreaCenter, fetchMyArea } from '../../play/arena/local-area';

/** Where the player is at home, to begin with what is near. It counts until it is skipped or dismissed. */
export function useAreaCenter(isSkipped: boolean): { center: AreaCenter | null; dismiss: () => void } {
  const playerId = useAuthStore((store) => (store.isAuthenticated ? store.playerId : null));
  const { answer } = useAnswer(playerId, fetchMyArea);
  const [isDismissed, setDismissed] = useState(false);
  return { center: isSkipped || isDismissed ? null : answer, dismiss: () => setDismissed(true) };
}
