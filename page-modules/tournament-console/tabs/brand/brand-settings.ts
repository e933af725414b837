import { sendEdit } from '#modules/kit/frame/edits';
import { kept } from '#modules/kit/frame/kept';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { TournamentBranding } from '#shared/api/tournaments';
import { changedFields } from '#shared/lib/merging';

/** What is saved together. Pictures are saved as they come. */
export type BrandSettings = Pick<
  TournamentBranding,
  'tagline' | 'accent' | 'useShopBranding' | 'sponsorSlides'
>;

/** Where it is said what went wrong with any of it. */
export const BRAND = 'brand';

/** Only what was changed here: all else follows the tournament, which others change too. */
const drafts = kept((): { changes: Partial<BrandSettings> } => ({ changes: {} }));

/** The look of the tournament with what is being tried out. */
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
  send: (sent, desk) =>
    sendEdit(desk, {
      method: 'PUT',
      path: '/branding',
      known: desk.tournament,
      body: () => brandDraft(desk, sent),
    }),
  failure: 'Could not save brand settings.',
  loaded(_, desk) {
    // What was saved follows the tournament again, unless it was changed once more meanwhile.
    const draft = drafts(desk);
    draft.changes = changedFields(draft.changes, desk.tournament.branding);
    changeBrand(desk, {});
  },
});

export const saveBrand = (desk: Desk) => save({ ...drafts(desk) }, desk);
