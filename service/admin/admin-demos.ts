/*
 * Lets moderators build demo tournaments filled with bots for approved shops, and list the ones
 * they can still run. A build request is validated, checked against the shop and the limits, and
 * only then turned into a tournament, which gets its entrants and, for pairs, its teams
 * afterwards. Each demo is removed by a timer after a day. Tournaments live in the shared
 * tournament book, so the limit on open demos is counted there.
 */
import type { DemoShopHit, DemoTournamentRow } from '#shared/api/demo-tournaments';
import { DAY_MS, HOUR_MS } from '#shared/lib/dates';
import { chunksOf } from '#shared/lib/lists';
import { matchesQuery } from '#shared/lib/search';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import {
  type DemoBuild,
  defaultDemoName,
  validateDemoBuild,
} from '#shared/tournament/setup/demo-tournaments';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { shopBook } from '../shops/shop-book';
import { drawRoster } from '../tournaments/bots';
import { guestName } from '../tournaments/guest-names';
import { newEntrant } from '../tournaments/new-tournament';
import { canSimulate } from '../tournaments/rights';
import { type Entrant, isClosed, type Tournament } from '../tournaments/tournament';
import { tournamentBook } from '../tournaments/tournament-book';
import { withoutHeroes } from '../tournaments/without-heroes';
import { staffCalls } from './staff-calls';

const LIVE_MAX = 5;
const SHOPS_SHOWN = 20;

function demoRow(tournament: Tournament): DemoTournamentRow {
  const { id, name, demo, format, status, entrants, rounds } = tournament;
  // Spreading null adds nothing, so `autoplay` is absent from the row unless a number of seconds
  // is set.
  return {
    id,
    name,
    shopName: demo?.shop.name ?? '',
    preset: format.preset,
    status,
    size: entrants.length,
    round: rounds.length,
    expiresAt: demo?.expiresAt.toISOString() ?? '',
    ...(demo?.autoplaySeconds && { autoplay: { seconds: demo.autoplaySeconds } }),
  };
}

/** Tournaments of bots that our staff builds to demonstrate the product to a shop. */
export function adminDemos({ http, use }: Ground) {
  const { now, after } = use(clock);
  const { moderator } = use(staffCalls);
  const { shops } = use(shopBook);
  const { all, create, remove } = use(tournamentBook);
  const pace = attemptLimit(now, { most: 20, withinMs: HOUR_MS });
  // A function rather than a list, so that a shop's status is read at each request.
  const approved = () => shops.filter(({ status }) => status === 'APPROVED');

  http.get('/api/tournament/demo/mine', moderator, (c) => {
    const own = all().filter((one) => canSimulate(one, c.var.account.player) && !isClosed(one));
    return c.json<DemoTournamentRow[]>(own.map(demoRow));
  });

  http.get('/api/tournament/demo/shops', moderator, (c) => {
    const found = approved().filter(({ name, city }) =>
      matchesQuery(`${name} ${city}`, c.req.query('q') ?? ''),
    );
    return c.json<DemoShopHit[]>(
      found.slice(0, SHOPS_SHOWN).map(({ id, name, city }) => ({ id, name, city })),
    );
  });

  /** The first seat is reserved for the member of our staff who builds the demo, if requested. */
  function seatsOf(tournament: Tournament, { size, staffSeat }: DemoBuild, staff: Entrant): Entrant[] {
    // The staff seat is part of the size: a demo for 8 has 7 bots if the seat is reserved and 8 if
    // it isn't.
    const bots = Array.from({ length: size - (staffSeat ? 1 : 0) }, (_, index) =>
      newEntrant({ name: guestName(index), isBot: true, isCheckedIn: true }),
    );
    const seats = staffSeat ? [staff, ...bots] : bots;
    // Each seat is copied to add its roster, so the entrant passed in as `staff` is not the object
    // that ends up in the tournament. The staff member's seat gets a drawn roster too.
    return seats.map((seat) => ({ ...seat, roster: drawRoster(tournament, Math.random) }));
  }

  http.post('/api/tournament/demo/build', moderator, async (c) => {
    const { player } = c.var.account;
    const check = validateDemoBuild(await bodyFields(c));
    if (!check.ok) throw new Refusal(400, check.error);
    const build = check.value;
    const shop = approved().find(({ id }) => id === build.shopId);
    if (!shop) throw new Refusal(404, 'There is no such shop.');
    // Closed demos don't count, so finishing one makes room for another. With five open, the sixth
    // is refused.
    const live = all().filter((one) => canSimulate(one, player) && !isClosed(one));
    if (live.length >= LIVE_MAX) throw new Refusal(409, 'demo_limit');
    // Counted after the checks above, so a request they refuse doesn't use up one of the 20 builds
    // an hour.
    pace.count(player.id);

    // The presets are shared by the whole service. Without the clone, a change to this
    // tournament's format would reach every later one built from the same preset.
    const preset = structuredClone(FORMAT_PRESETS_V2[build.preset].config);
    const format = build.heroRule ? withoutHeroes(preset) : preset;
    const tournament = create(
      {
        name: build.name ?? defaultDemoName(shop.name),
        gameType: build.gameType,
        format,
        startsAt: now(),
        host: { shop, isVerified: true },
        demo: { shop, autoplaySeconds: null, expiresAt: new Date(now().getTime() + DAY_MS) },
      },
      player,
    );
    const staff = newEntrant({ name: player.displayName, player, isCheckedIn: true });
    // The tournament has to exist by now, because drawing a roster takes it as an argument.
    tournament.entrants = seatsOf(tournament, build, staff);
    if (build.teamSize === 2) {
      // Teams hold the very objects in `entrants`, so they have to be formed after the seats are
      // final. Each name joins the members' first words: "Ann Lee" and "Bo Kim" become "Ann & Bo".
      tournament.teams = chunksOf(tournament.entrants, 2).map((members, index) => ({
        id: `${tournament.id}-${index}`,
        name: members.map(({ name }) => name.split(' ')[0]).join(' & '),
        members,
      }));
    }
    // The delay matches `expiresAt` above; changing one without the other would make the list show
    // a wrong expiry.
    after(DAY_MS, () => remove(tournament));
    c.var.log('demo_built', 'tournament', tournament.id, tournament.name);
    return c.json({ id: tournament.id }, 201);
  });
}
