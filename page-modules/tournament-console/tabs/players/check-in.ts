/*
 * Opens and closes check-in and removes players who did not show up. Each button runs a change
 * that posts its action to `/check-in`. They share one place, so a running change disables all of
 * them and its outcome appears beside them. Opening and removing ask for confirmation first, while
 * closing does not. Which buttons appear depends on `checkInOpen` and `currentRound`.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import type { Question } from '#modules/kit/frame/questions';
import { button } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { isClosed } from '#modules/tournament-console/tournament-texts';
import { html } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';

function checkInChange(action: 'open' | 'close' | 'remove-unchecked', ask?: (desk: Desk) => Question) {
  return change({
    place: 'check-in',
    // Gives null if no `ask` was passed. Otherwise the question is built from the desk at that
    // moment, so it can name the current number of players.
    ask: (_, desk) => ask?.(desk) ?? null,
    send: (_, desk) => desk.api('POST', '/check-in', { action }),
    failure: 'Could not update check-in.',
  });
}

/** Describes who "Remove no-shows" removes. Teams are removed as a whole, even if one partner is checked in. */
function leavingIn({ tournament: { players, teams } }: Desk): string {
  const absent = players.filter(({ checkedIn }) => !checkedIn).map(({ id }) => id);
  // One absent member is enough to select a team, and its checked-in members are then collected.
  // For players A, B and C with only B checked in and A and B as a team, `absent` holds A and C
  // and `partners` holds B, so the text speaks of 2 unchecked players and 1 partner.
  const partners = teams
    .filter(({ members }) => members.some((member) => absent.includes(member)))
    .flatMap(({ members }) => members.filter((member) => !absent.includes(member)));
  const unchecked = countText(absent.length, 'unchecked player');
  return partners.length > 0
    ? `${unchecked} and ${countText(partners.length, 'checked-in partner')}`
    : unchecked;
}

const on = pageEvents<Desk>()({
  actions: {
    'checkin-open': checkInChange('open', () => ({
      message: 'Open check-in? Every player must check in again, and only checked-in players are paired.',
      yes: 'Open check-in',
    })),
    'checkin-close': checkInChange('close'),
    'checkin-remove': checkInChange('remove-unchecked', (desk) => ({
      message: `Remove ${leavingIn(desk)} from the roster? Paid entries are refunded.`,
      yes: 'Remove',
      danger: true,
    })),
  },
});

export const checkIn: Section = {
  needs: ['checkin.manage'],
  on,
  draw(desk) {
    const { tournament } = desk;
    const { checkInOpen, currentRound } = tournament;
    // From round 1 on, opening and removing are no longer offered, but a check-in that is still
    // open can be closed.
    const isBeforeRounds = currentRound < 1;
    const disabled = isBusy(desk, 'check-in');
    const buttons = [
      !checkInOpen &&
        isBeforeRounds &&
        button('Open check-in', { look: 'primary', disabled, on: on.action('checkin-open') }),
      checkInOpen && button('Close check-in', { size: 'sm', disabled, on: on.action('checkin-close') }),
      checkInOpen &&
        isBeforeRounds &&
        button('Remove no-shows', { size: 'sm', accent: 'red', disabled, on: on.action('checkin-remove') }),
    ].filter((one) => one !== false);
    const said = outcome(desk, 'check-in');
    // An outcome keeps the panel visible even without buttons, as when check-in is closed during
    // round 1. A closed tournament hides the panel in either case.
    if (isClosed(tournament) || (buttons.length === 0 && !said)) return null;
    const state = checkInOpen ? pill('Open', { tone: 'green' }) : pill('Closed');
    return panel(
      { title: 'Check-in', key: 'check-in', padding: 'sm', actions: state },
      html`<div class="qlmr-tn-tools">${buttons}${said}</div>`,
    );
  },
};
