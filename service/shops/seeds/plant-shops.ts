/*
 * Turns the seed tables into complete shop records held in memory. The shops are built first,
 * because each later loop looks its shop up by id and pushes events, series, screens,
 * announcements, releases, pictures or playlists into that shop's lists. Dates are counted from
 * the single `now` that is passed in, and those with a clock time are worked out in the shop's own
 * time zone. People are taken from `cast`, so a seed only has to name them.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { MediaItem } from '#shared/api/shop-ads';
import { PLAYLIST_SECONDS_DEFAULT } from '#shared/displays/screen-limits';
import { EVERY_DAY } from '#shared/displays/weekday-mask';
import { DAY_MS, daysLater, HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import type { ShopRole } from '#shared/permissions/domains';
import type { WeeklyHours } from '#shared/shops/opening-hours';
import { dayIn, zonedWallToUtc } from '#shared/times/wall-times';
import { shopTimeZone } from '#shared/times/zones';
import type { uploads } from '../../core/uploads';
import type { Cast } from '../../players/players';
import { guestName } from '../../tournaments/guest-names';
import { newEvent } from '../events/new-event';
import { newMember, newShop } from '../new-shop';
import { newScreen } from '../screens/new-screen';
import type { Registration, Screen, Shop, ShopEvent, StaffMember } from '../shop';
import { billingIn } from './billing-states';
import { ANNOUNCEMENT_SEEDS, RELEASE_SEEDS } from './content-seeds';
import { drawPoster, drawSign, type Sign } from './draw-sign';
import { EVENT_SEEDS, type EventSeed, SERIES_SEEDS } from './event-seeds';
import { MEDIA_SEEDS, type MediaSeed, PLAYLIST_SEEDS } from './media-seeds';
import { SCREEN_SEEDS, type ScreenSeed } from './screen-seeds';
import { PLACES, SHOP_SEEDS, type ShopSeed } from './shop-seeds';

interface Soil {
  cast: Cast;
  now: Date;
  storePng: ReturnType<typeof uploads>['storePng'];
}

/**
 * Shared by three weekdays, and through `HOURS` by every approved shop.
 */
const EVENING = [{ open: '12:00', close: '22:00' }];
/**
 * Monday has no entry. On Friday and Saturday the closing time of 01:00 is earlier than the
 * opening time, so it belongs to the following day.
 */
const HOURS: WeeklyHours = {
  tue: EVENING,
  wed: EVENING,
  thu: EVENING,
  fri: [{ open: '12:00', close: '01:00' }],
  sat: [{ open: '10:00', close: '01:00' }],
  sun: [{ open: '10:00', close: '20:00' }],
};

