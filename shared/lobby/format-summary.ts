/*
 * Turns a format, and the settings chosen for a match if there are any, into labelled rows for
 * display. `quickMatchSummaryRows` takes the format from the settings and hands over to
 * `formatSummaryRows`, which looks it up and builds the rows in a fixed order, from players and
 * start values to match details and hero style. Whether settings are given decides between two
 * variants of the match details. An unknown format gives an empty list.
 */
import type { FirstPlayerMethod } from '#shared/formats/first-player';
import type { FormatMode, GameFormat, MatchLength } from '#shared/formats/format-table';
import { findFormat, isRankedAllowed, matchLengthsOf } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { ownValue, recordOf } from '#shared/lib/records';
import type { LobbySettings } from './lobby-settings';
import { openingHandOf } from './opening-hands';
import { START_VALUE_LABELS } from './start-values';
import { type SummaryRow, summaryRow } from './summary-row';
import { isLobbyTier, LOBBY_TIERS } from './tiers';
import { timerUnitOf } from './timers';

/**
 * The `Record` type demands a text for each method, so a new method doesn't compile until it is
 * described here. The same holds for the modes below.
 */
export const FIRST_PLAYER_SUMMARY: Readonly<Record<FirstPlayerMethod, string>> = {
  d20: 'Roll a d20, high goes first',
  highDie: 'High die roll',
  coin: 'Coin flip',
  rps: 'Rock, paper, scissors',
  random: 'Random',
};

export const MODE_LABELS: Readonly<Record<FormatMode, string>> = {
  '1v1': '2 players · 1v1',
  pod3: '3 players',
  pod4: '4 players',
  multi: 'Team / multiplayer',
};

/** Hero selection in Dice Throne, as shown on the quick-match and lobby screens. */
export const DT_STYLE_SUMMARY_ROWS = {
  select: summaryRow('dtStyle', 'Style', 'Select a Hero', 'Pick 1 hero from your roster'),
  draft: summaryRow('dtStyle', 'Style', 'Bring 3 Ban 1', 'Bring 3 heroes, each player bans 1, then pick'),
  random: summaryRow(
    'dtStyle',
    'Style',
    'Random Hero',
    '3 random heroes from your collection are offered, throw to confirm',
  ),
} as const;

export type DtSummaryStyle = keyof typeof DT_STYLE_SUMMARY_ROWS;

const NO_TIMER = 'No turn timer';

/**
 * Even an empty `quick` object counts as chosen settings and so changes which rows appear; leave
 * it out to describe the format alone.
 */
export interface SummaryOptions {
  /** The settings of a queue entry or lobby. Their values replace the format's defaults. */
  quick?: LobbySettings;
  dtStyle?: DtSummaryStyle;
}

export function startValueRow(gameType: GameType, { countUp, lifeDefault }: GameFormat): SummaryRow {
  // When counting up, `lifeDefault` is the goal and not the start: 20 reads `0 → 20 to win`, but
  // otherwise just `20`.
  const value = countUp ? `0 → ${lifeDefault} to win` : String(lifeDefault);
  return summaryRow('start', START_VALUE_LABELS[gameType], value);
}

export function playersRow({ modes }: GameFormat): SummaryRow {
  // 1v1 takes precedence wherever it stands in the list. Without it only the first mode is named,
  // and an empty list gives `Unknown`.
  if (modes.includes('1v1')) return summaryRow('players', 'Players', MODE_LABELS['1v1'], 'Quick Match: 1v1');
  const [mode] = modes;
  const players = mode ? MODE_LABELS[mode] : 'Unknown';
  return summaryRow('players', 'Players', players, 'Create Lobby only, not in Quick Match');
}

