import { isRecord } from '#shared/lib/records';

const HUGE_TEXT = 'x'.repeat(100_000);
const HUGE_LIST = Array.from({ length: 20_000 }, () => ({}));

/** Replacements for a field of an answer. The first one keeps the field, the second one removes it. */
const SPOIL: readonly ((field: unknown) => unknown)[] = [
  (field) => field,
  () => undefined,
  () => null,
  () => 5,
  () => ({}),
  () => [[]],
  () => HUGE_TEXT,
  () => HUGE_LIST,
];

const DEPTHS = 3;

export const NONSENSE_TURNS = [...Array(DEPTHS * SPOIL.length).keys()];

/**
 * Replaces fields of an answer with invalid values. Each `turn` uses other replacements and, later, deeper levels of
 * the answer, until each field has had every replacement. Ids are kept, so that references to them still work. Lists
 * are cut to the number of replacements: with huge values in hundreds of entries, the test would take too long.
 */
export function nonsenseOf(answer: unknown, turn: number): unknown {
  return spoilt(answer, Math.floor(turn / SPOIL.length), turn);
}

function spoilt(value: unknown, depth: number, turn: number): unknown {
  if (Array.isArray(value)) {
    return value.slice(0, SPOIL.length).map((entry, index) => spoilt(entry, depth, turn + index));
  }
  if (!isRecord(value)) return value;
  const fields = Object.entries(value).map(([name, field], index) => {
    if (depth > 0) return [name, spoilt(field, depth - 1, turn + index)];
    const spoil = SPOIL[(turn + index) % SPOIL.length];
    return [name, spoil && !/id$/i.test(name) ? spoil(field) : field];
  });
  return Object.fromEntries(fields);
}

/** Records that the client looks up by their id, so they must have one. */
const ASKED_FOR = ['player', 'invitee', 'tournament'];

/**
 * Removes the ids of records that are only mentioned in the answer, e.g. the authors of posts and the shops of events.
 */
export function sparseOf(answer: unknown, isNamed = false): unknown {
  if (Array.isArray(answer)) return answer.map((entry) => sparseOf(entry));
  if (!isRecord(answer)) return answer;
  const fields = Object.entries(answer).map(([name, field]) => [
    name,
    sparseOf(field, !ASKED_FOR.includes(name)),
  ]);
  return Object.fromEntries(isNamed ? fields.filter(([name]) => name !== 'id') : fields);
}
