/*
 * Gathers the paths that the navigation measurement opens, grouped by the player who signs in for
 * them. The set for the first player drops duplicates, so a path that occurs in several lists is
 * measured once.
 */
import { ADMIN_SUBTABS } from '#modules/organizer-hub/admin/admin-sections';
import { STORE_HUB_PAGE_IDS } from '#shared/links/store-hub-routes';
import { profileTabsFor } from '#shared/profile/profile-tabs';
import { FULL_SCREENS, SCREENS_IN_THE_FRAME } from '../e2e/client-paths';

/**
 * Keeps the first element of each entry, the path.
 */
const SCREENS = [...SCREENS_IN_THE_FRAME, ...FULL_SCREENS].map(([path]) => path);

/** All screens and their views, by a player who may open them. */
export const SCREENS_BY_PLAYER: Readonly<Record<string, Iterable<string>>> = {
  JuniperVale: new Set([
    ...SCREENS,
    ...profileTabsFor(true).map(({ id }) => `/profile?tab=${id}`),
    ...STORE_HUB_PAGE_IDS.map((id) => `/store/ninth-pip/${id}`),
    '/tournament/organize/paper-crown-open',
  ]),
  WardenHollis: ADMIN_SUBTABS.map(({ id }) => `/organizer?tab=admin&view=${id}`),
};
