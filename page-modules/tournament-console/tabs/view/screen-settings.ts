/*
 * Defines how a setting of the View Screen is saved, and the name and description of each layout.
 */
import { change } from '#modules/tournament-console/desk/change';
import type { ViewLayout, ViewSettings } from '#shared/api/tournaments';

export const VIEW_SCREEN = 'view screen';

interface Setting {
  name: keyof ViewSettings;
  value: string | boolean | null;
}

/** Saves a single setting, even while others are being saved. */
export const saveViewSettings = change<Setting>({
  place: VIEW_SCREEN,
  overlaps: true,
  // The body has just the changed setting, e.g. `{ showMatches: false }`, so overlapping saves
  // can't overwrite each other with older values.
  send: ({ name, value }, desk) => desk.api('PUT', '/view-settings', { [name]: value }),
  failure: 'Could not update the view screen.',
});

export const VIEW_SCREEN_LAYOUTS: Readonly<Record<ViewLayout, [name: string, description: string]>> = {
  pairings: ['Pairings Board', 'Shows current round pairings and timer'],
  standings: ['Standings Board', 'Shows tournament standings and timer'],
  break: ['Break / Sponsor Slide', 'Shows sponsor logos during breaks'],
};
