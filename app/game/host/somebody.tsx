import type { ReactNode } from 'react';
import { useProfileStore } from '../../core/profile/profile-store';
import { PlayerLink } from '../../players/player-link';
import { useGameStore } from '../session/game-store';

interface SomebodyProps {
  playerId: string;
  /** Shown if the name of `playerId` isn't known: they are neither at the table nor the signed-in player. */
  children: ReactNode;
}

/** The name of the player with this id, as a link to their profile. */
export function Somebody({ playerId, children }: SomebodyProps) {
  const seatName = useGameStore(
    ({ gameState }) => gameState?.players.find(({ id }) => id === playerId)?.displayName,
  );
  // A host who isn't playing is missing from `gameState.players`.
  const ownName = useProfileStore(({ profile }) =>
    profile?.id === playerId ? profile.displayName : undefined,
  );
  const displayName = seatName ?? ownName;
  return displayName ? <PlayerLink {...{ playerId, displayName }} liveSession /> : children;
}
