import * as v from 'valibot';
import { epochMsOrNull } from './dates';
import { isRecord, type UnknownRecord } from './records';

/**
 * What comes from outside is described once, by a schema, and the types of `shared/api/` are made from it:
 *
 *     export const Friend = record({ id, name: text, favorite: flag, tags: list(text) });
 *     export type Friend = Read<typeof Friend>;
 *
 * A field that is missing or mistyped takes its default. What has none, as an `id`, must be there, or whatever holds
 * it is broken. A broken entry is left out of its list or map; a broken whole can't be read at all. So only what
 * nothing can be done without is an `id`; all others are `idOrNone`.
 */
export type Schema<T = unknown> = v.GenericSchema<unknown, T>;

export type Read<S extends Schema> = v.InferOutput<S>;

/** Nothing that players read or send is so long, while a page that draws much more than this stands still. */
const TEXT_MAX = 20_000;
const ENTRIES_MAX = 10_000;
/** Some addresses hold their picture themselves. */
const PICTURE_MAX = 200_000;

/** Its `output` is what the schema makes of the value, without `success` when that is broken as a whole. */
export function read<S extends Schema>(schema: S, value: unknown) {
  return v.safeParse(schema, value, { abortEarly: true });
}

/** The same for what somebody can do without: `otherwise` stands in for what is broken as a whole. */
export function readOr<S extends Schema, T>(schema: S, value: unknown, otherwise: T): Read<S> | T {
  const { success, output } = read(schema, value);
  return success ? output : otherwise;
}

/** The same schema with a default for when it is a field: `withDefault(text, 'America/Chicago')`. */
export function withDefault<S extends Schema, D extends Read<S>>(schema: S, fallback: D | (() => D)): S {
  return { ...schema, fallback };
}

/** What stands for a missing value; undefined where there must be one. */
export function defaultOf(schema: Schema): unknown {
  return v.getFallback(schema);
}

const cut = v.transform((value: string) => value.slice(0, TEXT_MAX));

const numberAsText = v.transform((value: unknown) => (Number.isFinite(value) ? String(value) : value));

/** Must be there, and fit to be a key. Some services count theirs in numbers. */
export const id = v.pipe(v.unknown(), numberAsText, v.string(), v.minLength(1), v.maxLength(500));

/** Of who or what is merely named: "" when nobody says. */
export const idOrNone = withDefault(id, '');

/** Must be there, with something in it. */
export const filledText = v.pipe(v.string(), v.minLength(1), cut);

/** Text that some services send as the number that it stands for. */
export const looseText = withDefault(v.pipe(v.unknown(), numberAsText, v.string(), cut), '');

/** Must be there, and may be empty. */
export const givenText = v.pipe(v.string(), cut);

/** The address of a picture. One that is too long counts as missing: cut, it would be no picture. */
export const picture = withDefault(v.pipe(v.string(), v.maxLength(PICTURE_MAX)), '');

const instantAsText = v.transform((value: unknown) =>
  typeof value === 'number' && epochMsOrNull(value) !== null ? new Date(value).toISOString() : value,
);

/**
 * An instant or a day, as ISO text, also when it came in milliseconds. One of a year that `epochMsOrNull` doesn't read
 * counts as missing; what is no date at all stays, since some pages show it as it came.
 */
export const date = withDefault(
  v.pipe(
    v.unknown(),
    instantAsText,
    v.string(),
    cut,
    v.check((value) => epochMsOrNull(value) !== null || Number.isNaN(Date.parse(value))),
  ),
  '',
);

/** For documents, which are as long as they are. */
export const longText = withDefault(v.string(), '');
export const text = withDefault(givenText, '');

/** Must be there. */
export const givenNumber = v.pipe(v.number(), v.finite());
export const number = withDefault(givenNumber, 0);
export const flag = withDefault(v.boolean(), false);

/** For what nobody looks into. */
export const anything = v.unknown();
/** For answers and events that say all by coming. */
export const nothing = v.fallback(v.undefined(), undefined);

/** One of a closed list. Without a default it must be there. */
export function oneOf<const T extends string>(values: readonly T[], fallback?: T) {
  const schema = v.picklist(values);
  return fallback === undefined ? schema : withDefault(schema, fallback);
}

export function orNull<S extends Schema>(schema: S) {
  return withDefault(v.nullable(schema), null);
}

/** A field that may be left out, and is when it's mistyped. */
export function optional<S extends Schema>(schema: S) {
  return withDefault(v.optional(schema), undefined);
}

/** The same where null says that there is nothing any more: then it reads as `empty`. */
export function clearable<S extends Schema>(schema: S, empty: Read<S> & {}) {
  return optional(v.nullable(schema, () => empty));
}

