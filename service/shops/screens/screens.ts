/*
 * Registers the routes by which a member lists, pairs, changes, messages and removes the screens
 * of a shop. The handlers look up the shop or screen in the shop book with the player's id, run
 * their checks, and only then change the objects in memory. Pairing joins two sides: the TV entry
 * kept by `tvs` and the shop's list get the same screen object. A change made here therefore
 * reaches the TV the next time it requests its page.
 */
import {
  PairScreenBody,
  ScreenChanges,
  type ScreenMessageAnswer,
  type ScreenRecord,
  type ScreensAnswer,
} from '#shared/api/screens';
import { normalizePairCode, PAIR_CODE_TTL_MS } from '#shared/displays/pair-code';
import { sessions } from '../../accounts/sessions';
import { attemptLimit } from '../../core/attempt-limit';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readBody } from '../../core/request-body';
import type { Shop } from '../shop';
import { shopBook } from '../shop-book';
import { newScreen } from './new-screen';
import { readMessage } from './read-message';
import { screenRecord } from './screen';
import { readScreenName } from './screen-name';
import { tvs } from './tvs';

/** A shop's screens: pairing, design and messages. */
export function screens({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { shopFor, screenFor } = use(shopBook);
  const { showing } = use(tvs);
  // Attempts are counted by player id, so trying codes in several shops draws on the same 10.
  const pace = attemptLimit(now, { most: 10, withinMs: PAIR_CODE_TTL_MS });

  // A revoked screen stays in the list but frees its place: three screens, one of them with
  // `revokedAt`, count as 2.
  const countedIn = (shop: Shop) => shop.screens.filter(({ revokedAt }) => !revokedAt).length;

  http.get('/api/shops/:id/screens', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'screens.manage');
    return c.json<ScreensAnswer>({
      screens: shop.screens.map((screen) => screenRecord(screen, now())),
      allowance: shop.screenAllowance,
      used: countedIn(shop),
    });
  });

  http.post('/api/shops/:id/screens/pair', member, async (c) => {
    const { player } = c.var.account;
    const { code, name, theme, layout } = await readBody(c, PairScreenBody);
    const shop = shopFor(c.req.param('id'), player.id, 'screens.manage');
    // Comes before the count, so that a name refused here costs no attempt.
    const given = readScreenName(name);
    // Must come before the code is looked up, because wrong codes have to count as well.
    pace.count(player.id);
    if (countedIn(shop) >= shop.screenAllowance) throw new Refusal(409, 'limit_reached');
    const tv = showing(normalizePairCode(code));
    if (!tv) throw new Refusal(404, 'No TV shows this code.');
    // The TV and the shop's list both need this object: `callOf` in `tvs` treats a screen that is
    // not in the list as gone and returns the TV to a pairing code.
    tv.screen = newScreen(shop, { name: given, theme, layout, lastSeenAt: now() });
    shop.screens.push(tv.screen);
    // Success clears the count, so that setting up many TVs in a row does not reach the limit.
    pace.forget(player.id);
    return c.json<ScreenRecord>(screenRecord(tv.screen, now()), 201);
  });

  http.patch('/api/shops/:id/screens/:screen', member, async (c) => {
    const { name, ...changes } = await readBody(c, ScreenChanges);
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    const { adRotation, playlistId } = changes;
    const { adSlides, playlists } = screen.shop;
    if (adRotation?.slideIds.some((slide) => !adSlides.some(({ id }) => id === slide))) {
      throw new Refusal(400, 'unknown_slide');
    }
    // The playlist already set is accepted even if it has been deleted since, so a form that sends
    // it back unchanged can still be saved.
    if (playlistId && playlistId !== screen.playlistId && !playlists.some(({ id }) => id === playlistId)) {
      throw new Refusal(400, 'That playlist no longer exists.');
    }
    // `readScreenName` runs before anything is assigned, so a refused name leaves the screen as it
    // was. Without a name the last argument is `false`, which `Object.assign` ignores.
    Object.assign(screen, changes, name !== undefined && { name: readScreenName(name) });
    if (!screen.takeoverAllowed) screen.takeover = null;
    return c.json<ScreenRecord>(screenRecord(screen, now()));
  });

  http.delete('/api/shops/:id/screens/:screen', member, (c) => {
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    // Leaving the list is enough to disconnect the TV, which gets a new code at its next request.
    screen.shop.screens = screen.shop.screens.filter((other) => other !== screen);
    return c.body(null, 204);
  });

  http.put('/api/shops/:id/screens/:screen/message', member, async (c) => {
    const message = { ...readMessage(await bodyFields(c), now()), viaPass: false };
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    if (screen.revokedAt) throw new Refusal(409, 'This TV is disconnected. Pair it again to show a message.');
    screen.message = message;
    return c.json<ScreenMessageAnswer>({ message });
  });

  http.delete('/api/shops/:id/screens/:screen/message', member, (c) => {
    const screen = screenFor(c.req.param('id'), c.var.account.player.id, c.req.param('screen'));
    screen.message = null;
    return c.body(null, 204);
  });
}
