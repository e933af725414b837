import { hasHeroes } from '#shared/games/has-heroes';
import { isOneOf, ownValue } from '#shared/lib/records';
import { type FormatMode, GAME_FORMATS, type GameFormat, type MatchLength } from './format-table';
import { SIDE_TRACKERS, type TrackerKey } from './trackers';

export function formatsFor(gameType: unknown): readonly GameFormat[] {
  return ownValue(GAME_FORMATS, gameType) ?? [];
}

export function findFormat(gameType: unknown, formatId: unknown): GameFormat | null {
  return formatsFor(gameType).find(({ id }) => id === formatId) ?? null;
}

export function defaultFormat(gameType: unknown): GameFormat | null {
  return formatsFor(gameType)[0] ?? null;
}

export function isKnownFormat(gameType: unknown, formatId: unknown): boolean {
  return findFormat(gameType, formatId) !== null;
}

export function formatSupportsMode(gameType: unknown, formatId: unknown, mode: FormatMode): boolean {
  return findFormat(gameType, formatId)?.modes.includes(mode) ?? false;
}

export function isRankedAllowed(gameType: unknown, formatId: unknown, mode: FormatMode): boolean {
  const format = findFormat(gameType, formatId);
  if (!format?.ranked || !format.modes.includes(mode)) return false;
  return format.rankedModes?.includes(mode) ?? true;
}

export function trackersFor(gameType: unknown, formatId: unknown): readonly TrackerKey[] {
  return findFormat(gameType, formatId)?.trackers ?? [];
}

/** The format with this id, or the game's default format if there is none. */
export function formatOrDefault(gameType: unknown, formatId: unknown): GameFormat | null {
  return findFormat(gameType, formatId) ?? defaultFormat(gameType);
}

/** The trackers that are shown as scores, main tracker first. */
export function displayTrackers(format: GameFormat | null): readonly TrackerKey[] {
  return format?.trackers.filter((tracker) => !isOneOf(SIDE_TRACKERS, tracker)) ?? [];
}

/** The tracker that decides a card game. Undefined for games with heroes, which use health instead. */
export function mainTracker(gameType: unknown, formatId: unknown): TrackerKey | undefined {
  if (hasHeroes(gameType)) return undefined;
  return displayTrackers(findFormat(gameType, formatId))[0];
}

/** The available match lengths, default first. Single games if the format has none. */
export function matchLengthsOf({ matchLengths }: GameFormat): readonly [MatchLength, ...MatchLength[]] {
  const [first = 'bo1', ...others] = matchLengths;
  return [first, ...others];
}
