/*
 * Joins several tools for the player list into one section. Drawing leaves out the parts whose
 * needs the rights check refuses, while the events of all parts are gathered once, when the module
 * loads.
 */
import type { Section } from '#shared/console-ui/desk/sections';
import { mayAny } from '#shared/console-ui/rights';
import { html } from '#shared/lib/markup';
import { checkIn } from './check-in';
import { editPlayerForm } from './edit-player-form';
import { handOffPanel } from './hand-off';
import { rosterTools } from './roster-tools';
import { seeding } from './seeding';
import { swapForm } from './swap-seat';
import { walkInForm } from './walk-in-form';

/** What is done about the list while it stays in view. */
const PARTS: readonly Section[] = [
  rosterTools,
  walkInForm,
  handOffPanel,
  swapForm,
  editPlayerForm,
  checkIn,
  seeding,
];

export const side: Section = {
  on: PARTS.flatMap(({ on }) => on ?? []),
  // Rights are asked anew at each drawing, and the parts keep the order of PARTS.
  draw: (desk) => html`
    <div class="qlmr-tn-side" data-key="side">
      ${PARTS.filter(({ needs }) => mayAny(desk.tournament, needs)).map(({ draw }) => draw(desk))}
    </div>`,
};