type Fields = Record<string, Schema>;
type Update = (stored: UnknownRecord) => UnknownRecord;

const asStored: Update = (stored) => stored;

/**
 * A record of these fields and no others. They can be taken over: `record({ ...Player.fields, rating: number })`. When
 * all of them have a default, so has the record. `update` brings what was stored in an older form into this one first.
 */
export function record<F extends Fields>(fields: F, update = asStored) {
  return recordSchema(fields, { update, isOpen: false });
}

/**
 * The same with all that it holds beside these fields, as it came: for what is handed on, to others' pages or back to
 * the service, who may know more of it than we do.
 */
export function openRecord<F extends Fields>(fields: F, update = asStored) {
  return recordSchema(fields, { update, isOpen: true });
}

/**
 * As much of a record as there is, to be laid over the one that is shown: `{ ...screen, ...answer }`. It takes any
 * answer, since what was sent is saved by then. A null in it says that there is nothing any more.
 */
export function partOf<F extends Fields>({ fields, reading }: { fields: F; reading: RecordReading }) {
  const parts = Object.fromEntries(
    Object.entries(fields).map(([name, schema]) => [name, optional(orDefault(schema))]),
  ) as { [Name in keyof F]: v.OptionalSchema<F[Name], undefined> };
  return forgiving(recordSchema(parts, reading));
}

function orDefault(schema: Schema): Schema {
  const withoutNull = v.transform((value: unknown) => value ?? defaultOf(schema));
  return v.pipe(v.unknown(), withoutNull, schema);
}

interface RecordReading {
  update: Update;
  isOpen: boolean;
}

function recordSchema<F extends Fields>(fields: F, reading: RecordReading) {
  const entries = Object.entries(fields);
  const readFields = v.rawTransform<UnknownRecord, FieldsOf<F>>(({ dataset, addIssue, NEVER }) => {
    const given = reading.update(dataset.value);
    const found: UnknownRecord = reading.isOpen ? { ...given } : {};
    for (const [name, schema] of entries) {
      const { success, output } = read(schema, given[name]);
      if (!success && !('fallback' in schema)) {
        addIssue();
        return NEVER;
      }
      const value = success ? output : v.getFallback(schema);
      if (value === undefined) delete found[name];
      else found[name] = value;
    }
    return found as FieldsOf<F>;
  });
  const schema = { ...v.pipe(v.custom<UnknownRecord>(isRecord), readFields), fields, reading };
  return v.is(schema, {}) ? withDefault(schema, () => v.parse(schema, {})) : schema;
}

type FieldsOf<F extends v.ObjectEntries> = v.InferOutput<v.ObjectSchema<F, undefined>>;

/** Takes its default as a whole, too: for answers to what the service has done already, whatever it says of it. */
export function forgiving<S extends Schema>(schema: S) {
  return v.fallback(schema, v.getFallback(schema));
}

/** What the first of them makes of the value that isn't broken for it. */
export function either<A extends Schema, B extends Schema>(first: A, second: B) {
  return v.union([first, second]);
}

/** Must be there, though it has a default: a record of which everything else may be missing. */
export function given<S extends Schema>(schema: S) {
  return v.pipe(v.unknown(), schema);
}

/** Counts as broken as well when the check says so. */
export function where<S extends Schema>(schema: S, isSound: (value: Read<S>) => boolean) {
  return v.pipe(v.unknown(), schema, v.check(isSound));
}

/** What a guard of its own topic knows. */
export function guarded<T>(isSound: (value: unknown) => value is T) {
  return v.custom<T>(isSound);
}

/** Whatever a function of its own topic makes of the value, which has to cope with anything. */
export function madeBy<T>(make: (value: unknown) => T) {
  return v.pipe(v.unknown(), v.transform(make));
}

/** Must be there. The entries that are broken are left out. */
export function givenList<S extends Schema>(entry: S) {
  return v.pipe(
    v.custom<unknown[]>(Array.isArray),
    v.transform((values) =>
      values.slice(0, ENTRIES_MAX).flatMap((value) => {
        const { success, output } = read(entry, value);
        return success ? [output] : [];
      }),
    ),
  );
}

export function list<S extends Schema>(entry: S) {
  return withDefault(givenList(entry), () => []);
}

/** The same for entries by keys that aren't known beforehand. It finds "constructor" only when it was sent. */
export function map<S extends Schema>(entry: S) {
  const entries = v.pipe(
    v.custom<UnknownRecord>(isRecord),
    v.transform((values) => {
      const found: Record<string, Read<S>> = Object.create(null);
      for (const [key, value] of Object.entries(values).slice(0, ENTRIES_MAX)) {
        const { success, output } = read(entry, value);
        if (success) found[key] = output;
      }
      return found;
    }),
  );
  return withDefault(entries, () => Object.create(null));
}
