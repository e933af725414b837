/*
 * Draws the step at which a match stands. `stepPanel` converts the match into the state used by
 * the shared rules, asks the host rules for the phase and hands both to the drawing function
 * listed for it. The steps with questions show the choices kept in the step draft and need a press
 * on Confirm, while a ban, pick or selection is sent by pressing the hero itself. The functions
 * keep no state of their own, so what they show follows from the desk, the match and the draft.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { button } from '#modules/kit/pieces/button';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { heroChips } from '#modules/tournament-console/heroes';
import { nameOfPlayer } from '#modules/tournament-console/players';
import type { TournamentMatch } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import {
  currentGame,
  type MatchSide,
  type MatchState,
  opponentOf,
} from '#shared/tournament/matches/match-state';
import { bansOf, type MatchPhase } from '#shared/tournament/matches/match-steps';
import { optionButton } from './option-button';
import { reportForm } from './report-form';
import { matchStateOf } from './seats';
import { stepDraft } from './step-drafts';
import { stepEvents as on, placeOfMatch } from './step-events';

interface Setting {
  desk: Desk;
  match: TournamentMatch;
  state: MatchState;
}

/**
 * Has to stand above `DRAWINGS`, which reads it at once. The other drawing functions are hoisted
 * declarations and can follow below.
 */
const report = ({ desk, match, state }: Setting) => reportForm(desk, match, state);

/**
 * Typed as a record over `MatchPhase`, so that a phase without a drawing is a type error.
 */
const DRAWINGS: Record<MatchPhase, (setting: Setting) => Markup | null> = {
  ban_roll: banRoll,
  ban,
  first_player: firstPlayer,
  pick,
  select,
  active: report,
  // The phase after a drawn game.
  game_setup: report,
  complete: () => null,
};

/** Draws the current step of a match. */
export function stepPanel(desk: Desk, match: TournamentMatch): Markup | null {
  // Null for a bye, or if a player is no longer in the list; nothing is drawn then.
  const state = matchStateOf(desk.tournament, match);
  if (!state) return null;
  const step = hostRules.phaseOf(state);
  // A new key for each step replaces the element, so that the second click of a double click can't hit a button of the
  // next step.
  const key = [step, currentGame(state), state.bans.length, state.picks.length].join('-');
  // Counting bans and picks tells apart steps of the same phase: after the first ban of game 1,
  // `ban-1-0-0` becomes `ban-1-1-0`. Hidden selections aren't part of the key, so the element
  // stays when one of the two players is locked in.
  return html`<div class="qlmr-tn-step" data-key="${key}">${DRAWINGS[step]({ desk, match, state })}</div>`;
}

/**
 * The text also serves as the key, so the questions within one panel need different texts.
 */
function question(text: string, ...options: Markup[]): Markup {
  return html`
    <fieldset class="qlmr-tn-step__question" data-key="${text}">
      <legend>${text}</legend>
      ${options}
    </fieldset>`;
}

function rollQuestion({ desk, match: { id }, state }: Setting): Markup {
  const { rollWinner } = stepDraft(desk, id);
  return question(
    'Who won the roll?',
    ...[state.p1, state.p2].map((player) =>
      optionButton(nameOfPlayer(desk.tournament, player.id), player.id === rollWinner, {
        match: id,
        field: 'rollWinner',
        value: player.id,
      }),
    ),
  );
}

/**
 * Labels are matched by position: the first one sends "first", the other "second". The wording
 * depends on the step, the values don't.
 */
function orderQuestion({ desk, match: { id } }: Setting, text: string, labels: [string, string]): Markup {
  const { choice } = stepDraft(desk, id);
  return question(
    text,
    ...(['first', 'second'] as const).map((value, index) =>
      optionButton(labels[index] ?? '', value === choice, { match: id, field: 'choice', value }),
    ),
  );
}

/**
 * Besides an incomplete draft, a running request for the same match disables the button, whichever
 * step sent it, because they share one place.
 */
