import { flag, id, list, number, oneOf, optional, type Read, record, text } from '#shared/lib/reading';
import { PlayerFace, PlayerSummary } from './players';

/** Answers of `/api/conversations`. */

const kind = oneOf(['dm', 'group']);

export const Conversation = record({
  id,
  kind,
  /** Of a group; a direct conversation shows its peer instead. */
  title: text,
  /** The other player of a direct conversation. */
  peer: optional(PlayerFace),
  memberCount: number,
  /** The viewer's own. */
  role: oneOf(['owner', 'member'], 'member'),
  unreadCount: number,
  /** The other player hasn't accepted the viewer's request to talk yet. */
  pendingOutgoing: flag,
});
export type Conversation = Read<typeof Conversation>;

/** Somebody who wants to talk to the viewer. */
export const MessageRequest = record({
  conversationId: id,
  kind,
  title: text,
  requester: PlayerSummary,
  /** Messages that were written already. */
  waiting: number,
  /** Houses that both players belong to. */
  sharedHouses: number,
});
export type MessageRequest = Read<typeof MessageRequest>;

/** GET `/api/conversations/requests` */
export const MessageRequestsAnswer = record({ requests: list(MessageRequest) });
export type MessageRequestsAnswer = Read<typeof MessageRequestsAnswer>;

/** POST `/api/conversations`. With one member and no title it is a direct one, which may exist already. */
export interface NewConversationRequest {
  title?: string;
  memberIds: string[];
}

export const NewConversationAnswer = record({
  id,
  /** The other player has to accept it first. */
  pending: flag,
});
export type NewConversationAnswer = Read<typeof NewConversationAnswer>;

/** Why a player can't write to another one now. */
export type MessageRequestErrorCode =
  'REQUEST_UNAVAILABLE' | 'REQUEST_INCOMING' | 'REQUEST_BLOCKED' | 'REQUEST_PENDING' | 'REQUEST_LIMIT';
