/*
 * Serves players in their dealings with shops that are public: following, browsing tournaments,
 * claiming a listing without staff and reporting wrong entries. A claim takes two calls: the first
 * mails a code to the shop's address, the second exchanges it for the primary ownership. Codes,
 * attempt counts and reports live in memory within this closure, and the reports are returned for
 * use by other parts of the service.
 */
import { randomInt } from 'node:crypto';
import type { ClaimAnswer, ShopTournamentsAnswer } from '#shared/api/shops';
import { DAY_MS, MINUTE_MS } from '#shared/lib/dates';
import { isOneOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { SHOP_CLAIM_MAX_CHARS, SHOP_CLAIM_MIN_CHARS, SHOP_CLAIM_REASONS } from '#shared/shops/shop-labels';
import { sessions } from '../accounts/sessions';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { outbox } from '../core/outbox';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { players } from '../players/players';
import { timeZoneOf } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import { newMember } from './new-shop';
import { seedShopReports } from './seeds/report-seeds';
import type { Shop } from './shop';
import { shopBook } from './shop-book';
import { newShopReport } from './shop-report';

const CODE_LIFETIME_MS = 15 * MINUTE_MS;

/** Calls for players who don't work at the shop: follow, tournaments, claim and report. */
export function shopVisitors({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { send } = use(outbox);
  const { shops, existingPublic } = use(shopBook);
  const { hostedAt } = use(tournamentBook);
  const claimPace = attemptLimit(now, { most: 5, withinMs: DAY_MS });
  // Covers the same span as a code's lifetime and is counted for each pair of shop and player.
  const guessPace = attemptLimit(now, { most: 5, withinMs: CODE_LIFETIME_MS });
  const reportPace = attemptLimit(now, { most: 10, withinMs: DAY_MS });
  const codes = new Map<string, { code: string; expiresAt: number }>();
  const reports = seedShopReports(use(players).cast, shops, now());

  http.post('/api/shops/:id/favorite', member, (c) => {
    // Followers are a set, so following twice counts once, and unfollowing without having followed
    // does nothing.
    existingPublic(c.req.param('id')).followers.add(c.var.account.player);
    return c.body(null, 204);
  });
  http.delete('/api/shops/:id/favorite', member, (c) => {
    existingPublic(c.req.param('id')).followers.delete(c.var.account.player);
    return c.body(null, 204);
  });

  http.get('/api/shops/:id/tournaments', (c) => {
    const shop = existingPublic(c.req.param('id'));
    // Demo tournaments are left out of the public list.
    const hosted = hostedAt(shop).filter(({ demo }) => !demo);
    return c.json<ShopTournamentsAnswer>({
      tournaments: hosted.map((tournament) => ({
        id: tournament.id,
        name: tournament.name,
        status: tournament.status,
        code: tournament.joinCode,
        timeZone: timeZoneOf(tournament),
        startsAt: tournament.startsAt?.toISOString() ?? null,
        entryType: tournament.entryFeeCents === null ? 'free' : 'paid',
        entryFee: tournament.entryFeeCents === null ? null : { cents: tournament.entryFeeCents },
        players: tournament.entrants.filter(({ isDropped }) => !isDropped).length,
        maxPlayers: tournament.playerCap,
        verified: tournament.host?.isVerified ?? false,
      })),
    });
  });

  // Both steps of a claim depend on this. Any staff entry blocks it, even an open invitation.
  function claimable(id: string): Shop {
    const shop = existingPublic(id);
    if (shop.staff.length > 0) throw new Refusal(409, 'This shop has an owner already.');
    if (!shop.email) throw new Refusal(409, 'This listing has no email address to send a code to.');
    return shop;
  }

  http.post('/api/shops/:id/claim', member, (c) => {
    const shop = claimable(c.req.param('id'));
    const { player } = c.var.account;
    // Counted after `claimable`, so a request for a shop that can't be claimed doesn't use up an
    // attempt.
    claimPace.count(player.id);
    // Draws 0 to 999999 and pads it to six digits: 42 becomes "000042". The code has to stay a
    // string, or its leading zeros would be lost.
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    // One code for each pair of shop and player: asking again replaces the earlier code, and a
    // code doesn't work for another player.
    codes.set(`${shop.id} ${player.id}`, { code, expiresAt: now().getTime() + CODE_LIFETIME_MS });
    send({
      to: shop.email,
      subject: `${player.displayName} wants to manage ${shop.name}`,
      text: `If that is you, enter this code: ${code}`,
    });
    return c.json<ClaimAnswer>({ email: shop.email });
  });

  http.post('/api/shops/:id/claim/verify', member, async (c) => {
    const shop = claimable(c.req.param('id'));
    const { player } = c.var.account;
    const key = `${shop.id} ${player.id}`;
    // Counted before the comparison, so wrong guesses use up attempts too.
    guessPace.count(key);
    const open = codes.get(key);
    const given = textOf((await bodyFields(c)).code).trim();
    // A code is already too old at the exact moment of its expiry. Missing, expired and wrong
    // codes get the same answer.
    if (!open || open.expiresAt <= now().getTime() || open.code !== given) {
      throw new Refusal(400, 'That code is wrong or too old.');
    }
    // A code works once. It is spent even if the check below then refuses the claim.
    codes.delete(key);
    // Check again: another player may have claimed the shop while the request body was read.
    claimable(shop.id).staff.push({ ...newMember(player, 'OWNER'), isPrimary: true });
    return c.body(null, 204);
  });

  http.post('/api/shops/:id/report', member, async (c) => {
    const shop = existingPublic(c.req.param('id'));
    const { player } = c.var.account;
    const { reason, description } = await bodyFields(c);
    const text = textOf(description).trim();
    if (!isOneOf(SHOP_CLAIM_REASONS, reason)) throw new Refusal(400, 'Say what is wrong.');
    // The length is measured without surrounding spaces, and both limits are themselves allowed.
    if (text.length < SHOP_CLAIM_MIN_CHARS || text.length > SHOP_CLAIM_MAX_CHARS) {
      throw new Refusal(400, `Use ${SHOP_CLAIM_MIN_CHARS} to ${SHOP_CLAIM_MAX_CHARS} characters.`);
    }
    // Counted after the checks, so a refused report doesn't use up one of the ten a day.
    reportPace.count(player.id);
    reports.push(newShopReport({ shop, by: player, reason, description: text, at: now() }));
    return c.body(null, 201);
  });

  // The array itself is handed out, so its holders also see reports that are added later.
  return { reports };
}
