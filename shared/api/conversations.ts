import { flag, id, list, number, oneOf, optional, type Read, record, text } from '#shared/lib/reading';
import { NamedPlayer, PlayerFace } from './players';

/** Requests and answers of `/api/conversations`. */

const KINDS = ['dm', 'group'] as const;
const role = oneOf(['owner', 'member'], 'member');

/** Fields that every form of a conversation has. */
const conversationHead = {
  id,
  kind: oneOf(KINDS, 'group'),
  /** The title of a group. A direct conversation shows its peer instead. */
  title: text,
  /** The other player of a direct conversation. */
  peer: optional(PlayerFace),
};

export const Conversation = record({
  ...conversationHead,
  memberCount: number,
  /** The viewer's role. */
  role,
  unreadCount: number,
  /** The other player hasn't accepted the viewer's message request yet. */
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
  /** Whether members other than the owner may invite. */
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

/** A request by another player to start a conversation with the viewer. */
export const MessageRequest = record({
  conversationId: id,
  kind: oneOf(KINDS, 'dm'),
  title: text,
  requester: NamedPlayer,
  /** The number of messages already sent with the request. */
  waiting: number,
  /** The number of Houses that both players belong to. */
  sharedHouses: number,
});
export type MessageRequest = Read<typeof MessageRequest>;

/** GET `/api/conversations/requests`. POST `/api/conversations/<id>/requests/<answer>` accepts or declines one. */
export const MessageRequestsAnswer = record({ requests: list(MessageRequest) });
export type MessageRequestsAnswer = Read<typeof MessageRequestsAnswer>;

/** POST `/api/conversations`. With one member and no title it opens a direct conversation, which may already exist. */
export interface NewConversationRequest {
  title?: string;
  memberIds: string[];
}

export const NewConversationAnswer = record({
  id,
  /** The other player has to accept the conversation first. */
  pending: flag,
});
export type NewConversationAnswer = Read<typeof NewConversationAnswer>;

/** How many messages a player may send before the recipient has accepted the conversation. */
export const PENDING_REQUEST_MESSAGE_LIMIT = 3;

/** Why a player can't message another player. */
export type MessageRequestErrorCode =
  'REQUEST_UNAVAILABLE' | 'REQUEST_INCOMING' | 'REQUEST_BLOCKED' | 'REQUEST_PENDING' | 'REQUEST_LIMIT';
