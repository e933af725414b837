/*
 * Puts the roster and the forms that act on it side by side as a single section. It passes on the
 * events of all its parts, and draws those on the side only where the viewer has the rights they
 * need.
 */
import type { Section } from '#shared/console-ui/desk/sections';
import { mayAny } from '#shared/console-ui/rights';
import { html } from '#shared/lib/markup';
import { checkIn } from './check-in';
import { editPlayerForm } from './edit-player-form';
import { handOffPanel } from './hand-off';
import { roster } from './roster';
import { rosterTools } from './roster-tools';
import { seeding } from './seeding';
import { swapForm } from './swap-seat';
import { walkInForm } from './walk-in-form';

/** What is done about the list stays in view beside it. */
const SIDE: readonly Section[] = [
  rosterTools,
  walkInForm,
  handOffPanel,
  swapForm,
  editPlayerForm,
  checkIn,
  seeding,
];

/**
 * Only this section stands in the tab, so the roster's enter must be passed on to be called at
 * all.
 */
export const frontDesk: Section = {
  on: [roster, ...SIDE].flatMap(({ on }) => on ?? []),
  enter: roster.enter,
  draw: (desk) => html`
    <div class="qlmr-tn-front" data-key="front">
      ${roster.draw(desk)}
      <div class="qlmr-tn-side" data-key="side">
        ${SIDE.filter(({ needs }) => mayAny(desk.tournament, needs)).map(({ draw }) => draw(desk))}
      </div>
    </div>`,
};
