/*
 * Keeps friendships and open friend requests in memory and offers the routes to search, ask,
 * answer, mark favourites and end a friendship. A request waits in one list until settle removes
 * it, and befriend then records the friendship in the other. Each friendship is stored as two
 * bonds, one for either player, with a shared id. All lookups compare player records by identity.
 * Other parts of the service use the returned functions and can listen for new friendships.
 */
import { randomUUID } from 'node:crypto';
import type {
  Friend,
  FriendPresence,
  FriendRequest,
  FriendSearchResult,
  FriendsPresence,
  NewFriendRequestAnswer,
  OpenFriendRequest,
} from '#shared/api/friends';
import type { PlayerRecord } from '#shared/api/players';
import { findByName } from '#shared/lib/search';
import { textOf } from '#shared/lib/texts';
import { ratingOf } from '#shared/stats/skill-rating';
import { accounts } from '../accounts/accounts';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { isErased } from '../players/erased-players';
import { players, summaryOf } from '../players/players';
import { presence } from '../realtime/presence';
import { liveGames } from '../rooms/live-games';
import { lookingForGroup } from './looking-for-group';

const SEARCH_RESULTS_MAX = 20;

/** One player's side of a friendship. */
interface Bond {
  /**
   * Shared by the two bonds of a friendship, so it identifies one of them only together with the
   * player.
   */
  friendshipId: string;
  player: PlayerRecord;
  friend: PlayerRecord;
  /**
   * Belongs to this side alone. The friend's bond has its own flag, and the friend is not told.
   */
  favorite: boolean;
}

/**
 * Exists only while it is open. Accepting and declining both remove it, so there is no status to
 * keep.
 */
interface Request {
  id: string;
  sender: PlayerRecord;
  receiver: PlayerRecord;
}

