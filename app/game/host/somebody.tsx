import type { ReactNode } from 'react';
import { useProfileStore } from '../../core/profile/profile-store';
import { PlayerLink } from '../../players/player-link';
import { useGameStore } from '../session/game-store';

interface SomebodyProps {
  playerId: string;
  /** For whoever is neither at the table nor looking at this. */
  children: ReactNode;
}

/** Whoever did something in the match, by name. */
export function Somebody({ playerId, children }: SomebodyProps) {
  const seatName = useGameStore(
    ({ gameState }) => gameState?.players.find(({ id }) => id === playerId)?.displayName,
  );
  // A host has no seat.
  const ownName = useProfileStore(({ profile }) =>
    profile?.id === playerId ? profile.displayName : undefined,
  );
  const displayName = seatName ?? ownName;
  return displayName ? <PlayerLink {...{ playerId, displayName }} liveSession /> : children;
}
