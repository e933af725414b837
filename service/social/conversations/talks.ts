/*
 * Holds the state of a conversation and turns it into the shapes that the API sends. A talk has
 * seats, and the standing of a seat decides who counts as a member, whether a direct conversation
 * is still pending and who is counted in a group. The functions that remove players change the
 * given talk in place; the `as…` functions only read it and build a new object for one viewer.
 * Players are compared by identity, so callers must pass the same record that the seat holds.
 */
import { randomUUID } from 'node:crypto';
import { DELETED_PLAYER_NAME } from '#shared/account/deleted-players';
import type { ConversationMessage } from '#shared/api/conversation-messages';
import {
  type Conversation,
  type MessageRequest,
  type OpenConversation,
  PENDING_REQUEST_MESSAGE_LIMIT,
} from '#shared/api/conversations';
import type { PlayerRecord } from '#shared/api/players';
import type { MessageShareCard } from '#shared/chat/segments';
import { summaryOf } from '../../players/players';

export interface Seat {
  readonly player: PlayerRecord;
  role: Conversation['role'];
  /**
   * Also serves as the number of waiting messages while the seat has only been asked, see
   * asRequest.
   */
  unread: number;
  /**
   * in: a member. asked: sees a message request instead of the conversation. declined: sees nothing, and the sender
   * isn't told. left: has closed a direct conversation, which the next message opens again.
   */
  standing: 'in' | 'asked' | 'declined' | 'left';
}

export interface Message {
  readonly id: string;
  readonly author: PlayerRecord;
  readonly text: string;
  readonly mentioned: readonly PlayerRecord[];
  /**
   * Not readonly, because forget replaces the cards that name an erased player.
   */
  shares: readonly MessageShareCard[];
  readonly time: Date;
  readonly isAnnouncement: boolean;
}

export interface Talk {
  readonly id: string;
  readonly kind: Conversation['kind'];
  title: string;
  allowMemberInvite: boolean;
  /**
   * Removing a player replaces this array instead of changing it, so a reference taken earlier
   * still has the old seats.
   */
  seats: Seat[];
  /** Player → when they left the group, were removed, or the group was deleted. */
  readonly formerMembers: Map<PlayerRecord, Date>;
  /** Oldest first. */
  messages: Message[];
  readonly createdAt: Date;
}

/**
 * The given fields are spread last and win over the defaults: `{ role: 'owner' }` gives an owner
 * who is in, with nothing unread.
 */
export function newSeat(player: PlayerRecord, given: Partial<Seat> = {}): Seat {
  return { player, role: 'member', unread: 0, standing: 'in', ...given };
}

/**
 * Each call makes its own Map and array, so that two talks never share messages or former members
 * by default.
 */
export function newTalk(given: Pick<Talk, 'kind' | 'seats' | 'createdAt'> & Partial<Talk>): Talk {
  return {
    id: randomUUID(),
    title: '',
    allowMemberInvite: false,
    formerMembers: new Map(),
    messages: [],
    ...given,
  };
}

/**
 * Finds a seat of any standing, so a result doesn't mean that the player is a member. Use isMember
 * for that.
 */
export function seatOf({ seats }: Talk, player: PlayerRecord): Seat | undefined {
  return seats.find((seat) => seat.player === player);
}

export function isMember(talk: Talk, player: PlayerRecord): boolean {
  return seatOf(talk, player)?.standing === 'in';
}

export function removeMember(talk: Talk, player: PlayerRecord, now: Date): void {
  // Must run before the seat is removed, as isMember looks for it. Someone who was only asked gets
  // no entry, as they never saw the messages.
  if (isMember(talk, player)) talk.formerMembers.set(player, now);
  talk.seats = talk.seats.filter((seat) => seat.player !== player);
}

/**
 * True if the player has seen the message: former members may still have it on their screen, and must be able to report
 * it.
 */
export function hasBeenShown(talk: Talk, { time }: Message, player: PlayerRecord): boolean {
  const leftAt = talk.formerMembers.get(player);
  // A message sent at the very moment of leaving still counts: after leaving at 12:00, one from
  // 12:00 was shown and one from 12:01 wasn't. Without an entry the answer is false.
  return isMember(talk, player) || (leftAt !== undefined && time <= leftAt);
}

/** Removes an erased player's messages, their name in previews and, in a group, their seat. */
export function forget(talk: Talk, player: PlayerRecord): void {
  talk.messages = talk.messages.filter(({ author }) => author !== player);
  for (const message of talk.messages) {
    // The player's card is rebuilt from scratch, so that the picture goes along with the name. The
    // id stays, and other cards are copied unchanged.
    message.shares = message.shares.map(({ kind, id, ...card }) =>
      kind === 'player' && id === player.id
        ? { kind, id, title: DELETED_PLAYER_NAME }
        : { kind, id, ...card },
    );
  }
  // A direct conversation keeps both seats, so the remaining player still has a peer to look up.
  if (talk.kind === 'dm') return;
  // Has to be read before the next line removes the seat, or the group would lose its owner
  // without an heir.
  const wasOwner = seatOf(talk, player)?.role === 'owner';
  talk.seats = talk.seats.filter((seat) => seat.player !== player);
  // The first member in seat order inherits, and only without members the first seat of any other
  // standing. With the seats asked, in, in, the second one becomes owner.
  const heir = talk.seats.find(({ standing }) => standing === 'in') ?? talk.seats[0];
  if (wasOwner && heir) heir.role = 'owner';
}

