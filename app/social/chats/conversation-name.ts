import { displayPlayerName } from '#shared/account/deleted-players';
import type { Conversation } from '#shared/api/conversations';

/** A direct conversation is named after the other player. */
export function conversationName({
  kind,
  peer,
  title,
}: Pick<Conversation, 'kind' | 'peer' | 'title'>): string {
  return kind === 'dm' && peer ? displayPlayerName(peer.displayName) : title;
}
