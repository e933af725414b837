import { LOSES_TEXT } from '#modules/kit/frame/ask-before-leaving';
import { say } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { askFirst } from '#modules/kit/frame/questions';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { AdPlaylist, PlaylistItem } from '#shared/api/shop-ads';
import { updateItem } from '#shared/lib/lists';
import { limits } from './media-checks';
import { listed, mediaState } from './media-state';
import { mediaZone, zoneDateOf, zoneDateToInstant } from './zone-days';

/** The place of saving the items (see `Change.place`). They can't be edited meanwhile. */
export const SAVING = 'playlist-items';

/** First and last day on which an item is shown; "" for no limit. */
export interface ItemDays {
  start: string;
  end: string;
}

export interface DraftItem extends ItemDays {
  /** Identifies the item: the same picture can be in a playlist several times. */
  readonly key: number;
  /** The item as received from the service. */
  readonly given: PlaylistItem;
  days: number;
}

/** The values of the form with the playlist's name and duration. */
export interface PlaylistDetails {
  name: string;
  seconds: string;
}

/** Unsaved form values, with the saved ones for comparison. */
interface DetailsDraft extends PlaylistDetails {
  readonly before: SavedDetails;
}

type SavedDetails = Pick<AdPlaylist, 'name' | 'seconds'>;

/** The open playlist with its unsaved changes. */
export interface PlaylistDraft {
  readonly id: string;
  /** Saved separately from the items. */
  details: DetailsDraft;
  items: readonly DraftItem[];
  isDirty: boolean;
}

export const playlistDrafts = kept((_: StoreVisit) => ({
  /** Null unless a new playlist is being created. */
  created: null as DetailsDraft | null,
  open: null as PlaylistDraft | null,
  items: 0,
}));
type Drafts = ReturnType<typeof playlistDrafts>;

export function newItem(visit: StoreVisit, given: PlaylistItem): DraftItem {
  const own = playlistDrafts(visit);
  own.items += 1;
  return { key: own.items, given, days: given.days, ...daysOf(given, visit) };
}

function daysOf({ startsAt, endsAt }: PlaylistItem, { shop }: StoreVisit): ItemDays {
  const zone = mediaZone(shop);
  return { start: zoneDateOf(startsAt, zone), end: zoneDateOf(endsAt, zone) };
}

/** The item to send. If the day hasn't been edited, the exact time received from the service is kept. */
export function itemOf({ given, days, start, end }: DraftItem, visit: StoreVisit): PlaylistItem {
  const zone = mediaZone(visit.shop);
  const before = daysOf(given, visit);
  return {
    mediaId: given.mediaId,
    startsAt: start === before.start ? given.startsAt : zoneDateToInstant(start, 'start', zone),
    endsAt: end === before.end ? given.endsAt : zoneDateToInstant(end, 'end', zone),
    days,
  };
}

export function findPlaylist(visit: StoreVisit, id: string | undefined): AdPlaylist | undefined {
  return listed(mediaState(visit).playlists).find((playlist) => playlist.id === id);
}

/** Merges new data into a playlist of the list, and returns the result. */
export function keepPlaylist(
  visit: StoreVisit,
  id: string,
  told: Partial<AdPlaylist>,
): AdPlaylist | undefined {
  const own = mediaState(visit);
  own.playlists = updateItem(listed(own.playlists), id, told);
  return findPlaylist(visit, id);
}

export function openPlaylist(visit: StoreVisit, playlist: AdPlaylist): void {
  const own = playlistDrafts(visit);
  const { id, items } = playlist;
  own.open = {
    id,
    details: own.open?.id === id ? own.open.details : detailsDraft(playlist),
    items: items.map((item) => newItem(visit, item)),
    isDirty: false,
  };
  say(visit, SAVING, null);
}

export function detailsDraft({ name, seconds }: SavedDetails): DetailsDraft {
  return { name, seconds: String(seconds), before: { name, seconds } };
}

/** Removes a picture from the open playlist. Returns whether it was in there. */
export function takeOutOfDraft(visit: StoreVisit, mediaId: string): boolean {
  const { open } = playlistDrafts(visit);
  const left = open?.items.filter(({ given }) => given.mediaId !== mediaId);
  if (!open || !left || left.length === open.items.length) return false;
  open.items = left;
  return true;
}

const isChanged = ({ name, seconds, before }: DetailsDraft) =>
  name !== before.name || seconds !== String(before.seconds);

function unsavedChanges({ open }: Drafts): string | null {
  return open && (open.isDirty || isChanged(open.details))
    ? 'Leave without saving? Your playlist changes will be lost.'
    : null;
}

/** Returns the question to ask before unsaved changes are lost, or null if there are none. */
export function unsavedPlaylists(visit: StoreVisit): string | null {
  const own = playlistDrafts(visit);
  return unsavedChanges(own) ?? (own.created && isChanged(own.created) ? LOSES_TEXT : null);
}

export function discardPlaylists(visit: StoreVisit): void {
  Object.assign(playlistDrafts(visit), { created: null, open: null });
}

/** Closes the open playlist, after a confirmation if it has unsaved changes. */
export function closePlaylist(visit: StoreVisit): void {
  const own = playlistDrafts(visit);
  const close = () => {
    own.open = null;
    visit.frame.redraw();
  };
  const message = unsavedChanges(own);
  if (message) askFirst(visit, { message, yes: 'Leave', danger: true }, close);
  else close();
}

/** Parses the form. Returns an error text if a value is invalid. */
export function readDetails({ name, seconds }: PlaylistDetails): SavedDetails | string {
  const { secondsMin, secondsMax } = limits();
  if (name.trim() === '') return 'Give the playlist a name.';
  const whole = Number(seconds);
  return String(whole) === seconds.trim() &&
    Number.isInteger(whole) &&
    whole >= secondsMin &&
    whole <= secondsMax
    ? { name: name.trim(), seconds: whole }
    : 'Seconds per slide must be a whole number from 4 to 30.';
}
