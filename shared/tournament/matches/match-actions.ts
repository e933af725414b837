/*
 * Applies one player action at a time to a match and answers with a new state or a reason for
 * refusal. The action must fit the current step, which is derived from the match itself. A handler
 * then checks the rules and returns just the changed fields, which are merged into a new object;
 * lists are extended by copying. When a game is reported, its heroes can come from the picks or
 * selections that earlier actions stored.
 */
import { clamp, finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isOneOf, recordOf } from '#shared/lib/records';
import { textOf, writtenText } from '#shared/lib/texts';
import { legalHeroes } from './legal-heroes';
import { isOver } from './match-outcome';
import {
  currentGame,
  type FirstPlayerChoice,
  type GameResult,
  type HeroBan,
  type HeroChoice,
  isPlayer,
  type MatchState,
  type OrderChoice,
  soundMatch,
} from './match-state';
import { bansOf, banTurn, currentStep, firstPlayerChooser, heroStepOf, pickTurn } from './match-steps';

const HEALTH_MAX = 999;

export interface GameReport {
  game: number;
  winnerId?: string | null;
  isDraw?: boolean;
  p1Hp?: number | null;
  p2Hp?: number | null;
  timeCalled?: boolean;
  /** Only used if the heroes weren't chosen in the system. */
  p1Hero?: string | null;
  p2Hero?: string | null;
}

interface BanRoll {
  by: string;
  choice?: OrderChoice;
}

export type MatchAction =
  | ({ type: 'ban_roll' } & BanRoll)
  | ({ type: 'ban' } & HeroBan)
  | ({ type: 'first_player' } & FirstPlayerChoice)
  | ({ type: 'pick' | 'select' } & HeroChoice)
  | ({ type: 'report_game' } & GameReport);

export type MatchAnswer = { ok: true; state: MatchState } | { ok: false; error: string };

/** The changes to the match, or the reason why the action is refused. */
type Effect = Partial<MatchState> | string;

const ORDER_CHOICES = ['first', 'second'] as const;
const STRANGER = 'Player not in this match';
const WRONG_GAME = 'Wrong game number';
const UNKNOWN_ORDER = 'choice must be "first" or "second"';

/** Applies an action to the match. Returns the new state, or the reason why the action isn't allowed. */
export function applyStep(state: MatchState, action: MatchAction): MatchAnswer {
  const match = soundMatch(state);
  // This comes before the step check, so a late action gets this reason instead of a complaint
  // about its step.
  const effect = isOver(match) ? 'Match is already complete' : effectOf(match, action);
  return typeof effect === 'string'
    ? { ok: false, error: effect }
    : { ok: true, state: { ...match, ...effect } };
}

function effectOf(match: MatchState, action: MatchAction): Effect {
  const step = currentStep(match);
  const { type } = recordOf(action);
  // Reports skip this check because `reportGame` makes its own: a wrong game number gets its own
  // message before the step is looked at.
  if (type !== 'report_game' && type !== step) {
    return `Expected step "${step}", got "${writtenText(type)}"`;
  }
  switch (action.type) {
    case 'report_game':
      return reportGame(match, action);
    case 'ban_roll':
      return rollForBans(match, action);
    case 'ban':
      return ban(match, action);
    case 'first_player':
      return chooseFirstPlayer(match, action);
    case 'pick':
      return pick(match, action);
    case 'select':
      return select(match, action);
    // Reached by an action of type "active", which equals the step during a game but has no
    // handler.
    default:
      return 'The game is being played: only its result can be reported';
  }
}

function rollForBans(match: MatchState, { by, choice }: BanRoll): Effect {
  if (!isPlayer(match, by)) return STRANGER;
  // The old ban order has no choice, so one that is sent is neither checked nor stored.
  if (match.format.legacyBanOrder) return { banRollWinner: by };
  const order = choice ?? 'first';
  return isOneOf(ORDER_CHOICES, order) ? { banRollWinner: by, banOrderChoice: order } : UNKNOWN_ORDER;
}

function ban(match: MatchState, { by, hero }: HeroBan): Effect {
  if (!isPlayer(match, by)) return STRANGER;
  if (by !== banTurn(match)) return 'It is not your turn to ban';
  // A format without a number here allows no bans.
  const most = numberOr(match.format.ban, 0);
  if (bansOf(match, by).length >= most) return `You have already banned ${most} hero(es)`;
  const opponent = match.p1.id === by ? match.p2 : match.p1;
  if (!opponent.roster.includes(hero)) return "You may only ban a hero from the opponent's roster";
  if (bansOf(match, by).includes(hero)) return 'That hero is already banned';
  return { bans: [...match.bans, { by, hero }] };
}