function confirm({ desk, match: { id } }: Setting, isReady: boolean, action: Markup): Markup {
  return button('Confirm', {
    look: 'primary',
    disabled: !isReady || isBusy(desk, placeOfMatch(id)),
    on: action,
  });
}

function banRoll(setting: Setting): Markup {
  const { desk, match, state } = setting;
  const { rollWinner, choice } = stepDraft(desk, match.id);
  // With the legacy order, the winner of the roll is enough to confirm. Otherwise both questions
  // need an answer.
  const hasOrder = !state.format.legacyBanOrder;
  return html`
    ${rollQuestion(setting)}
    ${hasOrder && orderQuestion(setting, 'Bans first or second?', ['Bans first', 'Bans second'])}
    ${confirm(setting, Boolean(rollWinner && (choice || !hasOrder)), on.action('step-submit-ban-order', { match: match.id }))}`;
}

function firstPlayer(setting: Setting): Markup {
  const { desk, match, state } = setting;
  const { rollWinner, choice } = stepDraft(desk, match.id);
  // The first game needs a roll and a choice. Later ones need only the choice, since the rules
  // name the player who makes it.
  const isFirstGame = state.games.length === 0;
  const chooser = nameOfPlayer(desk.tournament, hostRules.whoseTurn(state));
  return html`
    ${isFirstGame ? rollQuestion(setting) : html`<p>${chooser} lost the last game and chooses:</p>`}
    ${orderQuestion(setting, 'Choice', ['Go first & pick first', 'Opponent first & picks first'])}
    ${confirm(setting, Boolean(choice && (rollWinner || !isFirstGame)), on.action('step-submit-first-player', { match: match.id }))}`;
}

function ban({ desk, match, state }: Setting): Markup {
  const { tournament, console } = desk;
  const player = hostRules.whoseTurn(state) ?? '';
  const opponent = opponentOf(state, player);
  // The chips show the roster of the opponent, not that of the player who bans.
  const { roster } = opponent === state.p1.id ? state.p1 : state.p2;
  return html`
    <p>${nameOfPlayer(tournament, player)} bans from ${nameOfPlayer(tournament, opponent)}’s roster</p>
    ${heroChips(console, {
      gameType: tournament.gameType,
      heroes: roster,
      banned: bansOf(state, player),
      on: (hero) => on.action('step-ban', { match: match.id, player, hero }),
    })}`;
}

/**
 * The legal heroes are worked out for the given player, as both players can be drawn side by side
 * in the hidden selection.
 */
function legalChips({ desk, match, state }: Setting, player: string, action: 'step-pick' | 'step-select') {
  return heroChips(desk.console, {
    gameType: desk.tournament.gameType,
    heroes: hostRules.legalHeroes(state, player),
    // The `on` called inside is the imported `stepEvents`, not the property being defined here.
    on: (hero) => on.action(action, { match: match.id, player, hero }),
  });
}

function pick(setting: Setting): Markup {
  const player = hostRules.whoseTurn(setting.state) ?? '';
  return html`
    <p>${nameOfPlayer(setting.desk.tournament, player)} picks</p>
    ${legalChips(setting, player, 'step-pick')}`;
}

function select(setting: Setting): Markup {
  const { state, desk } = setting;
  // Selections of earlier games stay in the list and must not lock a player in the current one.
  const chosen = state.selections.filter(({ game }) => game === currentGame(state));
  // Tells that a player has chosen, but not which hero, so that the choice stays hidden from the
  // other one.
  const draw = ({ id }: MatchSide) => {
    const name = nameOfPlayer(desk.tournament, id);
    return chosen.some(({ by }) => by === id)
      ? html`<p class="qlmr-tn-step__done" data-key="${id}">${name}: locked in</p>`
      : html`<div data-key="${id}"><p>${name}</p>${legalChips(setting, id, 'step-select')}</div>`;
  };
  return html`
    <p>Hidden pick -- select for each player</p>
    ${[state.p1, state.p2].map(draw)}`;
}
