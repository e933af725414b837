import {
  House,
  type HouseAnnouncement,
  HouseAnnouncementsAnswer,
  type HouseEvent,
  HouseEventsAnswer,
  type HouseRow,
  HouseStats,
  HousesAnswer,
  MyHouse,
} from '#shared/api/houses';
import { list } from '#shared/lib/reading';
import { loadQuietly } from '../core/api/call-service';
import { latestRequest } from '../core/async/latest-request';
import { createPlayerStore } from '../core/session/player-store';
import { buildHouseBrowseQuery, type HouseFilters } from './browse/house-search';
import { housePath } from './house-path';

interface HouseState {
  /** The Houses on the current page of the search. Like all fields here, null until loaded. */
  browse: readonly HouseRow[] | null;
  /** The number of Houses on all pages, or null if the service didn't send it. */
  browseTotal: number | null;
  stats: HouseStats | null;
  /** The Houses of which the player is a member or has asked to be one. */
  mine: readonly MyHouse[] | null;
  /** The open House. Announcements and events are only loaded for members. */
  current: House | null;
  announcements: readonly HouseAnnouncement[] | null;
  events: readonly HouseEvent[] | null;
  /** Why the last request for each of these failed. */
  errors: Readonly<Partial<Record<'browse' | 'mine' | 'current', string>>>;
}

interface HouseStore extends HouseState {
  loadBrowse(filters: HouseFilters): Promise<void>;
  loadStats(): Promise<void>;
  loadMine(): Promise<void>;
  /** Opens a House, or reloads the open one. */
  loadHouse(houseId: string): Promise<void>;
  loadAnnouncements(houseId: string): Promise<void>;
  loadEvents(houseId: string): Promise<void>;
  /** Call this after the player has left the House, to remove its data. */
  forgetHouse(houseId: string): void;
}

const NO_HOUSE = { current: null, announcements: null, events: null } as const;

export const useHouseStore = createPlayerStore<HouseStore>((set, get) => {
  const searches = latestRequest();
  const visits = latestRequest();
  /** The id of the House to which `announcements` and `events` belong. */
  let openId: string | null = null;

  /** Removes the data of the previous House, because its announcements may be private. */
  function open(houseId: string): void {
    if (houseId !== openId) set(NO_HOUSE);
    openId = houseId;
  }

  const note = (load: keyof HouseState['errors'], error?: string) =>
    set(({ errors }) => ({ errors: { ...errors, [load]: error } }));

  return {
    ...NO_HOUSE,
    browse: null,
    browseTotal: null,
    stats: null,
    mine: null,
    errors: {},

    async loadBrowse(filters) {
      const isNewest = searches.begin();
      // Both errors are shown in the same place, so a new search clears both.
      for (const load of ['browse', 'mine'] as const) note(load);
      const path = `/api/groups?${buildHouseBrowseQuery(filters)}`;
      const answer = await loadQuietly(path, HousesAnswer);
      if (!isNewest()) return;
      note('browse', answer ? undefined : 'Failed to load houses');
      if (!answer) return;
      const { rows, total } = 'rows' in answer ? answer : { rows: answer, total: null };
      set({ browse: rows, browseTotal: total });
    },

    async loadStats() {
      set({ stats: await loadQuietly('/api/groups/stats', HouseStats) });
    },

    async loadMine() {
      const mine = await loadQuietly('/api/groups/mine', list(MyHouse));
      note('mine', mine ? undefined : 'Failed to load your houses');
      if (mine) set({ mine });
    },

    async loadHouse(houseId) {
      open(houseId);
      note('current');
      const isNewest = visits.begin();
      const house = await loadQuietly(housePath(houseId), House);
      if (!isNewest()) return;
      if (house) set({ current: { ...house, id: houseId } });
      else note('current', 'Failed to load house');
    },

    async loadAnnouncements(houseId) {
      open(houseId);
      const told = await loadQuietly(housePath(houseId, 'announcements'), HouseAnnouncementsAnswer);
      if (houseId === openId) set({ announcements: told?.announcements ?? get().announcements ?? [] });
    },

    async loadEvents(houseId) {
      open(houseId);
      const planned = await loadQuietly(housePath(houseId, 'events'), HouseEventsAnswer);
      if (houseId === openId) set({ events: planned?.events ?? get().events ?? [] });
    },

    forgetHouse(houseId) {
      set(({ mine }) => ({ mine: mine?.filter(({ id }) => id !== houseId) ?? null }));
      if (houseId !== openId) return;
      visits.cancel();
      set(NO_HOUSE);
    },
  };
});
