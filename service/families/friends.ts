/*
 * Keeps friendships in memory and answers for the signed-in player who their friends are, who
 * wants to be one and who is around. A friendship is stored as two bonds, one for each side, under
 * a shared id. The routes start from the player's own bonds, so nobody reads or changes the other
 * side. Presence is not stored with them but put together from other families on each request.
 */
import { randomUUID } from 'node:crypto';
import type { Friend, FriendPresence, FriendRequest, FriendsPresence } from '#shared/api/friends';
import type { PlayerRecord } from '#shared/api/players';
import { MINUTE_MS } from '#shared/lib/dates';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players, summaryOf } from '../players/players';
import { presence } from '../realtime/presence';
import { liveGames } from './live-games';
import { lookingForGroup } from './looking-for-group';

/** A friendship as one of the two sees it. */
interface Bond {
  friendshipId: string;
  player: PlayerRecord;
  friend: PlayerRecord;
  favorite: boolean;
}

export function friends({ http, use }: Ground) {
  const { now } = use(clock);
  const { cast } = use(players);
  const { isOnline } = use(presence);
  const { gameOf, start } = use(liveGames);
  const { isLookingFor } = use(lookingForGroup);
  const { member } = use(sessions);

  const bonds: Bond[] = [];
  // Adds both directions at once; with one alone, the friendship would be missing from the other
  // player's list. The favourite mark goes to the first player's side only.
  function befriend(player: PlayerRecord, friend: PlayerRecord, favorite = false): void {
    const friendshipId = randomUUID();
    bonds.push({ friendshipId, player, friend, favorite });
    bonds.push({ friendshipId, player: friend, friend: player, favorite: false });
  }
  befriend(cast.juniper, cast.otto, true);
  for (const friend of [cast.marlo, cast.pim, cast.saffron, cast.thistle]) befriend(cast.juniper, friend);
  start(cast.otto, { connected: true, opponents: ['SirReginaldRoll'], reconnectExpiresAt: null });

  const requests = [{ id: randomUUID(), sender: cast.newt, receiver: cast.juniper }];
  // A fixed time, 300 minutes (5 hours) before the service started; players without an entry get
  // null.
  const lastSeen = new Map([[cast.saffron, new Date(now().getTime() - 300 * MINUTE_MS).toISOString()]]);

  // Returns the stored bonds themselves, not copies, which is what lets the favourite route change
  // them.
  const bondsOf = (player: PlayerRecord) => bonds.filter((bond) => bond.player === player);

  // Describes the far side of the bond, with the rating added to the usual summary.
  const asFriend = ({ friendshipId, favorite, friend }: Bond): Friend => ({
    friendshipId,
    favorite,
    player: { ...summaryOf(friend), skillRating: friend.eloRating },
  });

  const presenceOf = (player: PlayerRecord): FriendPresence => ({
    online: isOnline(player),
    inGame: gameOf(player),
    lfg: isLookingFor(player),
    lastSeenAt: lastSeen.get(player) ?? null,
  });

  http.get('/api/friends', member, (c) => c.json<Friend[]>(bondsOf(c.var.account.player).map(asFriend)));

  http.get('/api/friends/requests', member, (c) => {
    // Only the receiver sees a request here; its sender gets no entry.
    const incoming = requests.filter(({ receiver }) => receiver === c.var.account.player);
    return c.json<FriendRequest[]>(incoming.map(({ id, sender }) => ({ id, sender: summaryOf(sender) })));
  });

  http.get('/api/friends/presence', member, (c) => {
    // Pairs of id and presence become an object keyed by friend; without friends it is empty.
    const entries = bondsOf(c.var.account.player).map(({ friend }) => [friend.id, presenceOf(friend)]);
    return c.json<FriendsPresence>(Object.fromEntries(entries));
  });

  http.patch('/api/friends/:id/favorite', member, async (c) => {
    const { favorite } = await bodyFields(c);
    // The id alone fits two bonds, so the search is limited to the player's own. That picks the
    // right side and gives outsiders a 404.
    const bond = bondsOf(c.var.account.player).find(({ friendshipId }) => friendshipId === c.req.param('id'));
    if (!bond) throw new Refusal(404, 'You are no friends.');
    // Anything but a literal true, even a missing field or the text 'true', clears the mark.
    bond.favorite = favorite === true;
    return c.json<Friend>(asFriend(bond));
  });
}
