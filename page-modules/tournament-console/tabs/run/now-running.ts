/*
 * Draws the panel that sums up the current round: its label, its counts, how many tables have
 * reported and, for viewers who may pair, the next step. The numbers come from `roundOf`, while
 * the button, the notice and their handlers come from `next-round`. The section passes on
 * `nextRoundEvents`, since the buttons it draws are answered there.
 */
import { icon } from '#modules/kit/pieces/icon';
import { panel } from '#modules/kit/pieces/panel';
import { clockOf } from '#modules/tournament-console/desk/clock';
import { progressText } from '#modules/tournament-console/desk/clock-texts';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import { html, type Markup } from '#shared/lib/markup';
import { HOURGLASS } from './icons';
import { nextRoundControl, nextRoundEvents, nextRoundNotice } from './next-round';
import { type Round, roundOf } from './round';

/** The state of the current round and the button for the next step. Stays visible above the tables. */
export const nowRunning: Section = {
  draw(desk) {
    const { tournament } = desk;
    const { stage, totalRounds, playerCount } = tournament;
    const round = roundOf(tournament);
    const isExternal = clockOf(desk).mode === 'external';
    // Gates the button and the notice alike; viewers without the right still see the progress.
    const mayPair = consoleCan(tournament, 'round.pair');
    return panel(
      { key: 'now-running', padding: 'none', className: 'qlmr-tn-now' },
      html`
        <div class="qlmr-tn-now__row">
          <div class="qlmr-tn-now__round">
            <h2>Now Running</h2>
            <p>${round.label}</p>
          </div>
          <div class="qlmr-tn-now__facts">
            <p>
              ${totalRounds && stage !== 'elimination' && html`<span>OF ${totalRounds} ROUNDS</span>`}
              <span>${playerCount} PLAYERS${round.tables > 0 && ` • ${round.tables} TABLES`}</span>
            </p>
            ${round.tables > 0 && banner(round)}
            ${isExternal && html`<p>${progressText(desk)} · External clock</p>`}
          </div>
          <div class="qlmr-tn-now__next">${mayPair && nextRoundControl(desk)}</div>
        </div>
        ${mayPair && nextRoundNotice(desk)}`,
    );
  },
  on: nextRoundEvents,
};

/**
 * Call it only for a round with tables: with 0 of 0 reported it would announce that all tables are
 * done.
 */
function banner({ tables, reported }: Round): Markup {
  // With 8 tables and 7 reported, 1 is left and the singular text is used. The lower bound keeps a
  // negative number out of the text.
  const left = Math.max(0, tables - reported);
  if (reported === tables) {
    return html`<p class="qlmr-tn-now__banner is-done">${icon('check')} All tables reported — ready to pair</p>`;
  }
  return html`<p class="qlmr-tn-now__banner">${HOURGLASS} ${left} ${left === 1 ? 'table hasn’t' : 'tables haven’t'} reported yet</p>`;
}
