/*
 * Reads the tournament part of a screen's data into fixed shapes. `normalizeDisplayTournament`
 * starts from a record and hands the timer, pairings, standings and bracket to their own readers,
 * which limit lengths and fill gaps. Contents of bracket matches and group rows pass through
 * unchecked, so whoever draws them must check them. The timer reader is exported too, because the
 * text of a round clock is made from unchecked timer data as well.
 */
import { epochMsOrNull } from '#shared/lib/dates';
import { clamp, finiteOrNull } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { TimerMode } from '#shared/tournament/clock/round-clock';
import { recordFrom, recordsWithin, textWithin } from './reading';

const NAME_MAX = 120;
const LIST_MAX = 64;
const ROUND_MINUTES_MAX = 999;
const EXTRA_TURNS_MAX = 10;

export interface DisplayTimer {
  durationMin: number;
  /**
   * In milliseconds since 1970; null if the round has no valid start time.
   */
  startedAt: number | null;
  running: boolean;
  mode: TimerMode;
  /**
   * Null if no remaining time is stored. 0 is a valid value, so compare with null instead of
   * testing for truth.
   */
  pausedRemainingSec: number | null;
  extraTurns: number;
  extraTurnsLabel: string;
}

export interface DisplayPairing {
  /** Null for a bye. */
  table: string | null;
  a: string;
  b: string;
  /**
   * The side that won, or a draw; null for no result or an unknown one.
   */
  result: 'a' | 'b' | 'draw' | null;
}

export interface DisplayStanding {
  rank: string;
  name: string;
  record: string;
  points: string;
}

/** The parts of a bracket. Their details are checked by `renderBracket`. */
export interface DisplayBracket {
  columns: { title: unknown; matches: UnknownRecord[] }[];
  champion: UnknownRecord | null;
}

export interface DisplayTournament {
  demo: boolean;
  name: string;
  roundLabel: string;
  stage: string;
  timer: DisplayTimer | null;
  pairings: DisplayPairing[];
  standings: DisplayStanding[];
  bracket: DisplayBracket | null;
  /**
   * Null if no list of groups was given, whereas an empty list stays an empty list.
   */
  groups: { name: unknown; cutAfter: unknown; rows: UnknownRecord[] }[] | null;
}

export function normalizeDisplayTimer(value: unknown): DisplayTimer | null {
  if (!isRecord(value)) return null;
  const { durationMin, startedAt, pausedRemainingSec, extraTurns } = value;
  // A negative remaining time becomes null instead of 0, because any number here would make the
  // timer count as paused.
  const paused = finiteOrNull(pausedRemainingSec);
  return {
    durationMin: clamp(finiteOrNull(durationMin) ?? 0, 0, ROUND_MINUTES_MAX),
    startedAt: typeof startedAt === 'string' ? epochMsOrNull(startedAt) : finiteOrNull(startedAt),
    running: value.running === true,
    mode: value.mode === 'external' ? 'external' : 'builtin',
    pausedRemainingSec: paused !== null && paused >= 0 ? paused : null,
    extraTurns: clamp(finiteOrNull(extraTurns) ?? 0, 0, EXTRA_TURNS_MAX),
    extraTurnsLabel: textOf(value.extraTurnsLabel),
  };
}

/**
 * Null is kept for a bye, while a missing or empty table gets the position in the list, counted
 * from 1: the third pairing gets "3".
 */
function pairingOf({ table, a, b, result }: UnknownRecord, index: number): DisplayPairing {
  return {
    table: table === null ? null : textWithin(table, 12) || String(index + 1),
    a: textWithin(a, NAME_MAX),
    b: textWithin(b, NAME_MAX),
    result: isOneOf(['a', 'b', 'draw'] as const, result) ? result : null,
  };
}

/**
 * A missing rank is filled from the position, so the standings must arrive in their final order.
 */
function standingOf({ rank, name, record, points }: UnknownRecord, index: number): DisplayStanding {
  return {
    rank: textWithin(rank, 6) || String(index + 1),
    name: textWithin(name, NAME_MAX),
    record: textWithin(record, 20),
    points: textWithin(points, 8),
  };
}

/**
 * Needs a list of columns, otherwise there's no bracket at all. At most 8 columns with 64 matches
 * each are kept; a champion that isn't a record becomes null.
 */
function bracketOf(value: unknown): DisplayBracket | null {
  if (!isRecord(value) || !Array.isArray(value.columns)) return null;
  return {
    columns: recordsWithin(value.columns, 8).map(({ title, matches }) => ({
      title,
      matches: recordsWithin(matches, LIST_MAX),
    })),
    champion: isRecord(value.champion) ? value.champion : null,
  };
}

/**
 * Never returns null: a value that isn't a record gives empty names and lists and no timer,
 * bracket or groups.
 */
export function normalizeDisplayTournament(value: unknown): DisplayTournament {
  const given = recordFrom(value);
  return {
    demo: given.demo === true,
    name: textWithin(given.name, NAME_MAX),
    roundLabel: textWithin(given.roundLabel, 60),
    stage: textWithin(given.stage, 60),
    timer: normalizeDisplayTimer(given.timer),
    pairings: recordsWithin(given.pairings, LIST_MAX).map(pairingOf),
    standings: recordsWithin(given.standings, LIST_MAX).map(standingOf),
    bracket: bracketOf(given.bracket),
    groups: Array.isArray(given.groups)
      ? recordsWithin(given.groups, 16).map(({ name, cutAfter, rows }) => ({
          name,
          cutAfter,
          rows: recordsWithin(rows, LIST_MAX),
        }))
      : null,
  };
}
