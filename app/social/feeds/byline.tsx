import type { FeedPost } from '#shared/api/feeds';
import { formatRelativeShort } from '#shared/lib/dates';
import { PlayerLink } from '../../players/player-link';

type BylineProps = Pick<FeedPost, 'author' | 'asShop' | 'createdAt'>;

/** The author of a post or comment, the shop for which it was written, and its age. */
export function Byline({ author, asShop, createdAt }: BylineProps) {
  const age = formatRelativeShort(createdAt);
  return (
    <span className="qlmr-contribution__byline">
      <PlayerLink playerId={author.id} displayName={author.displayName} />
      {asShop?.name && ` for ${asShop.name}`}
      {age && ` · ${age}`}
    </span>
  );
}
