import { kept } from '#modules/kit/frame/kept';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { saveSettings } from '#modules/tournament-console/desk/save-settings';
import type { TournamentBranding } from '#shared/api/tournaments';
import { changedFields } from '#shared/lib/merging';

/** The settings saved by the "Save" button. Pictures are saved as soon as they are uploaded. */
export type BrandSettings = Pick<
  TournamentBranding,
  'tagline' | 'accent' | 'useShopBranding' | 'sponsorSlides'
>;

/** The place where results of saving are shown (see `Change.place`). */
export const BRAND = 'brand';

/**
 * Holds only the fields changed here. All others come from the tournament record, which other organizers may change.
 */
const drafts = kept((): { changes: Partial<BrandSettings> } => ({ changes: {} }));

/** The saved settings with the unsaved changes on top. */
export function brandDraft(desk: Desk, { changes } = drafts(desk)): BrandSettings {
  const { tagline, accent, useShopBranding, sponsorSlides } = desk.tournament.branding;
  return { tagline, accent, useShopBranding, sponsorSlides, ...changes };
}

export function changeBrand(desk: Desk, changes: Partial<BrandSettings>): void {
  const draft = drafts(desk);
  draft.changes = { ...draft.changes, ...changes };
  desk.triedAccent = draft.changes.accent ?? null;
}

const save = change<{ changes: Partial<BrandSettings> }>({
  place: BRAND,
  send: (sent, desk) => saveSettings(desk, '/branding', () => brandDraft(desk, sent)),
  failure: 'Could not save brand settings.',
  loaded(_, desk) {
    // Drop the changes that have been saved. What was edited again while the request was running stays.
    const draft = drafts(desk);
    draft.changes = changedFields(draft.changes, desk.tournament.branding);
    changeBrand(desk, {});
  },
});

export const saveBrand = (desk: Desk) => save({ ...drafts(desk) }, desk);
