import { useState } from 'react';
import { useAnswer } from '../../core/async/use-answer';
import { useAuthStore } from '../../core/session/auth-store';
import { type AreaCenter, fetchMyArea } from '../../play/arena/local-area';

/** The centre of the player's home area, used as the default origin until it is skipped or dismissed. */
export function useAreaCenter(isSkipped: boolean) {
  const playerId = useAuthStore((store) => (store.isAuthenticated ? store.playerId : null));
  const { answer } = useAnswer(playerId, fetchMyArea);
  const [isDismissed, setDismissed] = useState(false);
  const center: AreaCenter | null = isSkipped || isDismissed ? null : answer;
  return { center, dismiss: () => setDismissed(true) };
}
