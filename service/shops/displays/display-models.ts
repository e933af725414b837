/*
 * Builds the complete model for one screen of a shop, or for sample settings when there is no
 * screen. The returned function first settles the view from the screen's design, schedules,
 * presets and takeover, and then collects the shop's data, calendar, announcements, releases and
 * ads. The takeover is settled before the ads because it decides whether full-screen ads may run.
 * `now` is a function, so a model follows the clock at the time it is built.
 */
import type { DisplayModel } from '#shared/api/display-model';
import { resolveScreenView } from '#shared/displays/screen-view';
import { MONTH_NAMES, shortName } from '#shared/lib/dates';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { dayIn } from '#shared/times/wall-times';
import { shopTimeZone } from '#shared/times/zones';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { tournamentBook } from '../../tournaments/tournament-book';
import { liveAnnouncements } from '../content/live-announcements';
import { shownPicture, shownPlaylist, shownRotation } from '../media/shown-ads';
import { currentMessage } from '../screens/screen';
import type { Screen, Shop } from '../shop';
import { displayCalendar } from './display-calendar';
import { displayShop } from './display-shop';
import { displayTakeover } from './display-takeover';

/** Default settings for previews without a particular screen. */
const SAMPLE = {
  orientation: 'landscape',
  textSize: 'm',
  theme: 'neon',
  layout: 'A',
  blocks: {},
} as const satisfies Partial<Screen>;

/** The data that a shop's screen is drawn from. */
export function displayModels({ use }: Ground) {
  const { now } = use(clock);
  const { find, ofEvent } = use(tournamentBook);

  function announcementsOf(shop: Shop): DisplayModel['announcements'] {
    return liveAnnouncements(shop, 'onScreens', now()).map(({ title, body, pinned }) => ({
      title,
      body,
      pinned,
    }));
  }

  /** Upcoming releases first, then past ones from the latest on, as most layouts only show one or two. */
  function releasesOf(shop: Shop): DisplayModel['releases'] {
    // Uses the shop's local day, so a release moves to the past ones at the shop's midnight. One
    // dated today still counts as upcoming.
    const today = dayIn(shopTimeZone(shop), now());
    const byDate = sortedBy(shop.releases, (a, b) => compareCodeUnits(a.releaseDate, b.releaseDate));
    const toCome = byDate.filter(({ releaseDate }) => releaseDate >= today);
    // The ascending list is reversed for past releases. With today at 2030-03-10, dates on the
    // 1st, 5th, 10th and 20th come out as 10th, 20th, 5th, 1st.
    const isOut = byDate.filter(({ releaseDate }) => releaseDate < today).reverse();
    return [...toCome, ...isOut].map(({ name, releaseDate, mediaId }) => {
      const imageUrl = shownPicture(shop, mediaId, now())?.url;
      // "2030-03-05" gives month 3, which is index 2 in `MONTH_NAMES`, and day 5 without its
      // leading zero.
      const [, month = 1, day] = releaseDate.split('-').map(Number);
      // Without a picture to show, the key `imageUrl` is left out altogether.
      return { name, date: `${shortName(MONTH_NAMES, month - 1)} ${day}`, ...(imageUrl && { imageUrl }) };
    });
  }

  return (shop: Shop, screen: Screen | null): DisplayModel => {
    const { orientation, textSize, ...design } = screen ?? SAMPLE;
    // If the tournament isn't found, the takeover isn't passed on below and the screen keeps its
    // normal view.
    const tournament = screen?.takeover ? find(screen.takeover.tournamentId) : null;
    const { theme, layout, blocks, takeoverMode } = resolveScreenView({
      screen: design,
      schedules: screen?.schedules,
      presets: shop.presets,
      takeover: tournament && screen?.takeover,
      now: now(),
      timezone: shop.timezone,
    });
    // Needs both the tournament and a mode from `resolveScreenView`; otherwise the value is empty
    // and the ad rotation stays on.
    const shownTakeover = tournament && takeoverMode && displayTakeover(tournament, takeoverMode, now());
    // The screen's own `playlistId`, `adRotation` and message have no counterpart in the sample,
    // so a preview without a screen passes null for them.
    return {
      screen: { orientation, textSize },
      view: { theme, layout, blocks },
      shop: displayShop(shop, now()),
      ...displayCalendar(shop, now(), ofEvent),
      announcements: announcementsOf(shop),
      releases: releasesOf(shop),
      ads: shownPlaylist(shop, screen?.playlistId ?? null, now()),
      // No full-screen ads during a tournament, because players look for their table on the screen.
      rotation: shownTakeover ? null : shownRotation(shop, screen?.adRotation ?? null, now()),
      takeover: shownTakeover,
      message: screen && currentMessage(screen, now()),
    };
  };
}
