import { isRecord } from '#shared/lib/records';

const HUGE_TEXT = 'x'.repeat(100_000);
const HUGE_LIST = Array.from({ length: 20_000 }, () => ({}));

/** What a service may send in place of a field. The first stays as it is, the second is left out. */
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
 * The answer with nonsense in its fields or, in later turns, in those of what it holds. Each field has had every kind
 * of nonsense after all turns. Ids stay, so that what they name still counts. Lists are cut to as many entries as there
 * are kinds: with something huge in each of hundreds, a test would do little but read them.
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

/** What is asked for by their ids, and so has to have one. */
const ASKED_FOR = ['player', 'invitee'];

/** The answer without the ids of those who are merely named in it: the authors of posts, the shops of events. */
export function sparseOf(answer: unknown, isNamed = false): unknown {
  if (Array.isArray(answer)) return answer.map((entry) => sparseOf(entry));
  if (!isRecord(answer)) return answer;
  const fields = Object.entries(answer).map(([name, field]) => [
    name,
    sparseOf(field, !ASKED_FOR.includes(name)),
  ]);
  return Object.fromEntries(isNamed ? fields.filter(([name]) => name !== 'id') : fields);
}
