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
import { quietFetch } from '../core/api/authed-fetch';
import { callService, type FailedCall, isRefusal, loadQuietly } from '../core/api/call-service';
import { latestRequest } from '../core/async/latest-request';
import { createPlayerStore } from '../core/session/player-store';
import { buildHouseBrowseQuery, type HouseFilters } from './browse/house-search';
import { housePath } from './house-path';

interface HouseState {
  /** The page of houses that was found last; null until one has come, as everything here. */
  browse: readonly HouseRow[] | null;
  /** On all pages; null when the service doesn't tell. */
  browseTotal: number | null;
  stats: HouseStats | null;
  /** Where the player is a member, or has asked to be one. */
  mine: readonly MyHouse[] | null;
  /** The house that was opened last, with what only its members get. */
  current: House | null;
  /** Whether the opened house is gone, or closed to the player: another try would change nothing. */
  isShut: boolean;
  announcements: readonly HouseAnnouncement[] | null;
  events: readonly HouseEvent[] | null;
  /** Why the last load of each came to nothing. */
  errors: Readonly<Partial<Record<'browse' | 'mine' | 'current', string>>>;
}

interface HouseStore extends HouseState {
  loadBrowse(filters: HouseFilters): Promise<void>;
  loadStats(): Promise<void>;
  loadMine(): Promise<void>;
  /** Opens a house, or looks at it again. */
  loadHouse(houseId: string): Promise<void>;
  /** After something was done there, unless another house has been opened since. */
  reloadHouse(houseId: string): Promise<void>;
  /** Whoever has left a house keeps nothing of it. */
  forgetHouse(houseId: string): void;
}

/** Whether the house is gone, or the player no longer belongs to it. */
export function isShutOut(error: unknown): error is FailedCall {
  return isRefusal(error) && [403, 404, 410].includes(error.status);
}

const NO_HOUSE = { current: null, isShut: false, announcements: null, events: null } as const;

export const useHouseStore = createPlayerStore<HouseStore>((set, get) => {
  const searches = latestRequest();
  const visits = latestRequest();
  let openId: string | null = null;

  const note = (load: keyof HouseState['errors'], error?: string) =>
    set(({ errors }) => ({ errors: { ...errors, [load]: error } }));

  async function loadForMembers(houseId: string, isNewest: () => boolean): Promise<void> {
    const [told, planned] = await Promise.all([
      loadQuietly(housePath(houseId, 'announcements'), HouseAnnouncementsAnswer),
      loadQuietly(housePath(houseId, 'events'), HouseEventsAnswer),
    ]);
    if (!isNewest()) return;
    set(({ announcements, events }) => ({
      announcements: told?.announcements ?? announcements,
      events: planned?.events ?? events,
    }));
  }

  return {
    ...NO_HOUSE,
    browse: null,
    browseTotal: null,
    stats: null,
    mine: null,
    errors: {},

    async loadBrowse(filters) {
      const isNewest = searches.begin();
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
      if (houseId !== openId) {
        // Nothing is left of the house before, whose notices may be private.
        set(NO_HOUSE);
        note('current');
        openId = houseId;
      }
      const isNewest = visits.begin();
      try {
        const answer = await callService(housePath(houseId), House, {
          via: quietFetch,
          failure: 'Failed to load house',
        });
        if (!isNewest()) return;
        const house = { ...answer, id: houseId };
        set({ current: house, isShut: false });
        note('current');
        if (house.viewerStatus === 'ACTIVE') await loadForMembers(houseId, isNewest);
        else set({ announcements: null, events: null });
      } catch (error) {
        if (!isNewest()) return;
        // An outage leaves what is known.
        set(isShutOut(error) ? { ...NO_HOUSE, isShut: true } : { isShut: false });
        note('current', isShutOut(error) ? error.message : 'Failed to load house');
      }
    },

    async reloadHouse(houseId) {
      if (houseId === openId) await get().loadHouse(houseId);
    },

    forgetHouse(houseId) {
      set(({ mine }) => ({ mine: mine?.filter(({ id }) => id !== houseId) ?? null }));
      if (houseId !== openId) return;
      visits.cancel();
      set(NO_HOUSE);
    },
  };
});
