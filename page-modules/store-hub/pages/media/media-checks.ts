/*
 * Provides the limits of the media library and checks a file against them before it is uploaded.
 * limits combines the host's values with the built-in ones on each call, so callers shouldn't hold
 * on to an old result. precheck tests type, size, number of files and total size in this order and
 * returns the first reason it finds.
 */
import { library } from '#modules/kit/frame/libraries';
import { screensModule } from '#shared/displays/page-module';
import { finiteOrNull } from '#shared/lib/numbers';
import { isRecord, ownValue } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

const MIB = 1024 * 1024;

/** Limit → its name in `QLMR.screens`. */
const LIMITS = {
  imageMax: 'SCREEN_MEDIA_IMAGE_MAX_BYTES',
  gifMax: 'SCREEN_MEDIA_GIF_MAX_BYTES',
  totalMax: 'SCREEN_MEDIA_SHOP_TOTAL_BYTES',
  mediaMaxItems: 'SHOP_MEDIA_MAX_ITEMS',
  playlistItemsMax: 'AD_PLAYLIST_ITEMS_MAX',
  playlistsMax: 'AD_PLAYLISTS_MAX',
  titleMax: 'MEDIA_TITLE_MAX',
  nameMax: 'SCREEN_NAME_MAX',
  secondsMin: 'PLAYLIST_SECONDS_MIN',
  secondsMax: 'PLAYLIST_SECONDS_MAX',
  secondsDefault: 'PLAYLIST_SECONDS_DEFAULT',
} as const satisfies Record<string, keyof typeof screensModule>;

type MediaLimits = Record<keyof typeof LIMITS, number>;

/** Limits of a shop's media library. A host can override them. */
export function limits(): MediaLimits {
  const given = library('screens');
  // Decided limit by limit: a host value that isn't a finite number falls back to the built-in
  // one, while 0 is kept as a real limit.
  return Object.fromEntries(
    Object.entries(LIMITS).map(([key, name]) => [key, finiteOrNull(given[name]) ?? screensModule[name]]),
  ) as MediaLimits;
}

/**
 * Both the list of types that precheck allows and the labels on the library's cards, so a type
 * added here becomes uploadable too.
 */
export const MEDIA_TYPES: Readonly<Record<string, string>> = {
  'image/png': 'PNG',
  'image/jpeg': 'JPG',
  'image/webp': 'WebP',
  'image/gif': 'GIF',
};

/** The reason why a file can't be uploaded, given the current size of the library; "" if it can. */
export function precheck(file: unknown, usedBytes?: unknown, count?: unknown): string {
  if (!isRecord(file)) return 'Pick an image to upload.';
  const { imageMax, gifMax, totalMax, mediaMaxItems } = limits();
  const name = textOf(file.name) || 'That file';
  const type = textOf(file.type).toLowerCase();
  // An unknown size counts as 0 and so passes the size check.
  const size = finiteOrNull(file.size) ?? 0;
  if (!ownValue(MEDIA_TYPES, type)) {
    return `${name} is not allowed. Only PNG, JPG, WebP or GIF images can be uploaded.`;
  }
  // GIFs have a limit of their own, and the word is chosen with it so the message names the right
  // group.
  const [kind, max] = type === 'image/gif' ? ['GIFs', gifMax] : ['Images', imageMax];
  // A file of exactly the maximum passes. The limit is in bytes, so 4194304 is shown as 4 MB.
  if (size > max) return `${name} is too large. ${kind} can be up to ${max / MIB} MB.`;
  // Counts the files already there, so a limit of 200 lets the 200th file in and stops the next.
  // An unknown count is taken as 0.
  if ((finiteOrNull(count) ?? 0) >= mediaMaxItems) {
    return 'Your library is full (200 files). Remove something first.';
  }
  // If the used space is unknown, the sum is negative infinity and never exceeds the total, which
  // skips this check.
  if ((finiteOrNull(usedBytes) ?? Number.NEGATIVE_INFINITY) + size > totalMax) {
    return `${name} does not fit: your library holds 100 MB in total. Remove something first.`;
  }
  return '';
}