function chooseFirstPlayer(match: MatchState, { by, choice, game }: FirstPlayerChoice): Effect {
  if (!isPlayer(match, by)) return STRANGER;
  if (!isOneOf(ORDER_CHOICES, choice)) return UNKNOWN_ORDER;
  if (game !== currentGame(match)) return WRONG_GAME;
  const firstPlayers = [...match.firstPlayers, { game, by, choice }];
  // Whichever of the two players sends this for game 1 counts as the winner of the roll. From game
  // 2 on, only the player named by `firstPlayerChooser` may choose.
  if (game === 1) return { firstPlayers, firstPlayerRollWinner: by, firstChoice: choice };
  return by === firstPlayerChooser(match) ? { firstPlayers } : 'It is not your turn to choose';
}

function pick(match: MatchState, { by, hero, game }: HeroChoice): Effect {
  if (game !== currentGame(match)) return WRONG_GAME;
  if (by !== pickTurn(match)) return 'It is not your turn to pick';
  if (!legalHeroes(match, by).includes(hero)) return 'That hero is not available to pick';
  return { picks: [...match.picks, { by, hero, game }] };
}

function select(match: MatchState, { by, hero, game }: HeroChoice): Effect {
  if (!isPlayer(match, by)) return STRANGER;
  if (game !== currentGame(match)) return WRONG_GAME;
  // Either player may select first, but a selection is final: a second one for the same game is
  // refused instead of replacing the first.
  if (match.selections.some((selection) => selection.game === game && selection.by === by)) {
    return 'You have already selected for this game';
  }
  if (!legalHeroes(match, by).includes(hero)) return 'That hero is not available to select';
  return { selections: [...match.selections, { by, hero, game }] };
}

function reportGame(match: MatchState, report: GameReport): Effect {
  const { game, winnerId = null, p1Hp, p2Hp } = report;
  const isDraw = report.isDraw === true;
  if (game !== currentGame(match)) return WRONG_GAME;
  if (currentStep(match) !== 'active') return 'Pre-game steps are not complete for this game';
  // A report without a winner has null here and is refused unless it is a draw. For a draw, a
  // winner that was sent is dropped below.
  if (!isDraw && !isPlayer(match, winnerId)) return 'winnerId must be one of the two players, unless isDraw';
  if (!isHealth(p1Hp) || !isHealth(p2Hp)) return 'Invalid health';
  const result: GameResult = {
    n: game,
    winnerId: isDraw ? null : winnerId,
    isDraw,
    ...gameHeroes(match, report),
    p1Hp: healthOf(p1Hp),
    p2Hp: healthOf(p2Hp),
    timeCalled: report.timeCalled === true,
  };
  return { games: [...match.games, result] };
}

function isHealth(value: unknown): boolean {
  // Health is optional, but text such as "12" is refused, as `Number.isFinite` doesn't convert it.
  // NaN and infinite values fail too.
  return value === undefined || value === null || Number.isFinite(value);
}

function healthOf(value: unknown): number | null {
  const health = finiteOrNull(value);
  // 12.9 becomes 12, 1200 becomes 999 and -3.5 becomes 0.
  return health === null ? null : clamp(Math.trunc(health), 0, HEALTH_MAX);
}

/** The heroes of the reported game: those chosen in the system, else those in the report. */
export function gameHeroes(match: MatchState, report: GameReport): Pick<GameResult, 'p1Hero' | 'p2Hero'> {
  const { format, p1, p2 } = match;
  if (format.heroRule === 'single') {
    return { p1Hero: p1.roster[0] ?? null, p2Hero: p2.roster[0] ?? null };
  }
  const choices = { pick: match.picks, select: match.selections };
  const step = heroStepOf(format);
  const chosen = step ? choices[step].filter(({ game }) => game === report.game) : [];
  const heroOf = (player: string) => chosen.find(({ by }) => by === player)?.hero ?? null;
  // One choice is enough to ignore the heroes in the report: if only player 1 has chosen, player
  // 2's hero is null. The report counts only when nothing was chosen for this game, and an empty
  // name in it becomes null.
  return chosen.length > 0
    ? { p1Hero: heroOf(p1.id), p2Hero: heroOf(p2.id) }
    : { p1Hero: textOf(report.p1Hero) || null, p2Hero: textOf(report.p2Hero) || null };
}
