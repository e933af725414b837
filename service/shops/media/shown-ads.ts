import type { DisplayModel } from '#shared/api/display-model';
import type { AdRotation } from '#shared/api/screens';
import type { MediaItem, PlaylistItem } from '#shared/api/shop-ads';
import { hasWeekday } from '#shared/displays/weekday-mask';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { shopTimeZone, zonedParts } from '#shared/times/zones';
import type { Shop, ShopAdSlide } from '../shop';

export function hasExpired({ expiresAt }: MediaItem, now: Date): boolean {
  return expiresAt !== null && new Date(expiresAt) <= now;
}

/** The picture with this id, unless it has expired. */
export function shownPicture({ media }: Shop, mediaId: string | null, now: Date): MediaItem | undefined {
  return media.find((item) => item.id === mediaId && !hasExpired(item, now));
}

/** The ads of a playlist that are due now; undefined without a playlist. */
export function shownPlaylist(shop: Shop, playlistId: string | null, now: Date): DisplayModel['ads'] {
  const playlist = shop.playlists.find(({ id }) => id === playlistId);
  if (!playlist) return undefined;
  const { weekday } = zonedParts(now, shopTimeZone(shop));
  const isOn = ({ startsAt, endsAt, days }: PlaylistItem) =>
    (!startsAt || new Date(startsAt) <= now) &&
    (!endsAt || new Date(endsAt) >= now) &&
    hasWeekday(days, weekday);
  const pictures = playlist.items.flatMap((item) =>
    isOn(item) ? (shownPicture(shop, item.mediaId, now) ?? []) : [],
  );
  return { seconds: playlist.seconds, items: pictures.map(({ url, title }) => ({ url, title })) };
}

/**
 * Removes ads from the shop and from each screen's selection. If a selection becomes empty, the rotation of that screen
 * is switched off, because an empty selection means all ads.
 */
export function removeAds(shop: Shop, isGone: (slide: ShopAdSlide) => boolean): void {
  const gone = shop.adSlides.filter(isGone).map(({ id }) => id);
  shop.adSlides = shop.adSlides.filter(({ id }) => !gone.includes(id));
  for (const { adRotation } of shop.screens) {
    if (!adRotation?.slideIds.some((id) => gone.includes(id))) continue;
    adRotation.slideIds = adRotation.slideIds.filter((id) => !gone.includes(id));
    adRotation.enabled &&= adRotation.slideIds.length > 0;
  }
}

/** The settings and ads for a screen's full-screen rotation, in the screen's order; null when it is off. */
export function shownRotation(shop: Shop, settings: AdRotation | null, now: Date): DisplayModel['rotation'] {
  if (!settings?.enabled) return null;
  const { everyMinutes, secondsEach, slideIds } = settings;
  const { adSlides } = shop;
  const chosen =
    slideIds.length > 0
      ? slideIds.flatMap((id) => adSlides.find((slide) => slide.id === id) ?? [])
      : adSlides;
  const slides = chosen.flatMap(({ mediaId, borderColor, borderWidth, depth, fit }) => {
    const picture = shownPicture(shop, mediaId, now);
    return picture ? [{ url: picture.url, borderColor, borderWidth, depth, fit }] : [];
  });
  return { everySec: (everyMinutes * MINUTE_MS) / SECOND_MS, eachSec: secondsEach, slides };
}
