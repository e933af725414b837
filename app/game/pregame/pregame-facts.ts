/*
 * Turns the settings of a match into labelled rows for the screen before it starts. The summary of
 * the format supplies default rows, and small functions, one per setting, override, drop or keep
 * them depending on what the match itself says. They return undefined for a row that doesn't
 * apply, and `pregameFacts` filters those out. The row for the first player is returned separately
 * from the rules. `pregameDeckRule` and `matchTypeName` are exported, so other code can ask for
 * these answers without building the rows.
 */
import type { GameState } from '#shared/api/game-state';
import { DT_FORMAT_BRING3BAN1, DT_FORMAT_SELECT_HERO } from '#shared/formats/format-table';
import { findFormat } from '#shared/formats/formats';
import { hasHeroes } from '#shared/games/has-heroes';
import { ownValue } from '#shared/lib/records';
import { type DtSummaryStyle, formatSummaryRows } from '#shared/lobby/format-summary';
import {
  DT_SELECTION_STYLE_LABELS,
  type DtSelectionStyle,
  isDtSelectionStyle,
} from '#shared/lobby/quick-match';
import { startFromDeckRule, startValuesSummary, timerLabel } from '#shared/lobby/setting-texts';
import { deckStartSourceText } from '#shared/lobby/start-values';
import { type SummaryRow, summaryRow } from '#shared/lobby/summary-row';
import { TeamMode } from '#shared/lobby/team-modes';
import { isLobbyTier, LOBBY_TIERS } from '#shared/lobby/tiers';

/**
 * Just the fields that are read here. `mode` is optional, so a match without one is treated like
 * one that isn't played in teams.
 */
export type PregameMatch = Pick<
  GameState,
  | 'gameType'
  | 'format'
  | 'ranked'
  | 'matchLength'
  | 'tier'
  | 'style'
  | 'source'
  | 'tournamentRound'
  | 'startingHealth'
  | 'timerEnabled'
  | 'timerDuration'
  | 'diceInputMethod'
  | 'players'
  | 'rolloff'
> &
  Partial<Pick<GameState, 'mode'>>;

interface PregameFacts {
  rules: SummaryRow[];
  /**
   * Null if neither the draft nor the format says who goes first.
   */
  turnOrder: SummaryRow | null;
}

/**
 * The style handed to `formatSummaryRows`. Other formats have no entry and pass undefined.
 */
const STYLE_OF_FORMAT: Readonly<Record<string, DtSummaryStyle>> = {
  [DT_FORMAT_BRING3BAN1]: 'draft',
  [DT_FORMAT_SELECT_HERO]: 'select',
};

/** Formats whose name already tells the selection style, so that no separate row is needed. */
const STYLE_SAID_BY_FORMAT: Readonly<Record<string, DtSelectionStyle>> = {
  [DT_FORMAT_BRING3BAN1]: 'bring3ban1',
  [DT_FORMAT_SELECT_HERO]: 'select',
};

const DICE_INPUTS = { cv: 'Camera', manual: 'Manual' } as const;

/** Rows of `formatSummaryRows` for which the match has its own settings. */
const SETTLED_BY_MATCH = ['ranked', 'dtStyle', 'start', 'timer', 'matchLength', 'firstPlayer'];

/**
 * Prefix that `atTable` cuts off a hint: "Quick Match: 1v1" becomes "1v1".
 */
const QUICK_MATCH = /^Quick Match:\s*/;

/**
 * Shared by the deck rule, the match type and the tournament row, so that they agree on what a
 * tournament is.
 */
const isTournamentMatch = ({ source }: Pick<GameState, 'source'>) => source === 'tournament';