/** The other player's seat in a direct conversation. */
function otherSeat({ seats }: Talk, player: PlayerRecord): Seat | undefined {
  return seats.find((seat) => seat.player !== player);
}

/**
 * The order of the two players doesn't matter, nor does their standing: a conversation that one of
 * them has left is still found.
 */
export function isDirectBetween(talk: Talk, ...both: [PlayerRecord, PlayerRecord]): boolean {
  return talk.kind === 'dm' && both.every((player) => seatOf(talk, player));
}

/** True while the other player hasn't accepted the conversation. */
export function isPending(talk: Talk, player: PlayerRecord): boolean {
  // In a group this is false instead of a standing, so groups are never pending. A peer who has
  // left doesn't make it pending either.
  const standing = talk.kind === 'dm' && otherSeat(talk, player)?.standing;
  return standing === 'asked' || standing === 'declined';
}

/**
 * The limit holds only while the request is open. Once the other player is in, isPending is false
 * and the number of messages no longer matters.
 */
export function isQuotaUsed(talk: Talk, player: PlayerRecord): boolean {
  const own = talk.messages.filter(({ author }) => author === player);
  return isPending(talk, player) && own.length >= PENDING_REQUEST_MESSAGE_LIMIT;
}

const membersOf = ({ seats }: Talk) => seats.filter(({ standing }) => standing === 'in');

function headFor(player: PlayerRecord, talk: Talk): Pick<Conversation, 'id' | 'kind' | 'title' | 'peer'> {
  const { id, kind, title } = talk;
  const peer = kind === 'dm' ? otherSeat(talk, player)?.player : null;
  return {
    id,
    kind,
    title,
    ...(peer && { peer: { displayName: peer.displayName, avatarUrl: peer.avatarUrl } }),
  };
}

/**
 * A direct conversation whose request is still open has a memberCount of 1, as only seats that are
 * in are counted.
 */
export function asListed(player: PlayerRecord, talk: Talk): Conversation {
  const own = seatOf(talk, player);
  return {
    ...headFor(player, talk),
    memberCount: membersOf(talk).length,
    role: own?.role ?? 'member',
    unreadCount: own?.unread ?? 0,
    pendingOutgoing: isPending(talk, player),
  };
}

export function asOpened(player: PlayerRecord, talk: Talk): OpenConversation {
  // Both players of a direct conversation are listed even if one was only asked or has left. A
  // group shows only those who are in.
  const seats = talk.kind === 'dm' ? talk.seats : membersOf(talk);
  return {
    ...headFor(player, talk),
    members: seats.map(({ player: { id, displayName }, role }) => ({ playerId: id, displayName, role })),
    myRole: seatOf(talk, player)?.role ?? 'member',
    allowMemberInvite: talk.allowMemberInvite,
  };
}

/** The player who sent the request. In a group that is always the owner. */
export function askerOf(talk: Talk, player: PlayerRecord): PlayerRecord {
  // Seats in a direct conversation are plain members unless given another role, so there the other
  // player is the asker. The player themselves is the last resort if no other seat exists.
  const asker = talk.seats.find(({ role }) => role === 'owner') ?? otherSeat(talk, player);
  return asker?.player ?? player;
}

export function asRequest(
  player: PlayerRecord,
  talk: Talk,
  sharedHouses: (other: PlayerRecord) => number,
): MessageRequest {
  const requester = askerOf(talk, player);
  return {
    conversationId: talk.id,
    kind: talk.kind,
    title: talk.title,
    requester: summaryOf(requester),
    waiting: seatOf(talk, player)?.unread ?? 0,
    sharedHouses: sharedHouses(requester),
  };
}

/**
 * The names come from the player records at the time of the call, so a renamed player appears
 * under the new name in old messages too. `kind` is present only for announcements.
 */
export function asSent(talk: Talk, message: Message): ConversationMessage {
  const { id, author, text, mentioned, shares, time, isAnnouncement } = message;
  return {
    id,
    conversationId: talk.id,
    playerId: author.id,
    sender: author.displayName,
    text,
    meta: {
      mentions: mentioned.map(({ id, displayName }) => ({ playerId: id, name: displayName })),
      shares: [...shares],
    },
    time: time.toISOString(),
    ...(isAnnouncement && { kind: 'announcement' }),
  };
}
