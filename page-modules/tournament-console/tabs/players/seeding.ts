/*
 * Lets the organizer shuffle, reset or type the seeds of players before round 1. Typed texts are
 * kept as drafts per desk, so they survive redraws until a save takes them. The three buttons run
 * the same kind of change, but only a manual save turns the drafts into numbers and can stop with
 * an error text before a request is made. A copy of the drafts is set aside with each request, and
 * once it has succeeded only drafts that still match that copy are dropped.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import type { Question } from '#modules/kit/frame/questions';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { isClosed } from '#modules/tournament-console/tournament-texts';
import type { TournamentPlayer, TournamentRecord } from '#shared/api/tournaments';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { isWholeBetween } from '#shared/lib/numbers';
import { isTeamEvent } from './team-event';

type Seeds = Record<string, number>;

/** Maximum length of the text. */
const SEED_MAX = 4;

/** Player id → text typed into the seed field. `sent` holds the texts included in the running request. */
const typed = kept(() => ({ drafts: new Map<string, string>(), sent: new Map<string, string>() }));

/** Clears the drafts that have been saved. What was typed during the request stays. */
function forgetSent(desk: Desk): void {
  // A draft is removed only if its text is still the one that was sent. If ann's "2" was sent and
  // bo's "1" was typed while the request ran, ann's draft goes and bo's stays. If ann's field was
  // changed to "3" meanwhile, that stays too.
  const { drafts, sent } = typed(desk);
  for (const [id, text] of sent) if (drafts.get(id) === text) drafts.delete(id);
}

function seed(action: 'shuffle' | 'reset' | 'manual', question?: Question) {
  return change({
    place: 'seeding',
    // Only the reset passes a question; shuffling and saving go ahead without one.
    ask: () => question ?? null,
    send(_, desk) {
      const { drafts } = typed(desk);
      const seeds = action === 'manual' ? typedSeeds(desk.tournament, drafts) : undefined;
      // A string is an error text, so nothing is sent and the copy of the last sent drafts stays
      // as it was.
      if (typeof seeds === 'string') return seeds;
      // This must be a new map: sharing the live one would make later typing look as if it had
      // been sent, and it would be lost. Shuffle and reset copy the drafts too, so their success
      // also clears texts typed before.
      typed(desk).sent = new Map(drafts);
      return desk.api('POST', '/seed', { action, seeds });
    },
    failure: 'Could not update seeding.',
    loaded: (_, desk) => forgetSent(desk),
  });
}

/** Returns the changed seeds by player id, or an error text. */
export function typedSeeds(
  { players }: TournamentRecord,
  drafts: ReadonlyMap<string, string>,
): Seeds | string {
  const playing = players.filter(({ dropped }) => !dropped);
  // Blank fields mean no wish and are dropped. Text that isn't purely digits becomes 0, which the
  // range check below then refuses: "3a" gives 0, while "02" gives 2.
  const given = playing
    .map(({ id, seed }) => ({ id, seed, text: drafts.get(id)?.trim() ?? '' }))
    .filter(({ text }) => text !== '')
    .map(({ id, seed, text }) => ({ id, seed, wanted: /^\d+$/.test(text) ? Number(text) : 0 }));
  // Compares numbers rather than texts, so "2" and "02" count as the same seed.
  const taken = new Set<number>();
  for (const { wanted } of given) {
    if (!isWholeBetween(wanted, 1, playing.length)) {
      return `Seeds must be whole numbers from 1 to ${playing.length}.`;
    }
    if (taken.has(wanted)) return 'Two players cannot share a seed.';
    taken.add(wanted);
  }
  // Seeds that stay the same are left out only now, after they have taken part in the range and
  // duplicate checks.
  const changed = given.filter(({ seed, wanted }) => seed !== wanted);
  return changed.length > 0
    ? Object.fromEntries(changed.map(({ id, wanted }) => [id, wanted]))
    : 'Type a new seed on a player row first.';
}

const on = pageEvents<Desk>()({
  actions: {
    'seed-shuffle': seed('shuffle'),
    'seed-reset': seed('reset', {
      message: "Reset all seeds? Every player's seed is cleared.",
      yes: 'Reset',
      danger: true,
    }),
    'seed-save': seed('manual'),
  },
  inputs: {
    seedInput({ id, value }: { id: string } & Entered, desk) {
      // Applies the same limit as the field's maxlength, whatever way the text got there.
      typed(desk).drafts.set(id, value.slice(0, SEED_MAX));
    },
  },
});

/** Seeds determine the pairings of round 1, so they can be changed only before it. */
function seedingOpen({ tournament }: Desk): boolean {
  return consoleCan(tournament, 'seed.manage') && tournament.currentRound < 1 && !isClosed(tournament);
}

export function seedBox(desk: Desk, { id, name, seed }: TournamentPlayer): Markup | false {
  // An empty draft counts as a draft: a field that the user has cleared stays empty on a redraw
  // instead of showing the stored seed again.
  const value = typed(desk).drafts.get(id) ?? (seed > 0 ? seed : '');
  const field = {
    id: `tn-seed-${id}`,
    'aria-label': `Seed for ${hostRules.displayPlayerName(name)}`,
    inputmode: 'numeric',
    maxlength: SEED_MAX,
    'data-field': 'seedInput',
    autocomplete: 'off',
    placeholder: 'Seed',
    value,
  };
  return (
    seedingOpen(desk) &&
    html`<input class="qlmr-tn-seed"${attributes(field)}${on.input('seedInput', { id })}>`
  );
}

export const seeding: Section = {
  needs: ['seed.manage'],
  on,
  draw(desk) {
    const disabled = isBusy(desk, 'seeding');
    // In team events the seeds can only be shuffled or reset here, so the save button and its hint
    // are left out.
    const byHand = !isTeamEvent(desk.tournament);
    return (
      seedingOpen(desk) &&
      panel(
        { title: 'Seeding', key: 'seeding', padding: 'sm' },
        html`
          <div class="qlmr-tn-tools">
            ${button('Shuffle', { size: 'sm', disabled, on: on.action('seed-shuffle') })}
            ${button('Reset', { size: 'sm', accent: 'red', disabled, on: on.action('seed-reset') })}
            ${byHand && button('Save seeds', { size: 'sm', accent: 'green', disabled, on: on.action('seed-save') })}
            ${byHand && html`<p class="qlmr-field__hint">Type a seed number on a player row, then Save seeds.</p>`}
            ${outcome(desk, 'seeding')}
          </div>`,
      )
    );
  },
};
