import { flag, id, list, number, oneOf, optional, type Read, record, text } from '#shared/lib/reading';
import { NamedPlayer, PlayerFace } from './players';

/** Requests and answers of `/api/conversations`. */

const KINDS = ['dm', 'group'] as const;
const role = oneOf(['owner', 'member'], 'member');

/** What is known of a conversation wherever it is shown. */
const conversationHead = {
  id,
  kind: oneOf(KINDS, 'group'),
  /** Of a group; a direct conversation shows its peer instead. */
  title: text,
  /** The other player of a direct conversation. */
  peer: optional(PlayerFace),
};

export const Conversation = record({
  ...conversationHead,
  memberCount: number,
  /** The viewer's own. */
  role,
  unreadCount: number,
  /** The other player hasn't accepted the viewer's request to talk yet. */
  pendingOutgoing: flag,
});
export type Conversation = Read<typeof Conversation>;

export const ConversationMember = record({ playerId: id, displayName: text, role });
export type ConversationMember = Read<typeof ConversationMember>;

/** GET `/api/conversations/<id>` */
export const OpenConversation = record({
  ...conversationHead,
  members: list(ConversationMember),
  myRole: role,
  /** Whether others than the owner may invite. */
  allowMemberInvite: flag,
});
export type OpenConversation = Read<typeof OpenConversation>;

/** PATCH `/api/conversations/<id>` */
export interface ConversationChanges {
  title?: string;
  allowMemberInvite?: boolean;
}

/** POST `/api/conversations/<id>/invite` */
export interface ConversationInviteRequest {
  playerId: string;
}

/** Somebody who wants to talk to the viewer. */
export const MessageRequest = record({
  conversationId: id,
  kind: oneOf(KINDS, 'dm'),
  title: text,
  requester: NamedPlayer,
  /** Messages that were written already. */
  waiting: number,
  /** Houses that both players belong to. */
  sharedHouses: number,
});
export type MessageRequest = Read<typeof MessageRequest>;

/** GET `/api/conversations/requests`, and POST `/api/conversations/<id>/requests/<answer>` to answer one. */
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

/** How many messages may be written to somebody who has not accepted the conversation yet. */
export const PENDING_REQUEST_MESSAGE_LIMIT = 3;

/** Why a player can't write to another one now. */
export type MessageRequestErrorCode =
  'REQUEST_UNAVAILABLE' | 'REQUEST_INCOMING' | 'REQUEST_BLOCKED' | 'REQUEST_PENDING' | 'REQUEST_LIMIT';
