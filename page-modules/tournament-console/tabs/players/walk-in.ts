/*
 * Holds the choices of the walk-in form and sends the registration. Opening the form creates the
 * state, each choice updates it in place, and closing sets it to null, which is also how other
 * code sees that the form is closed. On submit, the choices are joined with the typed fields and
 * go out as a team or as a single player. After success the form is emptied and closed, and a
 * message remains if the event was full.
 */
import { say } from '#modules/kit/frame/changes';
import type { FieldValues } from '#modules/kit/frame/field-values';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { loadHeroRoster } from '#modules/tournament-console/heroes';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import { SignUpAnswer } from '#shared/api/tournament-calls';
import { withHero } from './hero-picker';
import { emptyFormOf, leadOn } from './player-form';
import { isTeamEvent } from './team-event';

/** Choices made in the walk-in form. Typed text stays in the form itself. */
interface WalkIn {
  heroes: string[];
  /** In team events: the hero of each member. */
  pair: [string, string];
  /**
   * "cash" or "comp", or "" until one is chosen.
   */
  payment: string;
}

/**
 * The place of the form's changes. After the form has closed, it still shows that the player was put on the waitlist.
 */
export const WALK_IN = 'walk-in';

const PAYMENT_MISSING = REFUSAL_TEXTS.payment_method_required;

const desks = kept((): { walkIn: WalkIn | null } => ({ walkIn: null }));

/** Null while the form is closed. */
export function walkInOf(desk: Desk): WalkIn | null {
  return desks(desk).walkIn;
}

export function isAddingWalkIn(desk: Desk): boolean {
  return walkInOf(desk) !== null;
}

function choose(desk: Desk, choice: (walkIn: WalkIn) => Partial<WalkIn>): void {
  const walkIn = walkInOf(desk);
  // A choice that arrives after the form has closed is ignored. Only the returned properties are
  // replaced, so choosing a payment keeps the heroes.
  if (walkIn) Object.assign(walkIn, choice(walkIn));
}

function close(desk: Desk): void {
  desks(desk).walkIn = null;
  leadOn(desk, '#tn-walk-in');
}

interface Hero {
  /** Distinguishes these hero buttons from those of matches. */
  match: 'walkin';
  hero: string;
}

export const walkInEvents = pageEvents<Desk>()({
  actions: {
    'walkin-open'(_, desk) {
      // Starts from a new object, so nothing chosen for the previous walk-in is carried over.
      desks(desk).walkIn = { heroes: [], pair: ['', ''], payment: '' };
      say(desk, WALK_IN, null);
      void loadHeroRoster(desk);
    },
    'walkin-close'(_, desk, control) {
      emptyFormOf(control);
      say(desk, WALK_IN, null);
      close(desk);
    },
    'walkin-hero-add': ({ hero }: Hero, desk) =>
      choose(desk, ({ heroes }) => ({
        heroes: withHero(heroes, hero, desk.tournament.formatConfigV2.bring),
      })),
    'walkin-hero-remove': ({ hero }: Pick<Hero, 'hero'>, desk) =>
      choose(desk, ({ heroes }) => ({ heroes: heroes.filter((one) => one !== hero) })),
    'walkin-hero1-set': ({ hero }: Hero, desk) => choose(desk, ({ pair }) => ({ pair: [hero, pair[1]] })),
    'walkin-hero2-set': ({ hero }: Hero, desk) => choose(desk, ({ pair }) => ({ pair: [pair[0], hero] })),
    'walkin-payment'({ value }: { value: string }, desk) {
      // The message is cleared too, since it may be the one about the missing payment.
      choose(desk, () => ({ payment: value }));
      say(desk, WALK_IN, null);
    },
  },
  forms: {
    'walkin-submit': change<Sent>({
      place: WALK_IN,
      send: ({ fields }, desk) => submitWalkIn(desk, fields),
      failure: 'Could not add this walk-in.',
      // The returned text is shown at the form's place even though the form is closed by then. An
      // answer without the waitlist mark yields no text.
      done(answer, desk, { empty }) {
        empty();
        close(desk);
        return broughtBy(answer, SignUpAnswer)?.waitlisted && 'Added to the waitlist: the event is full.';
      },
    }),
  },
});

/** Sends the registration, or returns an error if something is missing. */
function submitWalkIn(desk: Desk, fields: FieldValues): Promise<ApiResult> | Problem | string {
  const { tournament } = desk;
  // The defaults stand in if the form is closed, so the checks below treat the choices as missing.
  const { heroes = [], pair = ['', ''], payment = '' } = walkInOf(desk) ?? {};
  const name = fields.text('name').trim();
  // Names the input by its id, so the error belongs to that field; the other checks return plain
  // text.
  if (name === '') return new Problem('tn-wi-name', 'Name required');
  if (tournament.entryFee && payment === '') return PAYMENT_MISSING;
  // An empty email or a missing entry fee spreads to nothing, so the request then has no such
  // property at all.
  const contactEmail = fields.text('email');
  const shared = {
    walkIn: true,
    ...(contactEmail && { contactEmail }),
    ...(tournament.entryFee && { payment }),
  };

  if (isTeamEvent(tournament)) {
    const partner = fields.text('partner').trim();
    // One empty entry in the pair is enough to refuse, because each member is sent with a hero.
    if (partner === '' || pair.includes('')) return 'Both members and their heroes are required';
    // Without a team name, the two names form it: "Ann" and "Bo" become "Ann & Bo". The index ties
    // each name to its hero, so both lists must keep the order member 1, member 2.
    return desk.api('POST', '/teams', {
      name: fields.text('team') || `${name} & ${partner}`,
      members: [name, partner].map((member, index) => ({ name: member, hero: pair[index] })),
      ...shared,
    });
  }
  return desk.api('POST', '/players', { name, roster: heroes, ...shared });
}
