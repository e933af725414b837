/*
 * Opens, lists, changes and ends direct conversations and groups, and handles the requests that
 * players who aren't friends receive. The state of a player in a conversation is the standing of
 * their seat: 'asked' waits for an answer, 'in' takes part, 'declined' and 'left' are out. New
 * seats for others come from seatFor, and a new conversation is added to the book before tellAsked
 * notifies anyone. Refusals also live in turnedAway, outside the conversations, and have to be
 * kept in step with the seats.
 */
import type {
  Conversation,
  MessageRequest,
  MessageRequestsAnswer,
  NewConversationAnswer,
  OpenConversation,
} from '#shared/api/conversations';
import type { PlayerRecord } from '#shared/api/players';
import { CHAT_TITLE_MAX } from '#shared/chat/message-limits';
import { HOUR_MS } from '#shared/lib/dates';
import { cutText, textOf } from '#shared/lib/texts';
import { bans } from '../../accounts/bans';
import { sessions } from '../../accounts/sessions';
import { attemptLimit } from '../../core/attempt-limit';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields } from '../../core/request-body';
import { houseBook } from '../../houses/house-book';
import { isErased } from '../../players/erased-players';
import { players } from '../../players/players';
import { rootNamespace } from '../../realtime/root-namespace';
import { friends } from '../friends';
import { messages } from './messages';
import { talkBook } from './talk-book';
import {
  askerOf,
  asListed,
  asOpened,
  asRequest,
  isDirectBetween,
  isPending,
  newSeat,
  newTalk,
  removeMember,
  type Seat,
  seatOf,
  type Talk,
} from './talks';

/**
 * Somebody without a seat has no role and is refused just like an ordinary member.
 */
function requireOwner(talk: Talk, player: PlayerRecord): void {
  if (seatOf(talk, player)?.role !== 'owner') throw new Refusal(403, 'Only the owner can do this.');
}

/** The key of a message request from one player to another. */
const askOf = (asker: PlayerRecord, asked: PlayerRecord) => `${asker.id} to ${asked.id}`;

