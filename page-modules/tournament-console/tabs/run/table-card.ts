/*
 * Draws one table of the round: both seats, its state, a reported result that awaits confirmation,
 * and the controls to run it. The rights and the status of the match decide which parts appear.
 * The buttons carry actions of `stepEvents` and `tableNumberEvents`, so this code only draws and
 * changes nothing itself. A refused pairing shows here as a mark on unfinished tables.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { pill } from '#modules/kit/pieces/pill';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { customValuesText, nameOfPlayer, playerAvatar } from '#modules/tournament-console/players';
import { consoleCan } from '#modules/tournament-console/rights';
import type { TournamentMatch } from '#shared/api/tournaments';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';
import { isTimeCalled } from './match/seats';
import { isStepOpen, isStepRefused } from './match/step-drafts';
import { placeOfMatch, stepEvents } from './match/step-events';
import { stepPanel } from './match/step-panel';
import { hasOpenTables } from './next-round';
import { tableNumberButton } from './table-numbers';

/** A table of the round with its players, progress and controls. */
export function tableCard(desk: Desk, match: TournamentMatch): Markup {
  const { tournament } = desk;
  const { id, table, player1Id, player2Id, status, pendingSteps } = match;
  const isComplete = status === 'complete';
  const isLate = isTimeCalled(desk, match);
  // A complete match loses its reporting controls even for viewers with the right.
  const mayReport = consoleCan(tournament, 'result.report') && !isComplete;
  // A bye has no second player, so there is nothing to run or confirm.
  const hasSteps = mayReport && player2Id !== null;
  // Tied to `hasSteps`, so a panel left open disappears once the match is complete.
  const isOpen = hasSteps && isStepOpen(desk, id);
  // Unmet conditions leave false in the list, which is filtered out when the classes are joined.
  // `is-missing` appears only after the service refused to pair because of open tables.
  const marks = [
    isComplete && 'is-reported',
    isOpen && 'is-open',
    !isComplete && hasOpenTables(desk) && 'is-missing',
  ];
  // A match without a table number is titled "TABLE 0".
  const name = `TABLE ${table ?? 0}`;
  return html`
    <section role="group" aria-label="${name}" class="qlmr-tn-table ${marks.filter(Boolean).join(' ')}" data-key="${id}"${attributes({ 'data-time-called': isLate && 'true' })}>
      <header class="qlmr-tn-table__head">
        <h3>${name}</h3>
        ${isComplete ? pill('✓ Reported', { tone: 'green' }) : pendingSteps && pill(pendingSteps, { tone: 'gold' })}
        ${isLate && html`<span data-role="time-badge">${pill('TIME — unfinished', { tone: 'gold' })}</span>`}
      </header>
      <div class="qlmr-tn-table__sides">
        ${seat(desk, match, player1Id, 1)}
        <span class="qlmr-tn-table__versus">VS</span>
        ${player2Id ? seat(desk, match, player2Id, 2) : html`<p>Bye</p>`}
      </div>
      ${mayReport && pendingTeamResult(desk, match)}
      ${hasSteps && pendingResult(desk, match)}
      ${buttonRow(
        hasSteps &&
          button(isOpen ? 'Close' : 'Run this table', {
            size: 'sm',
            on: stepEvents.action('toggle-step', { match: id }),
          }),
        tableNumberButton(desk, match),
      )}
      ${isOpen && stepPanel(desk, match)}
      ${isStepRefused(desk, id) && outcome(desk, placeOfMatch(id))}
    </section>`;
}

/**
 * Draws one side of the table. `place` picks the team of that side and keeps the two `data-role`
 * values apart.
 */
function seat(desk: Desk, match: TournamentMatch, id: string, place: 1 | 2): Markup {
  const { tournament, console } = desk;
  // May find nothing; then the avatar and the custom values are left out, while the name still
  // comes from `nameOfPlayer`.
  const player = tournament.players.find((one) => one.id === id);
  const teamId = place === 1 ? match.team1Id : match.team2Id;
  const team = teamId && tournament.teams.find((one) => one.id === teamId);
  const values = player && customValuesText(tournament, player);
  const hasWon = match.winnerId === id;
  // A running match shows its score from the first game on. A complete one needs at least 2 games,
  // as the tick already tells who won a single game. So 1 game counts while playing (1 > 0) but
  // not afterwards (1 > 1).
  const isSeries = match.games.length > (match.status === 'complete' ? 1 : 0);
  // Counts only games won by this player; a game without a winner adds to neither side.
  const gamesWon = match.games.filter(({ winnerId }) => winnerId === id).length;
  return html`
    <div class="qlmr-tn-table__side${hasWon && ' is-winner'}">
      ${player && playerAvatar(console.host, player)}
      <div>
        <p class="qlmr-tn-table__name" title="${nameOfPlayer(tournament, id)}">${nameOfPlayer(tournament, id)}${hasWon && html` <span title="Won">✓</span>`}</p>
        ${team && html`<p class="qlmr-tn-table__more">${team.name}</p>`}
        ${values && html`<p class="qlmr-tn-table__more" data-role="table-custom-values-${place}">${values}</p>`}
      </div>
      ${isSeries && html`<b class="qlmr-tn-table__score" role="img" aria-label="${countText(gamesWon, 'game')} won">${gamesWon}</b>`}
    </div>`;
}

/**
 * The second button beside "Confirm". It isn't disabled while the match has a change running.
 */
interface Answer {
  label: string;
  on: Markup;
}

/** A reported result that hasn't been confirmed yet. */
function pending(desk: Desk, { id }: TournamentMatch, text: string, confirm: Markup, other: Answer): Markup {
  return html`
    <div class="qlmr-tn-table__pending">
      <p>${text}</p>
      ${buttonRow(
        button('Confirm', {
          size: 'sm',
          accent: 'green',
          disabled: isBusy(desk, placeOfMatch(id)),
          on: confirm,
        }),
        button(other.label, { size: 'sm', on: other.on }),
      )}
    </div>`;
}

/**
 * Unlike `pendingResult`, this depends only on the right to report and an unfinished match, not on
 * a second player.
 */
function pendingTeamResult(desk: Desk, match: TournamentMatch): Markup | null {
  const { id, pendingTeamResult: result } = match;
  if (!result) return null;
  const { teams } = desk.tournament;
  // A draw may have no winning team to find, but then the text below says "Draw" and this name
  // isn't used.
  const winner = teams.find((team) => team.id === result.winnerTeamId)?.name ?? 'Unknown team';
  const reporter = nameOfPlayer(desk.tournament, result.reportedBy);
  return pending(
    desk,
    match,
    `Result pending — ${result.isDraw ? 'Draw' : winner} reported by ${reporter}`,
    stepEvents.action('team-confirm-pending', { match: id }),
    { label: 'Clear', on: stepEvents.action('team-clear-pending', { match: id }) },
  );
}

/**
 * "Override" sends no result: it toggles the step panel, where another one can be entered.
 * "Confirm" accepts the report as it stands.
 */
function pendingResult(desk: Desk, match: TournamentMatch): Markup | null {
  const { id, pendingResult: result } = match;
  if (!result) return null;
  // Accepts null because a report can lack a winner.
  const nameOf = (player: string | null) => nameOfPlayer(desk.tournament, player);
  const said = result.isDraw ? 'a draw' : `${nameOf(result.winnerId)} won`;
  return pending(
    desk,
    match,
    `Awaiting confirmation — ${nameOf(result.reportedBy)} reported ${said}`,
    stepEvents.action('confirm-pending', { match: id }),
    { label: 'Override', on: stepEvents.action('toggle-step', { match: id }) },
  );
}
