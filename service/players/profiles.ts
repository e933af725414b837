/*
 * Serves the requests to search, read, create and change player profiles, including collections,
 * game knowledge and pictures. Signed-in players can read the profiles of others, with hidden
 * belongings emptied. Changes first compare the signed-in player with the id in the path, then
 * check the input, and write last. They change the stored record in place, so whoever holds the
 * same object sees the new values. Other features can register to be told when a collection has
 * changed.
 */
import type { AvatarAnswer, PlayerRecord } from '#shared/api/players';
import type { FoundPlayers } from '#shared/api/share-targets';
import { ALL_HEROES } from '#shared/codex/roster';
import { isOneOf } from '#shared/lib/records';
import { findByName } from '#shared/lib/search';
import { textOf } from '#shared/lib/texts';
import { KNOWLEDGE_LEVEL_KEYS } from '#shared/packs/knowledge-levels';
import { bans } from '../accounts/bans';
import { playerNames } from '../accounts/player-names';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { uploads } from '../core/uploads';
import { players, summaryOf } from './players';
import { changeProfile, readDisplayName } from './profile-changes';

const SEARCH_RESULTS_MAX = 20;

/** Refuses changes to another player's profile. */
export function requireOwn(player: PlayerRecord, id: string): void {
  // No player is looked up, so an id that belongs to nobody gets the same answer as somebody
  // else's.
  if (player.id !== id) throw new Refusal(403, 'This profile belongs to somebody else.');
}

/** True if the viewer may not see the player's decks and heroes. */
export const hidesBelongings = (player: PlayerRecord, viewer: PlayerRecord | undefined) =>
  player !== viewer && !player.shareDecksCollection;

export function profiles({ http, use }: Ground) {
  const { now } = use(clock);
  const { add, present, existing } = use(players);
  const { requireFree } = use(playerNames);
  const { spoken } = use(bans);
  const { member } = use(sessions);
  // Being a set, it calls a function once even if that was registered twice, in the order of
  // registration.
  const whenCollected = new Set<(player: PlayerRecord) => void>();

  // This route has to come before `/api/players/:id`, whose pattern also fits this path and would
  // take 'search' for an id.
  http.get('/api/players/search', member, (c) => {
    const found = findByName(present(), c.req.query('q') ?? '', ({ displayName }) => displayName);
    return c.json<FoundPlayers>(found.slice(0, SEARCH_RESULTS_MAX).map(summaryOf));
  });

  http.get('/api/players/:id', member, (c) => {
    const player = existing(c.req.param('id'));
    // The belongings are emptied in a copy. Emptying them on `player` itself would delete the
    // stored collection.
    return c.json<PlayerRecord>(
      hidesBelongings(player, c.var.account.player)
        ? { ...player, collection: [], collectionDates: {}, collectionPrivate: true }
        : player,
    );
  });

  /** This call needs no sign-in, so the new player has no account. */
  http.post('/api/players', async (c) => {
    const displayName = readDisplayName((await bodyFields(c)).displayName);
    // Nobody holds the new name yet, so null goes where a rename passes the player.
    requireFree(displayName, null);
    return c.json<PlayerRecord>(add({ displayName }), 201);
  });

  http.patch('/api/players/:id', member, async (c) => {
    const { account } = c.var;
    requireOwn(account.player, c.req.param('id'));
    const body = await bodyFields(c);
    // Trimmed in the same way as in `readDisplayName`, so that blanks around an unchanged name
    // don't count as a rename. An unchanged name skips the checks below, which lets muted players
    // save other fields. An empty name skips them too and is refused by `changeProfile`.
    const name = textOf(body.displayName).trim();
    // Other players see a new name at once, so muted players may not change theirs.
    if (name && name !== account.player.displayName)
      requireFree(spoken(account.player, name), account.player);
    // Runs after the name checks because it writes to the account; a name refused above must leave
    // the profile untouched.
    changeProfile(account, body);
    return c.json<PlayerRecord>(account.player);
  });

  http.put('/api/players/:id/collection', member, async (c) => {
    const { player } = c.var.account;
    requireOwn(player, c.req.param('id'));
    const { characterIds } = await bodyFields(c);
    if (!Array.isArray(characterIds)) throw new Refusal(400, 'Say which heroes you own.');
    const today = now().toISOString();
    // Going through the roster instead of the request drops duplicates and unknown heroes and
    // gives a fixed order: 'thor', 'monk', 'monk', 'gandalf' become 'monk', 'thor'.
    player.collection = ALL_HEROES.map(({ slug }) => slug).filter((slug) => characterIds.includes(slug));
    // The old dates are read before the assignment replaces them. Heroes that stay keep their
    // date, new ones get today's, and removed ones lose theirs, so a hero added again later starts
    // with a new date.
    player.collectionDates = Object.fromEntries(
      player.collection.map((slug) => [slug, player.collectionDates[slug] ?? today]),
    );
    // Called after both the heroes and their dates are set, so listeners see the finished
    // collection.
    for (const tell of whenCollected) tell(player);
    return c.json<PlayerRecord>(player);
  });

  http.patch('/api/players/:id/packs/:packId/knowledge', member, async (c) => {
    const { player, knowledgeLevels } = c.var.account;
    requireOwn(player, c.req.param('id'));
    const { knowledgeLevel } = await bodyFields(c);
    if (!isOneOf(KNOWLEDGE_LEVEL_KEYS, knowledgeLevel)) {
      throw new Refusal(400, 'Say how well you know the game.');
    }
    // The level is kept on the account and not on the player record, so it isn't part of the
    // profile that others load.
    knowledgeLevels.set(c.req.param('packId'), knowledgeLevel);
    return c.body(null, 204);
  });

  http.post('/api/players/:id/avatar', member, async (c) => {
    const { player } = c.var.account;
    requireOwn(player, c.req.param('id'));
    const { file } = await c.req.parseBody();
    // The picture is stored before the player changes. If the upload is refused, this throws and
    // the old picture stays.
    const avatarUrl = await use(uploads).storeImage('avatars', file);
    player.avatarUrl = avatarUrl;
    return c.json<AvatarAnswer>({ avatarUrl });
  });

  return {
    /** Registers a function that is called when a player has changed their collection. */
    onCollected: (tell: (player: PlayerRecord) => void) => void whenCollected.add(tell),
  };
}