/** Direct conversations and groups: who is in them, and requests to join. */
export function conversations({ http, use }: Ground) {
  const { now } = use(clock);
  const { find } = use(players);
  const { member, verified } = use(sessions);
  const { areFriends, onBefriended } = use(friends);
  const { of: housesOf } = use(houseBook);
  const { io } = use(rootNamespace);
  const { send, shutOut } = use(messages);
  const { spoken } = use(bans);
  const book = use(talkBook);
  /**
   * Keys of declined requests. They are kept even if the sender deletes the conversation, so that a new one can't ask
   * again.
   */
  const turnedAway = new Set<string>();
  /** Limits repeated requests to the same player. */
  const asks = attemptLimit(now, { most: 5, withinMs: HOUR_MS });

  /** The checked title in the body; empty when there is none. */
  const titleIn = (player: PlayerRecord, value: unknown) =>
    textOf(value).trim() && cutText(spoken(player, value), CHAT_TITLE_MAX);

  /**
   * Friends join at once, others receive a request. After declining one, a player is never shown requests of the same
   * sender again.
   */
  function seatFor(player: PlayerRecord, inviter: PlayerRecord): Seat {
    // Friendship is checked first, so an old refusal can't keep friends apart.
    if (areFriends(player, inviter)) return newSeat(player);
    // The sender gets no error, and no event goes out, since tellAsked skips declined seats.
    if (turnedAway.has(askOf(inviter, player))) return newSeat(player, { standing: 'declined' });
    // Only requests that will really be shown are counted, at most five an hour for the same
    // sender and receiver. Friends and declined requests don't use up the limit.
    asks.count(askOf(inviter, player));
    return newSeat(player, { standing: 'asked' });
  }

  function tellAsked({ seats }: Talk): void {
    for (const { player, standing } of seats) if (standing === 'asked') io.to(player.id).emit('chat:request');
  }

  // Both steps are needed. Membership is checked when a window joins the room, not for each
  // message it receives, so without shutOut an open window would go on hearing the conversation.
  function removeSeat(talk: Talk, player: PlayerRecord): void {
    removeMember(talk, player, now());
    shutOut(player, talk);
  }

  http.get('/api/conversations', member, (c) => {
    const { player } = c.var.account;
    return c.json<Conversation[]>(book.of(player, 'in').map((talk) => asListed(player, talk)));
  });

  http.get('/api/conversations/requests', member, (c) => {
    const { player } = c.var.account;
    // Counts the houses that both players belong to, which is shown along with the request.
    const housesWith = (other: PlayerRecord) =>
      housesOf(player).filter(({ members }) => members.has(other)).length;
    const requests = book
      .of(player, 'asked')
      .map((talk): MessageRequest => asRequest(player, talk, housesWith));
    return c.json<MessageRequestsAnswer>({ requests });
  });

  function answerRequest(player: PlayerRecord, id: string, isAccepted: boolean): void {
    // Only seats that still wait for an answer are searched, so answering the same request twice
    // ends in a 404 the second time.
    const talk = book.of(player, 'asked').find((candidate) => candidate.id === id);
    const own = talk && seatOf(talk, player);
    if (!own) throw new Refusal(404, 'This request is gone.');
    own.standing = isAccepted ? 'in' : 'declined';
    // A refusal is remembered by sender and receiver, and the sender isn't told: the return skips
    // the events below.
    if (!isAccepted) {
      turnedAway.add(askOf(askerOf(talk, player), player));
      return;
    }
    for (const seat of talk.seats) if (seat !== own) io.to(seat.player.id).emit('chat:request:accepted');
  }

  // The pattern lets only the two words through, so whatever isn't 'accept' here is 'reject'.
  http.post('/api/conversations/:id/requests/:answer{accept|reject}', member, (c) => {
    const { id, answer } = c.req.param();
    answerRequest(c.var.account.player, id, answer === 'accept');
    return c.body(null, 204);
  });

  // Becoming friends accepts open and declined requests between the two.
  onBefriended((...both) => {
    const [one, other] = both;
    // Either of the two may have declined the other, so the keys of both directions are removed.
    turnedAway.delete(askOf(one, other));
    turnedAway.delete(askOf(other, one));
    // Only the direct conversation is opened up. Requests to join a group still need their own
    // answer.
    const talk = book.find((candidate) => isDirectBetween(candidate, ...both));
    const open = talk?.seats.filter(({ standing }) => standing === 'asked' || standing === 'declined') ?? [];
    // The filtered list holds the seats of the conversation themselves, so this changes the
    // conversation. Its length stays the same, and the next line can still tell whether there was
    // anything to accept.
    for (const seat of open) seat.standing = 'in';
    if (open.length > 0) for (const { id } of both) io.to(id).emit('chat:request:accepted');
  });

  // Returns the one direct conversation of the two players, creating it if needed. Calling it
  // again is harmless, which lets tell use it before each message.
  function openDirect(player: PlayerRecord, other: PlayerRecord): Talk {
    const known = book.find((talk) => isDirectBetween(talk, player, other));
    const own = known && seatOf(known, player);
    if (!known || !own) {
      const talk = newTalk({
        kind: 'dm',
        seats: [newSeat(player), seatFor(other, player)],
        createdAt: now(),
      });
      book.add(talk);
      tellAsked(talk);
      return talk;
    }
    // The player has to accept or reject the open request first; otherwise this would accept it
    // silently.
    if (own.standing === 'asked') {
      throw new Refusal(409, 'This player has written to you.', 'REQUEST_INCOMING');
    }
    // Writing to someone again brings back a conversation that the player left or declined. It
    // also lifts their refusal of the other player, whose later requests are shown again.
    own.standing = 'in';
    turnedAway.delete(askOf(other, player));
    return known;
  }

  http.post('/api/conversations', verified, async (c) => {
    const { player } = c.var.account;
    const { memberIds, ...body } = await bodyFields(c);
    const ids: readonly unknown[] = Array.isArray(memberIds) ? memberIds : [];
    const others = [...new Set(ids.map((id) => find(textOf(id))))].filter((other) => other !== null);
    const [other] = others;
    // The list is shorter than the ids if one is unknown or given twice: two equal ids leave one
    // player, and 1 < 2 is refused. An empty or missing list fails because there is no first
    // player.
    if (!other || others.length < ids.length || others.includes(player) || others.some(isErased)) {
      throw new Refusal(404, 'There is no such player.');
    }
    const title = titleIn(player, body.title);
    // A title makes a group even with a single other player; without one, the same body opens the
    // direct conversation.
    if (others.length === 1 && !title) {
      const talk = openDirect(player, other);
      return c.json<NewConversationAnswer>({ id: talk.id, pending: isPending(talk, player) }, 201);
    }
    const seats = [newSeat(player, { role: 'owner' }), ...others.map((one) => seatFor(one, player))];
    const talk = newTalk({ kind: 'group', title: title || 'Group Chat', seats, createdAt: now() });
    book.add(talk);
    tellAsked(talk);
    return c.json<NewConversationAnswer>({ id: talk.id, pending: false }, 201);
  });

  http.get('/api/conversations/:id', member, (c) => {
    const { player } = c.var.account;
    return c.json<OpenConversation>(asOpened(player, book.joined(player, c.req.param('id'))));
  });

  http.post('/api/conversations/:id/read', member, (c) => {
    const { player } = c.var.account;
    const own = seatOf(book.joined(player, c.req.param('id')), player);
    if (own) own.unread = 0;
    return c.body(null, 204);
  });

  http.patch('/api/conversations/:id', member, async (c) => {
    const { player } = c.var.account;
    const talk = book.joined(player, c.req.param('id'));
    requireOwner(talk, player);
    const { title, allowMemberInvite } = await bodyFields(c);
    // A missing or blank title keeps the present one, so the invite setting can be changed alone.
    talk.title = titleIn(player, title) || talk.title;
    if (typeof allowMemberInvite === 'boolean') talk.allowMemberInvite = allowMemberInvite;
    return c.body(null, 204);
  });

  http.delete('/api/conversations/:id', member, (c) => {
    const { player } = c.var.account;
    const talk = book.joined(player, c.req.param('id'));
    requireOwner(talk, player);
    // Deleting means removing every member. The conversation stays in the book, so former members
    // can still report what they have seen there.
    for (const seat of talk.seats) removeSeat(talk, seat.player);
    return c.body(null, 204);
  });

  http.post('/api/conversations/:id/invite', verified, async (c) => {
    const { player } = c.var.account;
    const talk = book.joined(player, c.req.param('id'));
    // In a group that allows it, any member may invite; in all other cases only an owner.
    if (talk.kind === 'dm' || !talk.allowMemberInvite) requireOwner(talk, player);
    const invited = find(textOf((await bodyFields(c)).playerId));
    if (!invited) throw new Refusal(404, 'There is no such player.');
    // Any seat counts, even a declined one, so nobody is asked twice into the same group. The body
    // has been read by now, and nothing waits between this check and adding the seat, so two
    // invitations at once can't both pass.
    if (seatOf(talk, invited)) throw new Refusal(409, 'This player has been invited already.');
    talk.seats = [...talk.seats, seatFor(invited, player)];
    // The copy holds just the new seat. With the full list, players who were asked earlier would
    // be notified again.
    tellAsked({ ...talk, seats: talk.seats.slice(-1) });
    return c.body(null, 201);
  });

  /** Players can remove themselves; only the owner can remove others. */
  http.delete('/api/conversations/:id/members/:playerId', member, (c) => {
    const { player } = c.var.account;
    const { id, playerId } = c.req.param();
    const talk = book.joined(player, id);
    const seat = talk.seats.find((candidate) => candidate.player.id === playerId);
    if (!seat) throw new Refusal(404, 'This player is not in the conversation.');
    if (seat.player !== player) requireOwner(talk, player);
    else if (seat.role === 'owner') throw new Refusal(409, 'Delete the chat instead: it is yours.');
    // A direct conversation keeps the seat, so that a new message can bring the player back. In a
    // group the seat is removed, and a return takes a new invitation.
    if (talk.kind === 'dm') seat.standing = 'left';
    else removeSeat(talk, seat.player);
    return c.body(null, 204);
  });

  return {
    answerRequest,
    /** Sends a direct message to a friend in the player's name. */
    tell(player: PlayerRecord, friend: PlayerRecord, text: string): void {
      send(player, openDirect(player, friend).id, text);
    },
  };
}