export function friends({ http, use }: Ground) {
  const { cast, present, find, onErased } = use(players);
  const { withEmail } = use(accounts);
  const { isOnline, lastSeenAt } = use(presence);
  const { playedBy, start } = use(liveGames);
  const { isLookingFor } = use(lookingForGroup);
  const { member, verified } = use(sessions);

  // Both lists are replaced on removal and extended in place on adding. Read them through these
  // variables each time, since a reference kept from earlier may be outdated.
  let bonds: Bond[] = [];
  let requests: Request[] = [];

  const befriendedListeners: ((player: PlayerRecord, friend: PlayerRecord) => void)[] = [];

  const bondsOf = (player: PlayerRecord) => bonds.filter((bond) => bond.player === player);
  const areFriends = (player: PlayerRecord, other: PlayerRecord) =>
    bondsOf(player).some(({ friend }) => friend === other);
  // Finds a request in either direction. The two players must differ: with the same player twice,
  // any request that involves this player would match. The search leaves the player out and the
  // request route refuses such a call beforehand.
  const requestBetween = (player: PlayerRecord, other: PlayerRecord) =>
    requests.find(({ sender, receiver }) =>
      [player, other].every((one) => one === sender || one === receiver),
    );

  // Adds both bonds and then tells the listeners once, with the players in the order given. It
  // does not look for an existing friendship, so callers must rule that out. The favourite flag
  // applies to the first player's side.
  function befriend(player: PlayerRecord, friend: PlayerRecord, favorite = false): void {
    const friendshipId = randomUUID();
    bonds.push({ friendshipId, player, friend, favorite });
    bonds.push({ friendshipId, player: friend, friend: player, favorite: false });
    for (const tell of befriendedListeners) tell(player, friend);
  }
  // The friendships of the cast are made before anybody can register a listener, so they are not
  // announced.
  befriend(cast.juniper, cast.otto, true);
  for (const friend of [cast.marlo, cast.pim, cast.saffron, cast.thistle, cast.wren]) {
    befriend(cast.juniper, friend);
  }
  start(cast.otto, { connected: true, opponents: ['SirReginaldRoll'], reconnectExpiresAt: null });

  const ask = (sender: PlayerRecord, receiver: PlayerRecord) =>
    requests.push({ id: randomUUID(), sender, receiver });
  ask(cast.newt, cast.juniper);
  ask(cast.basil, cast.juniper);

  // Removes both sides of each friendship and requests in both directions, so that no list refers
  // to an erased player any more.
  onErased((gone) => {
    bonds = bonds.filter(({ player, friend }) => player !== gone && friend !== gone);
    requests = requests.filter(({ sender, receiver }) => sender !== gone && receiver !== gone);
  });

  const asFriend = ({ friendshipId, favorite, friend }: Bond): Friend => ({
    friendshipId,
    favorite,
    player: { ...summaryOf(friend), skillRating: ratingOf(friend) },
  });

  const presenceOf = (player: PlayerRecord): FriendPresence => ({
    online: isOnline(player),
    inGame: playedBy(player),
    lfg: isLookingFor(player),
    lastSeenAt: lastSeenAt(player),
  });

  // Looks only among the player's own bonds. The id of a friendship between others gives the same
  // 404 as an id that does not exist.
  function bondOf(player: PlayerRecord, friendshipId: string): Bond {
    const bond = bondsOf(player).find((candidate) => candidate.friendshipId === friendshipId);
    if (!bond) throw new Refusal(404, 'You are no friends.');
    return bond;
  }

  /** Removes the request from the list. Only its receiver may answer it. */
  function settle(player: PlayerRecord, requestId: string): Request {
    // The receiver is part of the search, so a sender who tries to accept gets the same refusal as
    // for a request that is gone.
    const request = requests.find(({ id, receiver }) => id === requestId && receiver === player);
    if (!request) throw new Refusal(400, 'This request is settled already.');
    requests = requests.filter((other) => other !== request);
    return request;
  }

  http.get('/api/friends', member, (c) => c.json<Friend[]>(bondsOf(c.var.account.player).map(asFriend)));

  http.get('/api/friends/requests', member, (c) => {
    const { player } = c.var.account;
    // This variant also includes requests that the player has sent and gives ids only. Without it,
    // the answer has incoming requests with a summary of each sender.
    if (c.req.query('direction') === 'all') {
      const own = requests.filter(({ sender, receiver }) => [sender, receiver].includes(player));
      return c.json<OpenFriendRequest[]>(
        own.map(({ id, sender, receiver }) => ({ id, senderId: sender.id, receiverId: receiver.id })),
      );
    }
    const incoming = requests.filter(({ receiver }) => receiver === player);
    return c.json<FriendRequest[]>(incoming.map(({ id, sender }) => ({ id, sender: summaryOf(sender) })));
  });

  http.get('/api/friends/presence', member, (c) => {
    const entries = bondsOf(c.var.account.player).map(({ friend }) => [friend.id, presenceOf(friend)]);
    return c.json<FriendsPresence>(Object.fromEntries(entries));
  });

  /**
   * Searches by part of the name, or by the complete e-mail address, so that nobody can find out addresses by guessing.
   */
  http.get('/api/friends/search', member, (c) => {
    const { player } = c.var.account;
    const query = (c.req.query('q') ?? '').trim();
    if (query.length < 2) throw new Refusal(400, 'Type at least two letters.');
    // The player is left out here, and so is anybody whom present() does not return. The address
    // lookup below is held to the same list.
    const others = present().filter((other) => other !== player);
    const known = withEmail(query)?.player;
    // A match by address is the sole result. Otherwise the query is compared with display names,
    // so part of an address finds nobody unless a name matches it.
    const found =
      known && others.includes(known) ? [known] : findByName(others, query, ({ displayName }) => displayName);
    return c.json<FriendSearchResult[]>(
      found.slice(0, SEARCH_RESULTS_MAX).map((other) => ({
        ...summaryOf(other),
        isFriend: areFriends(player, other),
        isPending: requestBetween(player, other) !== undefined,
      })),
    );
  });

  http.post('/api/friends/request', verified, async (c) => {
    const { player } = c.var.account;
    // The body is awaited before any check. From here to the change nothing waits, so two
    // simultaneous requests cannot both pass the checks and create duplicates.
    const receiver = find(textOf((await bodyFields(c)).receiverId));
    if (!receiver || receiver === player || isErased(receiver))
      throw new Refusal(404, 'There is no such player.');
    if (areFriends(player, receiver)) throw new Refusal(409, 'You are friends already.');
    const open = requestBetween(player, receiver);
    // An open request from the player is a repetition. If one remains after this line, the other
    // player sent it, and asking back accepts it.
    if (open?.sender === player) throw new Refusal(409, 'You have asked this player already.');
    if (open) {
      // Works because the player is the receiver of the open request, as settle demands.
      settle(player, open.id);
      befriend(player, receiver);
    } else {
      ask(player, receiver);
    }
    // "open" still holds the request found earlier, even though settle has removed it from the
    // list. It therefore tells whether the players became friends at once.
    return c.json<NewFriendRequestAnswer>({ autoAccepted: open !== undefined }, 201);
  });

  function accept(player: PlayerRecord, requestId: string): void {
    // settle runs first as an argument. If it refuses, befriend is not reached and no friendship
    // arises.
    befriend(player, settle(player, requestId).sender);
  }

  http.patch('/api/friends/:id/accept', member, (c) => {
    accept(c.var.account.player, c.req.param('id'));
    return c.body(null, 204);
  });

  http.patch('/api/friends/:id/decline', member, (c) => {
    settle(c.var.account.player, c.req.param('id'));
    return c.body(null, 204);
  });

  http.patch('/api/friends/:id/favorite', member, async (c) => {
    const { favorite } = await bodyFields(c);
    const bond = bondOf(c.var.account.player, c.req.param('id'));
    // Anything but a literal true clears the flag, including a missing field or the text "true".
    bond.favorite = favorite === true;
    return c.json<Friend>(asFriend(bond));
  });

  http.delete('/api/friends/:id', member, (c) => {
    const { friendshipId } = bondOf(c.var.account.player, c.req.param('id'));
    // Filters by the shared id and not by the bond, so that the friendship ends for both players.
    bonds = bonds.filter((bond) => bond.friendshipId !== friendshipId);
    return c.body(null, 204);
  });

  return {
    areFriends,
    friendCount: (player: PlayerRecord) => bondsOf(player).length,
    onBefriended: (listener: (typeof befriendedListeners)[number]) => void befriendedListeners.push(listener),
    /** Accepts all friend requests to the player. For companions. */
    acceptEverybody(player: PlayerRecord): void {
      // Walks over a copy, since accept changes the list of requests meanwhile. With requests from
      // Newt and Basil to Juniper, both are accepted in that order.
      for (const { id, receiver } of [...requests]) if (receiver === player) accept(player, id);
    },
  };
}
