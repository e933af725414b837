import { displayPlayerName } from '#shared/account/deleted-players';
import type { Conversation } from '#shared/api/conversations';

/** The title of a group, or the name of the other player. */
export function conversationName({
  kind,
  peer,
  title,
}: Pick<Conversation, 'kind' | 'peer' | 'title'>): string {
  return kind === 'dm' && peer ? displayPlayerName(peer.displayName) : title;
}
