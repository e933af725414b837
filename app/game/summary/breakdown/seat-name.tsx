import { PlayerLink } from '../../../players/player-link';
import type { Seat } from './seats';

/** Opens a card about the player: the match can't be come back to from their profile. */
export function SeatName({ seat: { id, name } }: { seat: Pick<Seat, 'id' | 'name'> }) {
  return <PlayerLink playerId={id} displayName={name} liveSession />;
}
