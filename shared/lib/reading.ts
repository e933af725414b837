import * as v from 'valibot';
import { epochMsOrNull } from './dates';
import { isRecord, type UnknownRecord } from './records';

/**
 * A schema describes data from outside, and the types in `shared/api/` are derived from it:
 *
 *     export const Friend = record({ id, name: text, favorite: flag, tags: list(text) });
 *     export type Friend = Read<typeof Friend>;
 *
 * A missing or mistyped field gets its default. A field without a default, such as `id`, is required: without it the
 * record that holds it is invalid, and is dropped from its list or map. So use `id` only where the client can't work
 * without it, and `idOrNone` elsewhere.
 */
export type Schema<T = unknown> = v.GenericSchema<unknown, T>;

export type Read<S extends Schema> = v.InferOutput<S>;

/** Far above anything players send. Drawing much more than this would freeze the page. */
const TEXT_MAX = 20_000;
const ENTRIES_MAX = 10_000;
/** Larger than `TEXT_MAX`, because some addresses are data URLs. */
const PICTURE_MAX = 200_000;

/** Parses the value. `success` is false if the value is invalid as a whole. */
export function read<S extends Schema>(schema: S, value: unknown) {
  return v.safeParse(schema, value, { abortEarly: true });
}

/** Like `read`, but returns `otherwise` if the value is invalid as a whole. */
export function readOr<S extends Schema, T>(schema: S, value: unknown, otherwise: T): Read<S> | T {
  const { success, output } = read(schema, value);
  return success ? output : otherwise;
}

/** The schema with a default for its use as a field: `withDefault(text, 'America/Chicago')`. */
export function withDefault<S extends Schema, D extends Read<S>>(schema: S, fallback: D | (() => D)): S {
  return { ...schema, fallback };
}

/** The value used when the field is missing; undefined if the field is required. */
export function defaultOf(schema: Schema): unknown {
  return v.getFallback(schema);
}

const cut = v.transform((value: string) => value.slice(0, TEXT_MAX));

const numberAsText = v.transform((value: unknown) => (Number.isFinite(value) ? String(value) : value));

/** Required. Numbers are accepted as well, because some services use numeric ids. */
export const id = v.pipe(v.unknown(), numberAsText, v.string(), v.minLength(1), v.maxLength(500));

/** The id of something that is only mentioned; "" if it is missing. */
export const idOrNone = withDefault(id, '');

/** Required and not empty. */
export const filledText = v.pipe(v.string(), v.minLength(1), cut);

/** Text that some services send as a number. */
export const looseText = withDefault(v.pipe(v.unknown(), numberAsText, v.string(), cut), '');

/** Required, but may be empty. */
export const givenText = v.pipe(v.string(), cut);

/** An image address. One that is too long counts as missing, because a truncated one would be useless. */
export const picture = withDefault(v.pipe(v.string(), v.maxLength(PICTURE_MAX)), '');

const instantAsText = v.transform((value: unknown) =>
  typeof value === 'number' && epochMsOrNull(value) !== null ? new Date(value).toISOString() : value,
);

/**
 * An instant or a calendar day as ISO text; milliseconds are converted. Dates outside the range of `epochMsOrNull`
 * count as missing, but text that is no date stays, because some pages show it unchanged.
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

/** For whole documents: has no length limit. */
export const longText = withDefault(v.string(), '');
export const text = withDefault(givenText, '');

/** Required. */
export const givenNumber = v.pipe(v.number(), v.finite());
export const number = withDefault(givenNumber, 0);
export const flag = withDefault(v.boolean(), false);

/** For values that are passed on without being read. */
export const anything = v.unknown();
/** For answers and events without a payload. */
export const nothing = v.fallback(v.undefined(), undefined);

/** One of a closed list of strings. Required if there is no fallback. */
export function oneOf<const T extends string>(values: readonly T[], fallback?: T) {
  const schema = v.picklist(values);
  return fallback === undefined ? schema : withDefault(schema, fallback);
}

export function orNull<S extends Schema>(schema: S) {
  return withDefault(v.nullable(schema), null);
}

/** An optional field; a mistyped value counts as missing. */
export function optional<S extends Schema>(schema: S) {
  return withDefault(v.optional(schema), undefined);
}

/** An optional field that is null when the value was removed; null is read as `empty`. */
export function clearable<S extends Schema>(schema: S, empty: Read<S> & {}) {
  return optional(v.nullable(schema, () => empty));
}

type Fields = Record<string, Schema>;
type Update = (stored: UnknownRecord) => UnknownRecord;

const asStored: Update = (stored) => stored;

/**
 * A record with these fields only. Fields can be reused: `record({ ...Player.fields, rating: number })`. If all fields
 * have defaults, so has the record. `update` converts older stored forms before reading.
 */
export function record<F extends Fields>(fields: F, update = asStored) {
  return recordSchema(fields, { update, isOpen: false });
}

/**
 * Like `record`, but keeps unknown fields. Use it for data that is handed to other modules or sent back to the service.
 */
export function openRecord<F extends Fields>(fields: F, update = asStored) {
  return recordSchema(fields, { update, isOpen: true });
}

/**
 * Any subset of a record, to be spread over the one that is shown: `{ ...screen, ...answer }`. It never fails, because
 * the change is already saved when the answer comes. Null clears a field.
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

/**
 * Uses the default even for a value that is invalid as a whole. For answers to changes that the service has already
 * made.
 */
export function forgiving<S extends Schema>(schema: S) {
  return v.fallback(schema, v.getFallback(schema));
}

/** Reads the value with the first schema that accepts it. */
export function either<A extends Schema, B extends Schema>(first: A, second: B) {
  return v.union([first, second]);
}

/** Makes a schema with a default required. */
export function given<S extends Schema>(schema: S) {
  return v.pipe(v.unknown(), schema);
}

/** Adds a check; a value that fails it is invalid. */
export function where<S extends Schema>(schema: S, isSound: (value: Read<S>) => boolean) {
  return v.pipe(v.unknown(), schema, v.check(isSound));
}

/** A schema made of a type guard. */
export function guarded<T>(isSound: (value: unknown) => value is T) {
  return v.custom<T>(isSound);
}

/** A schema made of a function, which must accept any value. */
export function madeBy<T>(make: (value: unknown) => T) {
  return v.pipe(v.unknown(), v.transform(make));
}

/** Required list. Invalid entries are dropped. */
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

/** A record with arbitrary keys. Only own keys are read, so "constructor" can't be found by accident. */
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
