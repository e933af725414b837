import type { PlayerSummary } from './players';

/** Answers of `/api/conversations`. */

export interface Conversation {
  id: string;
  kind: 'dm' | 'group';
  /** Of a group; a direct conversation shows its peer instead. */
  title: string;
  /** The other player of a direct conversation. */
  peer?: Omit<PlayerSummary, 'id'>;
  memberCount: number;
  /** The viewer's own. */
  role: 'owner' | 'member';
  unreadCount?: number;
  /** The other player hasn't accepted the viewer's request to talk yet. */
  pendingOutgoing: boolean;
}

/** Somebody who wants to talk to the viewer. */
export interface MessageRequest {
  conversationId: string;
  kind: Conversation['kind'];
  title: string;
  requester: PlayerSummary;
  /** Messages that were written already. */
  waiting: number;
  /** Houses that both players belong to. */
  sharedHouses: number;
}

/** GET `/api/conversations/requests` */
export interface MessageRequestsAnswer {
  requests: MessageRequest[];
}
