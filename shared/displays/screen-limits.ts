/*
 * Holds the limits for screens, media, playlists and texts as plain constants. `page-module.ts`
 * publishes all exports except `SCREEN_MESSAGE_MAX`, so adding or renaming one here changes the
 * published module too.
 */
import { PICTURE_TYPES } from '#shared/lib/pictures';

const MIB = 1024 * 1024;

/** The number of screens that a shop may have, until the service returns its actual allowance. */
export const SCREEN_ALLOWANCE_BASE = 4;
export const SCREEN_SCHEDULES_MAX = 50;
export const DISPLAY_PRESETS_MAX = 50;

export const SCREEN_MEDIA_MIMES = PICTURE_TYPES;
export const SCREEN_MEDIA_IMAGE_MAX_BYTES = 5 * MIB;
export const SCREEN_MEDIA_GIF_MAX_BYTES = 10 * MIB;
/**
 * Twenty images of the full 5 MiB reach this total, well before the limit of 200 items.
 */
export const SCREEN_MEDIA_SHOP_TOTAL_BYTES = 100 * MIB;
export const SHOP_MEDIA_MAX_ITEMS = 200;

export const AD_PLAYLISTS_MAX = 20;
export const AD_PLAYLIST_ITEMS_MAX = 50;
export const PLAYLIST_SECONDS_MIN = 4;
export const PLAYLIST_SECONDS_MAX = 30;
/**
 * Has to stay between the minimum and maximum above if those change.
 */
export const PLAYLIST_SECONDS_DEFAULT = 8;

export const SHOP_ANNOUNCEMENTS_MAX = 100;
export const SHOP_RELEASES_MAX = 100;

/** In characters. */
export const SCREEN_NAME_MAX = 40;
export const SCREEN_MESSAGE_MAX = 140;
export const MEDIA_TITLE_MAX = 80;
export const ANNOUNCEMENT_TITLE_MAX = 120;
export const ANNOUNCEMENT_BODY_MAX = 500;
export const RELEASE_NAME_MAX = 80;
