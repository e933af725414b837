import type { PlayerSummary } from '#shared/api/players';
import { resolveMediaUrl } from '../../core/api/media-url';
import { Avatar } from '../../core/kit/portraits/avatar';

/** Hidden from screen readers, because the player's name is beside it. */
export function ChatPeerAvatar({ peer }: { peer: Omit<PlayerSummary, 'id'> }) {
  return (
    <span aria-hidden="true">
      <Avatar url={resolveMediaUrl(peer.avatarUrl)} name={peer.displayName} />
    </span>
  );
}
