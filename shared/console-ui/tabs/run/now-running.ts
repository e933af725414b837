/*
 * Draws the panel that sums up the round, or the end once the tournament is closed, next to the
 * controls that lead on. Each drawing works out the end, the round and the clock anew from the
 * desk; an end replaces the heading and the round label, and hides the table count and the banner.
 * The section names no needs of its own, so rights are asked for single parts: pairing for the
 * control and its notice, table rights for the button in the banner.
 */
import { displayPlayerName } from '#shared/account/player-names';
import type { TournamentRecord } from '#shared/api/tournaments';
import { consoleAbsoluteUrl } from '#shared/console-ui/console-links';
import { clockOf } from '#shared/console-ui/desk/clock';
import { progressText } from '#shared/console-ui/desk/clock-texts';
import type { Desk } from '#shared/console-ui/desk/desk';
import type { Section } from '#shared/console-ui/desk/sections';
import { consoleCan, mayAny } from '#shared/console-ui/rights';
import { isClosed, statusLabel } from '#shared/console-ui/tournament-texts';
import { html, type Markup } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';
import { icon } from '#shared/ui/kit/icon';
import { panel } from '#shared/ui/kit/panel';
import { HOURGLASS } from './icons';
import { nextRoundControl, nextRoundEvents, nextRoundNotice } from './next-round';
import { type Round, roundOf } from './round';
import { awaitsClock, startClockButton, startClockOutcome } from './round-clock';
import { TABLE_RIGHTS, tableOrderEvents } from './table-order';

/** Where the tournament stands, and what leads on from there. It stays in view above all tables. */
export const nowRunning: Section = {
  draw(desk) {
    const { tournament } = desk;
    const { stage, totalRounds, playerCount, nextAction } = tournament;
    // Null until the tournament is closed; as long as it is, the round fills the heading and its
    // counts are shown.
    const end = endOf(tournament);
    const round = roundOf(tournament);
    const isExternal = clockOf(desk).mode === 'external';
    const mayPair = consoleCan(tournament, 'round.pair');
    return panel(
      { key: 'now-running', padding: 'none', className: 'qlmr-tn-now' },
      html`
        <div class="qlmr-tn-now__row">
          <div class="qlmr-tn-now__round">
            <h2>${end?.head ?? 'Now Running'}</h2>
            <p>${end?.text ?? round.label}</p>
          </div>
          <div class="qlmr-tn-now__facts">
            <p>
              ${!end && totalRounds && stage !== 'elimination' && html`<span>OF ${countText(totalRounds, 'ROUND', 'ROUNDS')}</span>`}
              <span>${countText(playerCount, 'PLAYER', 'PLAYERS')}${!end && round.tables > 0 && ` • ${countText(round.tables, 'TABLE', 'TABLES')}`}</span>
            </p>
            ${isExternal && html`<p>${progressText(desk)} · External clock</p>`}
            ${round.tables > 0 && !end && nextAction !== 'complete' && banner(desk, round)}
          </div>
          <div class="qlmr-tn-now__next">
            ${awaitsClock(desk) && startClockButton(desk)}
            ${mayPair && nextRoundControl(desk)}
            ${end && standingsLink(desk)}
          </div>
        </div>
        ${startClockOutcome(desk)}
        ${mayPair && nextRoundNotice(desk)}`,
    );
  },
  on: nextRoundEvents,
};

/** What stands in place of the round once there is no other. */
function endOf(tournament: TournamentRecord): { head: string; text: string } | null {
  const { status, standings } = tournament;
  if (!isClosed(tournament)) return null;
  // A cancelled tournament names no winner even if it has standings. Then, or when the standings
  // are empty, the status label is shown instead.
  const winner = status === 'cancelled' ? undefined : standings[0];
  return winner
    ? { head: 'It’s over. The winner is', text: displayPlayerName(winner.name) }
    : { head: 'It’s over', text: statusLabel(status) };
}

/**
 * Gives false while the standings are empty, so that no link leads to a list without entries.
 */
function standingsLink({ console, tournament }: Desk): Markup | false {
  const address = consoleAbsoluteUrl(console.host, `/t/${encodeURIComponent(tournament.joinCode)}`);
  return (
    tournament.standings.length > 0 &&
    html`<a class="qlmr-btn qlmr-btn--primary" target="_blank" rel="noopener" href="${address}">Final standings</a>`
  );
}

function banner({ tournament }: Desk, { tables, reported }: Round): Markup {
  // Kept from going below zero: with 2 tables and 3 reported, -1 would miss the check for 0 and be
  // shown as a count.
  const left = Math.max(0, tables - reported);
  // Zero means that all have reported, since draw calls this only for a round with at least one
  // table; 0 of 0 would look the same.
  if (left === 0) {
    return html`<p class="qlmr-tn-now__banner is-done">${icon('check')} All tables reported — ready to pair</p>`;
  }
  const text = `${countText(left, 'table hasn’t', 'tables haven’t')} reported yet`;
  // Those without table rights read the same words, but get no button that brings the open tables
  // first.
  if (!mayAny(tournament, TABLE_RIGHTS)) return html`<p class="qlmr-tn-now__banner">${HOURGLASS} ${text}</p>`;
  return html`
    <button type="button" class="qlmr-tn-now__banner" title="Show them first"${tableOrderEvents.action('show-playing')}>
      ${HOURGLASS} ${text}
    </button>`;
}