export function formatSummaryRows(
  gameType: GameType,
  formatId: string,
  options?: SummaryOptions | null,
): SummaryRow[] {
  // Null or missing options become an empty record, so that they can be destructured.
  const { quick, dtStyle } = recordOf(options);
  const format = findFormat(gameType, formatId);
  if (!format) return [];
  const { hand, extraRows } = openingHandOf(gameType, formatId);
  // Falsy unless the game has heroes and the style is known, so a `dtStyle` left in the options of
  // a card game adds no row.
  const styleRow = hasHeroes(gameType) && ownValue(DT_STYLE_SUMMARY_ROWS, dtStyle);
  // The chosen health replaces `lifeDefault` in a copy, because the format itself must keep its
  // default for later calls. `??` falls back only for null or undefined, so a given 0 would be
  // shown. The style row is copied as well, which keeps callers from changing the shared constant.
  return [
    playersRow(format),
    startValueRow(gameType, { ...format, lifeDefault: quick?.startingHealth ?? format.lifeDefault }),
    summaryRow('hand', 'Opening hand', `${hand} cards`),
    ...extraRows,
    firstPlayerRow(format),
    ...(quick ? chosenRows(gameType, format, quick) : offeredRows(gameType, format)),
    ...(styleRow ? [{ ...styleRow }] : []),
  ];
}

export function quickMatchSummaryRows(
  gameType: GameType,
  settings: LobbySettings | null,
  options?: Pick<SummaryOptions, 'dtStyle'> | null,
): SummaryRow[] {
  const quick = recordOf(settings);
  // `quick` is always passed on, so this path shows the chosen settings and never the format's
  // offers. Settings without a format find nothing and give no rows.
  return formatSummaryRows(gameType, quick.format ?? '', { ...options, quick });
}

function firstPlayerRow({ firstPlayer, winnerChooses }: GameFormat): SummaryRow {
  // If the winner has no choice, this is a falsy value instead of a text.
  const hint = winnerChooses && 'Winner chooses to play or draw';
  return summaryRow('firstPlayer', 'First player', FIRST_PLAYER_SUMMARY[firstPlayer], hint);
}

function matchLengthRow(matchLength: MatchLength, hint?: string): SummaryRow {
  return summaryRow('matchLength', 'Match length', matchLength === 'bo3' ? 'Best of 3' : 'Best of 1', hint);
}

/** The rows for a match with chosen settings. */
function chosenRows(gameType: GameType, format: GameFormat, settings: LobbySettings): SummaryRow[] {
  // A missing match length falls back to the first one that the format supports. A missing
  // duration counts as 0, so `{ timerEnabled: true }` alone still reads `No turn timer`.
  const { matchLength = matchLengthsOf(format)[0], timerEnabled, timerDuration = 0, tier } = settings;
  // The unit depends on the game, and the number isn't converted: 30 reads `30 s` in Dice Throne,
  // 45 reads `45 min` in Lorcana.
  const unit = timerUnitOf(gameType) === 'sec' ? 's' : 'min';
  const timer = timerEnabled && timerDuration > 0 ? `${timerDuration} ${unit}` : NO_TIMER;
  return [
    matchLengthRow(matchLength),
    summaryRow('timer', 'Turn timer', timer),
    ...(isLobbyTier(tier) ? [summaryRow('tier', 'Match type', LOBBY_TIERS[tier].label)] : []),
  ];
}

/** The rows for a format without chosen settings. */
function offeredRows(gameType: GameType, format: GameFormat): SummaryRow[] {
  const { id, timerDefaultMins } = format;
  // The first length is the one shown; any further one only adds the hint.
  const [matchLength, ...otherLengths] = matchLengthsOf(format);
  const lengthHint = otherLengths.length > 0 ? 'Best of 3 and best of 1 are both supported' : undefined;
  // Ranked play is looked up for 1v1, whatever other modes the format has.
  return [
    matchLengthRow(matchLength, lengthHint),
    summaryRow('timer', 'Turn timer', timerDefaultMins > 0 ? `${timerDefaultMins} min` : NO_TIMER),
    summaryRow('ranked', 'Ranked', isRankedAllowed(gameType, id, '1v1') ? 'Available' : 'Unranked only'),
  ];
}
