/*
 * Draws the form that adds a player or team at the venue, or nothing while it is closed. Hero and
 * payment choices come from the walk-in state of the desk, and clicking them runs actions that
 * change this state. Typed names and the email aren't in that state: the submit handler reads them
 * from the form by field name. Team events get a layout with two members and one hero each, other
 * events a single name and a list of heroes.
 */
import { textField } from '#modules/kit/pieces/fields';
import { radioChoice } from '#modules/tournament-console/choice';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { pickLabel } from '#modules/tournament-console/heroes';
import { formatCents, platformFeeCents } from '#modules/tournament-console/tournament-texts';
import { html, type Markup } from '#shared/lib/markup';
import { heroPicker, oneHeroPicker } from './hero-picker';
import { emailField, nameField, playerForm } from './player-form';
import { isTeamEvent } from './team-event';
import { walkInEvents as on, WALK_IN, walkInOf } from './walk-in';

export const walkInForm: Section = {
  on,
  draw(desk) {
    const walkIn = walkInOf(desk);
    if (!walkIn) return null;
    const { entryFee, formatConfigV2 } = desk.tournament;
    const isTeam = isTeamEvent(desk.tournament);
    // A team needs a hero for both members: ["x", ""] is not enough. A single player needs as many
    // as the format asks for; if that is 0, the empty list is already enough and no picker is
    // drawn.
    const hasHeroes = isTeam ? !walkIn.pair.includes('') : walkIn.heroes.length >= formatConfigV2.bring;
    return playerForm(
      desk,
      {
        title: 'Add walk-in',
        place: WALK_IN,
        on: on.form('walkin-submit'),
        close: on.action('walkin-close'),
        sends: 'walkin-submit',
        submit: 'Add walk-in',
        submitting: 'Adding…',
        isIncomplete: !hasHeroes || (entryFee !== null && walkIn.payment === ''),
      },
      html`
        ${isTeam ? drawTeam(desk, walkIn.pair) : drawPlayer(desk, walkIn.heroes)}
        ${emailField({ id: 'tn-wi-email', field: 'walkInEmail' })}
        ${entryFee && drawPayment(walkIn.payment, isTeam ? 2 : 1)}`,
    );
  },
};

function drawPlayer(desk: Desk, heroes: readonly string[]): Markup {
  // With 0 heroes to bring, only the name field remains.
  const { bring } = desk.tournament.formatConfigV2;
  return html`
    ${nameField({ id: 'tn-wi-name', field: 'walkInName', name: 'name', label: 'Name', isFirst: true })}
    ${
      bring > 0 &&
      heroPicker(desk, {
        chosen: heroes,
        count: bring,
        add: (hero) => on.action('walkin-hero-add', { match: 'walkin', hero }),
        remove: (hero) => on.action('walkin-hero-remove', { hero }),
      })
    }`;
}

/**
 * These attributes are constant, so they are kept out of the drawing code. The field names "team"
 * and "partner" given below are the ones the submit handler reads.
 */
const TEAM_NAME = { 'data-field': 'walkInTeamName', autocomplete: 'off' };
const SECOND_NAME = { 'data-field': 'walkInName2', autocomplete: 'off' };

/**
 * The first name field has the same id and field name as in the form for one player, so the check
 * for a missing name works for both layouts.
 */
function drawTeam(desk: Desk, [first, second]: readonly [string, string]): Markup {
  const label = pickLabel(desk.tournament.gameType);
  // "Heroes" needs its own singular; other labels are only put in lower case. The result completes
  // labels such as "Member 1 hero".
  const word = label === 'Heroes' ? 'hero' : label.toLowerCase();
  return html`
    ${nameField({ id: 'tn-wi-name', field: 'walkInName', name: 'name', label: 'Member 1 name', isFirst: true })}
    ${textField({ id: 'tn-wi-teamname', name: 'team', label: 'Team name', control: TEAM_NAME })}
    ${textField({ id: 'tn-wi-name2', name: 'partner', label: 'Member 2 name', control: SECOND_NAME })}
    ${oneHeroPicker(desk, `Member 1 ${word}`, first, (hero) =>
      on.action('walkin-hero1-set', { match: 'walkin', hero }),
    )}
    ${oneHeroPicker(desk, `Member 2 ${word}`, second, (hero) =>
      on.action('walkin-hero2-set', { match: 'walkin', hero }),
    )}`;
}

function drawPayment(payment: string, seats: number): Markup {
  // The fee is counted per seat: at 50 cents, a team of two would show the amount for 100 cents.
  // If the fee is 0, the hint is left out.
  const fee = platformFeeCents();
  return radioChoice({
    name: 'payment',
    label: 'Payment (required)',
    options: [
      { value: 'cash', label: 'Paid at store (cash, card, etc.)' },
      { value: 'comp', label: 'Comp (free)' },
    ],
    value: payment,
    on: (value) => on.action('walkin-payment', { value }),
    hint: fee && `Paid at store — ${formatCents(fee * seats)} will be added to your shop's monthly bill.`,
  });
}
