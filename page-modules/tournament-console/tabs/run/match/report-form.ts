/*
 * Draws the form that records one game's result: hero and remaining health for each player, and
 * who won or whether it was a draw. Entries go through step events into a draft, and each draw
 * reads the draft back, so the form holds no state itself. Matches of teams and of single players
 * share the layout but use different field names and submit events, chosen by whether the match
 * has a first team. Submitting stays disabled until the draft yields a winner or a draw.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { library } from '#modules/kit/frame/libraries';
import type { Entered } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { heroName } from '#modules/tournament-console/heroes';
import { toggle } from '#modules/tournament-console/toggle';
import type { TournamentMatch, TournamentRecord } from '#shared/api/tournaments';
import { hasHeroes } from '#shared/games/has-heroes';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { currentGame, type MatchState } from '#shared/tournament/matches/match-state';
import { optionButton } from './option-button';
import { type Side, sidesOf, stageOf } from './seats';
import { isTimeCalledIn, resultOf, stepDraft } from './step-drafts';
import { stepEvents as on, placeOfMatch, type Reported } from './step-events';

const REPORTED = 'step-report-field';

/** Listens to both events, because host scripts that fill in the form may send only one of them. */
function reported(given: Omit<Reported, keyof Entered>): Markup {
  // The same name serves as event name and as action, so a field can be found by either.
  return html`${on.input(REPORTED, given)}${on.change(REPORTED, given)}${attributes({ 'data-action': REPORTED })}`;
}

/** The form for the result of a game between two players or teams. */
export function reportForm(desk: Desk, match: TournamentMatch, state: MatchState): Markup | null {
  const sides = sidesOf(desk.tournament, match);
  // Without two known sides there is nobody to report a result for.
  if (!sides) return null;
  const { id } = match;
  // Decides the submit event here, the name of the winner field and how each player's entries are
  // addressed; these have to agree.
  const isTeam = match.team1Id !== null;
  // Read from the draft rather than from the inputs, so it also covers a winner pre-selected
  // because time was called.
  const { winnerId, isDraw } = resultOf(desk, match);
  const send = isTeam
    ? on.form('step-submit-team-report', { match: id })
    : on.form('step-submit-report', { match: id });
  // The key contains the number of the game, so in a match of three the form for game 2 is
  // distinct from the one for game 1.
  return html`
    <form class="qlmr-tn-report" data-key="report-${currentGame(state)}"${send}>
      ${state.format.gamesPerMatch === 3 && html`<p>Game ${currentGame(state)} of 3</p>`}
      <div class="qlmr-tn-report__sides">
        ${sides.map((side) => sideFields(desk, match, side))}
      </div>
      ${needsHealth(desk.tournament, match) && html`<p class="qlmr-tn-report__note">Health remaining is required${isTeam && ' for every member'}.</p>`}
      ${
        !isTeam &&
        toggle({
          name: `time-${id}`,
          label: 'Time was called',
          hint: 'Pre-selects the winner by higher remaining health.',
          isOn: isTimeCalledIn(desk, match),
          on: on.action('step-report-timecalled', { match: id }),
        })
      }
      <div class="qlmr-tn-report__result">
        ${sides.map((side) => optionButton(`${side.name} wins`, side.id === winnerId, { match: id, field: isTeam ? 'teamWinnerId' : 'winnerId', value: side.id }))}
        ${optionButton('Draw', isDraw, { match: id, field: 'isDraw', value: '1' })}
      </div>
      ${button('Report result', {
        look: 'primary',
        submits: true,
        disabled: isBusy(desk, placeOfMatch(id)) || !(winnerId || isDraw),
        on: attributes({
          'data-action': isTeam ? 'step-submit-team-report' : 'step-submit-report',
          'data-match': id,
        }),
      })}
    </form>`;
}

/** Standings with the health tiebreaker would be wrong without it. */
function needsHealth(tournament: TournamentRecord, match: TournamentMatch): boolean {
  const { formatConfigV2 } = tournament;
  // The tiebreaker adds up health differences outside elimination only, so knockout matches go
  // without the note.
  return stageOf(tournament, match) !== 'elimination' && formatConfigV2.tiebreakers.includes('health_diff');
}

function sideFields(desk: Desk, match: TournamentMatch, { id, name, members }: Side): Markup {
  return html`
    <fieldset class="qlmr-tn-report__side" data-key="${id}">
      <legend>${name}</legend>
      ${members.map((player) => playerFields(desk, match, player))}
    </fieldset>`;
}

function playerFields(desk: Desk, match: TournamentMatch, player: Side['members'][number]): Markup {
  const { id, team1Id, player1Id, player1Character, player2Character } = match;
  const name = hostRules.displayPlayerName(player.name);
  // Drafts are looked up by player id in both kinds of match, although the events of a match
  // between single players name the seat instead.
  const { health } = stepDraft(desk, id);
  const isFirst = player.id === player1Id;
  // A character already recorded in the match is shown as text instead of a select. Team matches
  // have none per member here, so each member gets the select.
  const recorded = team1Id ? null : isFirst ? player1Character : player2Character;
  // Anyone who is not the first player counts as the second. In team matches this value goes
  // unused.
  const seat = isFirst ? 'player1' : 'player2';
  const ofMember = { match: id, player: player.id };
  // In a match of single players the seat is part of the field name, such as "player2Character".
  // Team members share the field "hero" and are told apart by their player id.
  const hero = reported(team1Id ? { ...ofMember, field: 'hero' } : { match: id, field: `${seat}Character` });
  const remaining = reported(
    team1Id ? { ...ofMember, field: 'healthRemaining' } : { match: id, field: `${seat}HealthRemaining` },
  );
  return html`
    <div class="qlmr-tn-report__player" data-key="${player.id}">
      ${team1Id && html`<span>${name}</span>`}
      ${
        recorded
          ? html`<span>${heroName(desk.console, desk.tournament.gameType, recorded)}</span>`
          : heroField(desk, match, player, hero)
      }
      <input type="number" min="0" placeholder="HP"${attributes({
        name: `health-${player.id}`,
        'aria-label': `Health of ${name}`,
        value: health[player.id],
      })}${remaining}>
    </div>`;
}

function heroField(
  desk: Desk,
  { id }: TournamentMatch,
  player: Side['members'][number],
  on: Markup,
): Markup | null {
  const { tournament, console } = desk;
  const { gameType } = tournament;
  const chosen = stepDraft(desk, id).heroes[player.id];
  // The library may lack this function or know no factions for the game; both give an empty list.
  const factions = library('minisFactions').factionsFor?.(gameType) ?? [];
  // Factions take the place of heroes in games that have them; otherwise the console's full roster
  // is offered.
  const all = factions.length > 0 ? factions : console.heroRoster;
  // A player's own roster wins over the general list: with two heroes registered, only those two
  // are offered, even if the game has twenty.
  const heroes = player.roster.length > 0 ? player.roster : all.map(({ slug }) => slug);
  // The game has neither heroes nor factions.
  if (factions.length === 0 && !hasHeroes(gameType)) return null;
  return html`
    <select${attributes({ name: `hero-${player.id}`, 'aria-label': `Hero of ${hostRules.displayPlayerName(player.name)}` })}${on}>
      <option value="">Choose hero…</option>
      ${heroes.map((hero) => html`<option${attributes({ value: hero, selected: hero === chosen })}>${heroName(console, gameType, hero)}</option>`)}
    </select>`;
}
