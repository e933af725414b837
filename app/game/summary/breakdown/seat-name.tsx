import { PlayerLink } from '../../../players/player-link';
import type { Seat } from './seats';

/** Opens a card instead of the profile page, because there is no way back from there to the finished match. */
export function SeatName({ seat: { id, name } }: { seat: Pick<Seat, 'id' | 'name'> }) {
  return <PlayerLink playerId={id} displayName={name} liveSession />;
}