/** The kind of card in the deck that sets the players' start values; null if they don't depend on the deck. */
export function pregameDeckRule(match: PregameMatch) {
  const { tier, ranked, gameType, format } = match;
  // The `ranked` flag of a tournament match doesn't make it a ranked match for the deck rule.
  const isRated = ranked === true && !isTournamentMatch(match);
  // A valid tier wins over the flag. Without one, the first argument is 'ranked' for a rated match
  // and false for the others.
  return startFromDeckRule(isLobbyTier(tier) ? tier : isRated && 'ranked', gameType, format);
}

/** The settings of the match, as rows for the pregame screen. */
export function pregameFacts(match: PregameMatch, myPlayerId: string | null): PregameFacts {
  const { gameType, format = '' } = match;
  const rows = formatSummaryRows(gameType, format, { dtStyle: STYLE_OF_FORMAT[format] });
  // Undefined if the format has no such row, which is why the functions below take an optional
  // one.
  const row = (key: string) => rows.find((candidate) => candidate.key === key);
  // The order here is the order on the screen. Rows of the format that no function settles follow
  // at the end; a key missing from `SETTLED_BY_MATCH` would show its row a second time.
  const rules = [
    matchType(match, row('ranked')),
    tournament(match),
    formatName(match),
    style(match, row('dtStyle')),
    start(match, myPlayerId, row('start')),
    timer(match, row('timer')),
    matchLength(match, row('matchLength')),
    diceInput(match),
    ...rows.filter(({ key }) => !SETTLED_BY_MATCH.includes(key)).map((fact) => atTable(match, fact)),
  ];
  return {
    rules: rules.filter((fact) => fact !== undefined),
    turnOrder: turnOrder(match, myPlayerId, row('firstPlayer')),
  };
}

type Fact = SummaryRow | undefined;

/** Undefined if the match has no such type, e.g. in a tournament. */
export function matchTypeName(match: Pick<GameState, 'tier' | 'source' | 'ranked'>): string | undefined {
  // The tier comes first: a match with tier 'casual' and `ranked: true` is called "Casual".
  if (isLobbyTier(match.tier)) return LOBBY_TIERS[match.tier].label;
  // The flag says nothing about a tournament, and a missing flag isn't the same as unranked.
  if (isTournamentMatch(match) || match.ranked === undefined) return undefined;
  return match.ranked ? 'Ranked' : 'Unranked';
}

function matchType(match: PregameMatch, ofFormat: Fact): Fact {
  // `matchTypeName` gives undefined both for a tournament and for a missing flag. The format's
  // value may fill in for the second, but a tournament must stay without a match type.
  const name = matchTypeName(match) ?? (isTournamentMatch(match) ? undefined : ofFormat?.value);
  return name === undefined ? undefined : summaryRow('ranked', 'Match type', name);
}

function tournament(match: PregameMatch): Fact {
  if (!isTournamentMatch(match)) return undefined;
  // A missing round counts as 0, and 0 shows "Tournament match" instead of "Round 0".
  const round = match.tournamentRound ?? 0;
  return summaryRow('tournament', 'Tournament', round > 0 ? `Round ${round}` : 'Tournament match');
}

function formatName({ gameType, format }: PregameMatch): Fact {
  const known = findFormat(gameType, format);
  return known ? summaryRow('format', 'Format', known.name) : undefined;
}

function style({ gameType, format = '', style: chosen }: PregameMatch, ofFormat: Fact): Fact {
  if (isDtSelectionStyle(chosen)) {
    // With the format 'bring3ban1', the style 'bring3ban1' would repeat the format's name, while
    // 'random' still gets its row.
    if (hasHeroes(gameType) && STYLE_SAID_BY_FORMAT[format] === chosen) return undefined;
    return summaryRow('dtStyle', 'Style', DT_SELECTION_STYLE_LABELS[chosen]);
  }
  // Without a valid choice the format's own row is used, unless its value is just the name of the
  // format again.
  return ofFormat?.value === findFormat(gameType, format)?.name ? undefined : ofFormat;
}

