/*
 * Keeps conversations in memory and shows each player their own side of them. A talk is stored
 * once with a seat per player, and a request is no separate record: it is a talk in which
 * somebody's seat has not accepted yet. The routes first turn talks into views for the signed-in
 * player, then split them by that player's own acceptance. Starting a direct talk reuses an
 * existing one between the same two players.
 */
import { randomUUID } from 'node:crypto';
import type {
  Conversation,
  MessageRequest,
  MessageRequestsAnswer,
  NewConversationAnswer,
} from '#shared/api/conversations';
import type { PlayerRecord } from '#shared/api/players';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players, summaryOf } from '../players/players';
import { rootNamespace } from '../realtime/root-namespace';
import { friends } from './friends';

/**
 * What differs between the players of one talk is kept here, so reading or accepting changes one
 * side alone.
 */
interface Seat {
  player: PlayerRecord;
  role: Conversation['role'];
  unread: number;
  /** Until then the conversation is only a request to this player. */
  hasAccepted: boolean;
}

interface Talk {
  id: string;
  kind: Conversation['kind'];
  title: string;
  seats: readonly Seat[];
}

/** A talk as one of its players has it; `other` is whom a direct one is with. */
interface View {
  talk: Talk;
  own: Seat;
  /**
   * In a group this is merely the first seat that isn't the player's own.
   */
  other: Seat;
}

/**
 * Players are compared by identity, so callers must pass the shared record and not a copy. Talks
 * without a seat for the player, or without anybody else, drop out.
 */
function viewsOf(player: PlayerRecord, talks: readonly Talk[]): View[] {
  return talks.flatMap((talk) => {
    const own = talk.seats.find((seat) => seat.player === player);
    const other = talk.seats.find((seat) => seat.player !== player);
    return own && other ? [{ talk, own, other }] : [];
  });
}

/**
 * The peer is given for direct talks alone, since `other` is an arbitrary member of a group. A
 * talk is pending for its sender while the other seat has not accepted.
 */
function asConversation({ talk, own, other }: View): Conversation {
  const isDirect = talk.kind === 'dm';
  const { displayName, avatarUrl } = other.player;
  return {
    id: talk.id,
    kind: talk.kind,
    title: talk.title,
    ...(isDirect && { peer: { displayName, avatarUrl } }),
    memberCount: talk.seats.length,
    role: own.role,
    unreadCount: own.unread,
    pendingOutgoing: isDirect && !other.hasAccepted,
  };
}

/**
 * The receiver's unread count serves as the number of waiting messages.
 */
function asRequest({ talk, own, other }: View): MessageRequest {
  return {
    conversationId: talk.id,
    kind: talk.kind,
    title: talk.title,
    requester: summaryOf(other.player),
    waiting: own.unread,
    sharedHouses: 0,
  };
}

export function conversations({ http, use }: Ground) {
  const { cast, find } = use(players);
  const { member } = use(sessions);
  const { areFriends } = use(friends);
  const { io } = use(rootNamespace);

  // Details override the defaults, so a plain seat is an accepted member with nothing unread.
  const seat = (player: PlayerRecord, details: Partial<Seat> = {}): Seat => ({
    player,
    role: 'member',
    unread: 0,
    hasAccepted: true,
    ...details,
  });
  const direct = (...seats: [Seat, Seat]): Talk => ({ id: randomUUID(), kind: 'dm', title: '', seats });

  const talks: Talk[] = [
    direct(seat(cast.juniper, { unread: 2 }), seat(cast.otto)),
    direct(seat(cast.juniper), seat(cast.marlo, { unread: 1 })),
    direct(seat(cast.juniper), seat(cast.gone)),
    direct(seat(cast.juniper), seat(cast.hollis, { hasAccepted: false })),
    direct(seat(cast.juniper, { unread: 1, hasAccepted: false }), seat(cast.newt)),
    {
      id: randomUUID(),
      kind: 'group',
      title: 'Thursday Night Critical Misses',
      seats: [
        seat(cast.juniper, { role: 'owner', unread: 7 }),
        seat(cast.otto),
        seat(cast.pim),
        seat(cast.thistle),
      ],
    },
  ];

  http.get('/api/conversations', member, (c) => {
    const views = viewsOf(c.var.account.player, talks);
    // Looks at the player's own seat only: a sender has accepted from the start and so sees the
    // talk at once, marked as pending.
    return c.json<Conversation[]>(views.filter(({ own }) => own.hasAccepted).map(asConversation));
  });

  http.get('/api/conversations/requests', member, (c) => {
    const views = viewsOf(c.var.account.player, talks);
    return c.json<MessageRequestsAnswer>({
      requests: views.filter(({ own }) => !own.hasAccepted).map(asRequest),
    });
  });

  /** Friends talk at once; anybody else has to accept first. */
  http.post('/api/conversations', member, async (c) => {
    const { player } = c.var.account;
    const { memberIds } = await bodyFields(c);
    // Exactly one member is accepted. A missing, empty or longer list leaves `otherId` undefined,
    // which ends in the 404 below, as does the player's own id.
    const [otherId] = Array.isArray(memberIds) && memberIds.length === 1 ? memberIds : [];
    const other = typeof otherId === 'string' ? find(otherId) : null;
    if (!other || other === player) throw new Refusal(404, 'There is no such player.');

    // From here on nothing is awaited, so two simultaneous calls can't both miss the talk and
    // create it twice.
    const known = viewsOf(player, talks).find(
      (view) => view.talk.kind === 'dm' && view.other.player === other,
    );
    const hasAccepted = areFriends(player, other);
    if (known && hasAccepted) {
      // What one has asked is answered by their friendship.
      known.own.hasAccepted = true;
      known.other.hasAccepted = true;
    }
    // Must follow the step above, or friends with an old request between them would still get this
    // refusal.
    if (known && !known.own.hasAccepted) {
      throw new Refusal(409, 'This player has written to you.', 'REQUEST_INCOMING');
    }
    // Asking again returns the existing talk with status 200; it stays pending until the other
    // side has accepted.
    if (known) return c.json<NewConversationAnswer>({ id: known.talk.id, pending: !known.other.hasAccepted });

    // The sender's seat is accepted by default; the other one is accepted at once only between
    // friends.
    const talk = direct(seat(player), seat(other, { hasAccepted }));
    talks.push(talk);
    // Sent after the talk is stored, so a receiver who reloads the requests on this event finds
    // it.
    if (!hasAccepted) io.to(other.id).emit('chat:request');
    return c.json<NewConversationAnswer>({ id: talk.id, pending: !hasAccepted }, 201);
  });
}
