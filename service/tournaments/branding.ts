/*
 * Lets permitted members change a tournament's look and the shop that hosts it. Each route passes
 * `member` and then a check for one right, after which the handler finds the tournament in
 * `c.var`. Texts and switches arrive together and pictures one at a time, and both are written
 * straight into `branding`. A change of host goes through `moveTo` of the tournament book instead.
 * Success is answered with an empty 204.
 */
import { TOURNAMENT_ACCENTS } from '#shared/api/tournaments';
import { isOneOf } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { uploads } from '../core/uploads';
import { isBlocked } from '../shops/billing/shop-billing';
import { effectiveActions } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import { tournamentGate } from './gate';
import type { Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

const TAGLINE_MAX = 50;
const SPONSORS_MAX = 6;

/** A tournament's colours, pictures and host shop. */
export function branding({ http, use }: Ground) {
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { storeImage } = use(uploads);
  const { shopById } = use(shopBook);
  const { moveTo } = use(tournamentBook);

  http.put('/api/tournament/tournaments/:id/branding', member, allowed('branding.upload'), async (c) => {
    const { tagline, accent, useShopBranding, sponsorSlides } = await bodyFields(c);
    // The whole set is replaced on each request: an unknown accent becomes cyan, and a switch that
    // is left out or sent as the text "true" turns off.
    Object.assign(c.var.tournament.branding, {
      tagline: cutText(textOf(tagline).trim(), TAGLINE_MAX),
      accent: isOneOf(TOURNAMENT_ACCENTS, accent) ? accent : 'cyan',
      useShopBranding: useShopBranding === true,
      sponsorSlides: sponsorSlides === true,
    } satisfies Partial<Tournament['branding']>);
    return c.body(null, 204);
  });

  http.post(
    '/api/tournament/tournaments/:id/branding/:kind',
    member,
    allowed('branding.upload'),
    async (c) => {
      const kind = c.req.param('kind');
      // An unknown kind is refused before the body is read or an image is stored.
      if (!isOneOf(['banner', 'icon', 'sponsor'], kind)) throw new Refusal(404, 'There is no such picture.');
      const { file } = await c.req.parseBody();
      const url = await storeImage('tournaments', file);
      const { branding: look } = c.var.tournament;
      if (kind === 'banner') look.bannerUrl = url;
      else if (kind === 'icon') look.iconUrl = url;
      else if (look.sponsorUrls.length < SPONSORS_MAX) look.sponsorUrls.push(url);
      else throw new Refusal(409, `There is room for ${SPONSORS_MAX} sponsors.`);
      return c.body(null, 204);
    },
  );

  http.delete('/api/tournament/tournaments/:id/branding/:kind', member, allowed('branding.upload'), (c) => {
    const { branding: look } = c.var.tournament;
    const kind = c.req.param('kind');
    if (kind === 'banner') look.bannerUrl = null;
    if (kind === 'icon') look.iconUrl = null;
    // Sponsors are matched by their address, so a `url` that isn't in the list removes nothing and
    // still gets a 204.
    if (kind === 'sponsor') look.sponsorUrls = look.sponsorUrls.filter((url) => url !== c.req.query('url'));
    return c.body(null, 204);
  });

  http.put('/api/tournament/tournaments/:id/host-shop', member, allowed('event.settings'), async (c) => {
    const { shopId } = await bodyFields(c);
    const { tournament, account } = c.var;
    // Only an explicit null removes the host. A missing `shopId` is not null, so it goes through
    // the lookup.
    const shop = shopId === null ? null : shopById(textOf(shopId));
    if (shopId !== null && !shop) throw new Refusal(404, 'There is no such shop.');
    // Naming the present host again changes nothing, so its `isVerified` stays as it is.
    if (tournament.host && tournament.host.shop === shop) return c.body(null, 204);
    if (tournament.event && !tournament.bringsEvent)
      throw new Refusal(409, `This tournament belongs to an event of ${tournament.event.shop.name}.`);
    if (shop && isBlocked(shop)) throw new Refusal(409, 'shop_billing_blocked');
    // This holds for removing the host as well as for changing it, and a fee of 0 counts as a fee.
    if (tournament.entryFeeCents !== null)
      throw new Refusal(409, 'Clear the entry fee first: the shop takes it.');
    // Staff who may approve such requests at the shop don't need an approval for their own.
    const isVerified = shop && effectiveActions(shop, account.player.id).includes('tournamentTag.review');
    moveTo(tournament, shop && { shop, isVerified: isVerified === true });
    return c.body(null, 204);
  });
}