function start(match: PregameMatch, myPlayerId: string | null, ofFormat: Fact): Fact {
  if (!ofFormat) return undefined;
  const { gameType, format, startingHealth, players } = match;
  const rule = pregameDeckRule(match);
  if (rule) {
    // The source text stands in while the summary has no values to give. With 30 and 27 the row
    // reads "You 30 · Opponent 27", with 30 and 0 it reads "From your deck's Base".
    const source = deckStartSourceText(rule);
    return { ...ofFormat, value: startValuesSummary(players, myPlayerId) ?? source, hint: source };
  }
  // A missing, NaN or infinite number leaves the format's row as it is. Zero is a valid number and
  // is shown.
  if (typeof startingHealth !== 'number' || !Number.isFinite(startingHealth)) return ofFormat;
  // In a game that counts up, the number is the goal and not the start: 25 becomes "0 → 25 to
  // win".
  const countsUp = findFormat(gameType, format)?.countUp;
  return { ...ofFormat, value: countsUp ? `0 → ${startingHealth} to win` : String(startingHealth) };
}

function timer({ gameType, timerEnabled, timerDuration }: PregameMatch, ofFormat: Fact): Fact {
  const named = (value: string) => summaryRow('timer', 'Timer', value);
  // Must come before the duration, because a timer that is off can still carry one, such as 90.
  if (timerEnabled === false) return named('Off');
  // `timerEnabled` may be missing here, and a positive duration is enough. Zero falls through to
  // the format's row.
  if (timerDuration && timerDuration > 0) {
    // The unit depends on the game: 90 is "90 s" in DICE_THRONE, and 50 is "50 min" in MTG.
    return named(timerLabel(timerDuration, gameType === 'DICE_THRONE' ? 'sec' : 'min'));
  }
  return ofFormat && { ...ofFormat, label: 'Timer' };
}

function matchLength({ matchLength: length }: PregameMatch, ofFormat: Fact): Fact {
  if (!length) return ofFormat;
  // A length other than 'bo3' is shown as a single game.
  return summaryRow('matchLength', 'Match length', length === 'bo3' ? 'Best of 3' : 'Best of 1');
}

function diceInput({ gameType, diceInputMethod }: PregameMatch): Fact {
  // An unknown or missing method gives no row, and neither does another game that happens to carry
  // the field.
  const value = gameType === 'DICE_THRONE' && ownValue(DICE_INPUTS, diceInputMethod);
  return value ? summaryRow('diceInput', 'Dice input', value) : undefined;
}

/** How the first player is decided, or who it is if the draft has already decided it. */
function turnOrder({ rolloff, players }: PregameMatch, myPlayerId: string | null, ofFormat: Fact) {
  // Without a result the id is undefined and matches nobody. A winner who isn't among the players
  // also leads to the format's row.
  const first = players.find(({ id }) => id === rolloff?.result?.winnerId);
  if (!first) return ofFormat ?? null;
  const name = first.id === myPlayerId ? 'You' : first.displayName;
  return summaryRow('firstPlayer', 'First player', name, 'Settled in the draft');
}

/**
 * The format's row only tells its usual number of players: use the real one for teams, and drop a hint that repeats the
 * value ("2 players · 1v1" followed by "Quick Match: 1v1").
 */
function atTable({ players, mode }: PregameMatch, fact: SummaryRow): SummaryRow {
  if (fact.key !== 'players') return fact;
  // Four players in teams give "4 players · 2v2". This row is built without a hint, so the
  // format's hint is dropped.
  if (mode === TeamMode.TEAMS) return summaryRow('players', 'Players', `${players.length} players · ${mode}`);
  if (!fact.hint) return fact;
  const { hint, ...bare } = fact;
  const said = hint.replace(QUICK_MATCH, '');
  // "1v1" is already part of "2 players · 1v1", so that row loses its hint. A hint that adds
  // something stays, without the prefix.
  return bare.value.includes(said) ? bare : { ...bare, hint: said };
}