/** Creates the sample shops from the seed tables in this folder. */
export function plantShops({ cast, now, storePng }: Soil): Shop[] {
  // The helpers stand below the `return`. They can be called here because function declarations
  // are hoisted.
  const shops = SHOP_SEEDS.map(plantShop);
  const shopNamed = (id: string) => {
    const shop = shops.find((candidate) => candidate.id === id);
    // A misspelt shop id in a seed table stops the planting instead of silently losing the record.
    if (!shop) throw new Error(`There is no sample shop with the id ${id}`);
    return shop;
  };

  for (const seed of EVENT_SEEDS) {
    const shop = shopNamed(seed.shop);
    shop.events.push(plantEvent(seed, shop));
  }
  // `weekday` and `time` move into the rule, and the remaining fields are kept as they are. Every
  // sample series is weekly, lasts three hours and has no end.
  for (const { shop, weekday, time, ...series } of SERIES_SEEDS) {
    shopNamed(shop).series.push({
      ...series,
      rule: { freq: 'weekly', interval: 1, weekday, time, durationMinutes: 180 },
      startsOn: now.toISOString(),
      until: null,
      skips: [],
      active: true,
    });
  }
  for (const seed of SCREEN_SEEDS) {
    const shop = shopNamed(seed.shop);
    shop.screens.push(plantScreen(seed, shop));
  }
  // A missing day count gives null, and so does 0. With `endedDaysAgo` at 2 the announcement ended
  // at 21:00 shop time the day before yesterday.
  for (const { shop: shopId, title, body = '', isPinned = false, ...times } of ANNOUNCEMENT_SEEDS) {
    const shop = shopNamed(shopId);
    const { startsInDays, endedDaysAgo } = times;
    shop.announcements.push({
      id: randomUUID(),
      title,
      body,
      pinned: isPinned,
      startsAt: startsInDays ? timeAt(shop, startsInDays, '09:00') : null,
      endsAt: endedDaysAgo ? timeAt(shop, -endedDaysAgo, '21:00') : null,
      onScreens: true,
      onPage: true,
      createdAt: now.toISOString(),
    });
  }
  for (const { shop: shopId, name, inDays } of RELEASE_SEEDS) {
    const shop = shopNamed(shopId);
    // A bare calendar date without a time, unlike the start and end of an announcement.
    const releaseDate = dayAt(shop, inDays);
    shop.releases.push({ id: randomUUID(), name, releaseDate, mediaId: null });
  }
  for (const seed of MEDIA_SEEDS) {
    const { media, adSlides } = shopNamed(seed.shop);
    media.push(plantPicture(seed));
    if (seed.isSlide) {
      // `as const` keeps 'none' and 'cover' as literal types. Without it they would widen to
      // `string`.
      const look = { borderColor: '#000000', borderWidth: 0, depth: 'none', fit: 'cover' } as const;
      adSlides.push({ id: `${seed.id}-slide`, mediaId: seed.id, ...look });
    }
  }
  // Items have no start or end and run on every weekday, in the order in which the seed lists
  // them.
  for (const { shop: shopId, media, ...playlist } of PLAYLIST_SEEDS) {
    shopNamed(shopId).playlists.push({
      ...playlist,
      seconds: PLAYLIST_SECONDS_DEFAULT,
      items: media.map((mediaId) => ({ mediaId, startsAt: null, endsAt: null, days: EVERY_DAY })),
    });
  }
  return shops;

  function plantPicture({ id, shop, kind, title, sign }: MediaSeed): MediaItem {
    // The same id gives the same file name on each start, so the picture's URL stays stable.
    const name = createHash('md5').update(id).digest('hex');
    let drawn: Buffer | undefined;
    // The first call draws the poster and later calls return the same buffer, so the stored file
    // and `bytes` share one drawing.
    const draw = () => (drawn ??= drawPoster(sign, 640, 360));
    return {
      id,
      kind,
      title,
      url: storePng(`/uploads/shop-media/${shop}/${name}.png`, draw),
      mime: 'image/png',
      // A getter, as the picture is only drawn when somebody needs it.
      get bytes() {
        // Spreading or serialising the item reads this getter and so draws the picture.
        return draw().length;
      },
      expiresAt: null,
    };
  }

  /** The shop's local date, `inDays` from today. */
  function dayAt(shop: Shop, inDays: number): string {
    // "Today" depends on the zone. At 03:00 UTC on the 10th it is still the 9th in Chicago, so an
    // `inDays` of 1 gives the 10th there.
    return daysLater(dayIn(shopTimeZone(shop), now), inDays);
  }

  // Days are counted on the shop's calendar and the clock time is added afterwards, so 09:00 stays
  // 09:00 across a change to summer time. If the conversion yields nothing, the current time is
  // used.
  function timeAt(shop: Shop, inDays: number, time: string): string {
    return zonedWallToUtc(`${dayAt(shop, inDays)}T${time}`, shopTimeZone(shop)) ?? now.toISOString();
  }

  // `Object.entries` keeps the order of the seed, so the first name becomes the primary owner:
  // `marlo` in `crooked-lantern`, with `juniper` and `lou` as ordinary staff. Invited people
  // follow after the staff.
  function staffOf(seed: ShopSeed): StaffMember[] {
    const entriesOf = (roles: ShopSeed['staff']) => Object.entries(roles ?? {}) as [keyof Cast, ShopRole][];
    const staff = entriesOf(seed.staff).map(([name, role], index) => ({
      ...newMember(cast[name], role),
      isPrimary: index === 0,
    }));
    const by = staff[0]?.player;
    // An invitation needs a sender. In a shop without staff the invited people are therefore left
    // out.
    if (!by) return staff;
    const invited = entriesOf(seed.invited).map(([name, role]) => ({
      ...newMember(cast[name], role),
      invitation: { by, at: new Date(now.getTime() - DAY_MS) },
    }));
    return [...staff, ...invited];
  }

  // The drawing is handed over as a function, so `storePng` decides when it runs.
  function picturesOf(id: string, sign: Sign) {
    return {
      logoUrl: storePng(`/uploads/shops/${id}-logo.png`, () => drawSign(sign, 288, 288, 32)),
      bannerUrl: storePng(`/uploads/shops/${id}-banner.png`, () => drawSign(sign, 900, 300, 12)),
    };
  }

  function plantShop(seed: ShopSeed): Shop {
    const { id, name, address, place, sign, status = 'APPROVED', billing = 'ready' } = seed;
    const staff = staffOf(seed);
    // True for every status except APPROVED, so a rejected shop also has no website and no hours.
    const isNew = status !== 'APPROVED';
    // Optional parts are spread in only when the seed has them. Spreading `undefined` adds
    // nothing, so `newShop` decides what a shop without a sign or screen allowance gets. Without
    // staff, the name passed on for billing is empty.
    return newShop({
      ...PLACES[place],
      id,
      name,
      address,
      city: place,
      status,
      submittedAt: new Date(now.getTime() - 3 * DAY_MS),
      phone: '312-555-0117',
      email: seed.hasNoEmail ? '' : `hello@${id}.example`,
      website: isNew ? '' : `https://${id}.example`,
      description: seed.description ?? '',
      hours: isNew ? null : HOURS,
      categories: seed.categories ?? ['board_games'],
      games: seed.games ?? ['Dice Throne', 'Other Board Games'],
      ...(sign && picturesOf(id, sign)),
      ...(seed.screenAllowance && { screenAllowance: seed.screenAllowance }),
      isSample: true,
      staff,
      followers: new Set(seed.followers?.map((follower) => cast[follower])),
      billing: billingIn(billing, staff[0]?.player.displayName ?? '', now),
    });
  }

  function registrationsOf({ signedUp = {}, guests = 0, inDays }: EventSeed): Registration[] {
    // Sign-ups are dated a day before a past event: with `inDays` at -3 this is 1 + 3 = 4 days
    // ago. For events today or later it is one day ago.
    const createdAt = new Date(now.getTime() - DAY_MS * (inDays < 0 ? 1 - inDays : 1)).toISOString();
    const known = Object.entries(signedUp) as [keyof Cast, Registration['status']][];
    // Guests come first and have no player, only a generated name. They count as checked in once
    // the event's day has passed, while known players keep the status from the seed.
    return [
      ...Array.from({ length: guests }, (_, index) => ({
        player: null,
        displayName: guestName(index),
        status: inDays < 0 ? ('checked_in' as const) : ('approved' as const),
      })),
      ...known.map(([name, status]) => ({
        player: cast[name],
        displayName: cast[name].displayName,
        status,
      })),
    ].map((registration) => ({ id: randomUUID(), note: '', createdAt, ...registration }));
  }

  function plantEvent(seed: EventSeed, shop: Shop): ShopEvent {
    // The names with an underscore only take seed fields out of `given`, so that they don't end up
    // in the event.
    const { shop: _, game, type, inDays, from, to, signedUp: _signedUp, guests: _guests, ...given } = seed;
    // Start and end use the same `inDays`, so a sample event begins and ends on one local day.
    return newEvent(shop, {
      ...given,
      eventType: type,
      games: [game],
      startDate: timeAt(shop, inDays, from),
      endDate: to ? timeAt(shop, inDays, to) : null,
      registrations: registrationsOf(seed),
    });
  }

  function plantScreen(seed: ScreenSeed, shop: Shop): Screen {
    const { shop: _, seenMinutesAgo, isRevoked, message, isViaPass = false, pass, slot, ...given } = seed;
    // Only a missing value means on; null means never seen. `front-window` has no value and
    // pretends to be on, `cellar` was seen 90 minutes ago, and `attic` is off with no last time.
    const isOn = seenMinutesAgo === undefined;
    // `lastSeenAt` is null both for a screen that is on and for one that was never on, so
    // `isPretended` is what tells them apart. A pass starts now and runs for the seed's hours.
    return newScreen(shop, {
      ...given,
      isPretended: isOn,
      lastSeenAt:
        isOn || seenMinutesAgo === null ? null : new Date(now.getTime() - seenMinutesAgo * MINUTE_MS),
      revokedAt: isRevoked ? new Date(now.getTime() - DAY_MS).toISOString() : null,
      message: message ? { text: message, expiresAt: null, viaPass: isViaPass } : null,
      passes: pass
        ? [
            {
              id: randomUUID(),
              holder: cast[pass.holder],
              startsAt: now,
              endsAt: new Date(now.getTime() + pass.hours * HOUR_MS),
              powers: { takeover: true, message: true },
              tournamentId: null,
              answer: pass.isAccepted ? 'accepted' : 'pending',
              shown: {},
            },
          ]
        : [],
      schedules: slot ? [{ id: randomUUID(), createdAt: now.toISOString(), presetId: null, ...slot }] : [],
    });
  }
}
