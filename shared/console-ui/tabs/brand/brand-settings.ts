import type { TournamentBranding } from '#shared/api/tournaments';
import { change } from '#shared/console-ui/desk/change';
import { type Desk, kept } from '#shared/console-ui/desk/desk';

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
export function brandDraft(desk: Desk): BrandSettings {
  const { tagline, accent, useShopBranding, sponsorSlides } = desk.tournament.branding;
  return { tagline, accent, useShopBranding, sponsorSlides, ...drafts(desk).changes };
}

export function changeBrand(desk: Desk, changes: Partial<BrandSettings>): void {
  const draft = drafts(desk);
  draft.changes = { ...draft.changes, ...changes };
  desk.triedAccent = draft.changes.accent ?? null;
}

export const saveBrand = change<{ settings: BrandSettings }>({
  place: BRAND,
  send: ({ settings }, desk) => desk.api('PUT', '/branding', settings),
  failure: 'Could not save brand settings.',
  done(_, desk, { settings }) {
    const draft = drafts(desk);
    const saved = new Map<string, unknown>(Object.entries(settings));
    const isNewer = ([name, value]: [string, unknown]) => saved.get(name) !== value;
    draft.changes = Object.fromEntries(Object.entries(draft.changes).filter(isNewer));
    changeBrand(desk, {});
  },
});
