const ENTITIES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Text made safe to stand in markup, between tags and in quoted attributes. Null and undefined give "". */
export function esc(value: unknown): string {
  return value == null ? '' : String(value).replace(/[&<>"']/g, (char) => ENTITIES[char] ?? char);
}

/** Text that is markup already. Only `html` and `trustedMarkup` make it, so a plain string is always escaped. */
export class Markup {
  readonly #text: string;

  constructor(text: string) {
    this.#text = text;
  }

  toString(): string {
    return this.#text;
  }
}

function insert(value: unknown): string {
  if (value instanceof Markup) return value.toString();
  if (Array.isArray(value)) return value.map(insert).join('');
  return value === false ? '' : esc(value);
}

/** A control that isn't pressed or open says so: without a value it would be none that can be. */
const STATE = / aria-(?:expanded|pressed|checked|selected)="$/;

/**
 * Builds markup and escapes every inserted value that is not markup itself. Lists are joined; null, undefined
 * and false insert nothing, so that `${open && html`…`}` reads as it should. Line breaks between elements are the
 * source's own and no part of the markup, as in JSX.
 */
export function html(source: TemplateStringsArray, ...values: unknown[]): Markup {
  const parts = partsOf(source);
  let text = parts[0] ?? '';
  values.forEach((value, index) => {
    const isState = value === false && STATE.test(parts[index] ?? '');
    text += (isState ? 'false' : insert(value)) + (parts[index + 1] ?? '');
  });
  return new Markup(text);
}

const knownParts = new WeakMap<TemplateStringsArray, readonly string[]>();

const VALUE = '\0';

function partsOf(source: TemplateStringsArray): readonly string[] {
  const known = knownParts.get(source);
  if (known) return known;
  const whole = source.join(VALUE);
  const isEdge = (character: string | undefined) => !character || `<>${VALUE}`.includes(character);
  // Tags are matched too, so that the line breaks in them are passed over.
  const dense = whole.replace(/<[^>]*>|\s*\n\s*/g, (found, at: number) =>
    found.startsWith('<') || !isEdge(whole[at - 1]) || !isEdge(whole[at + found.length]) ? found : '',
  );
  const parts = dense.split(VALUE);
  knownParts.set(source, parts);
  return parts;
}

/** Declares text as markup: only for text that this program wrote or cleaned itself. */
export function trustedMarkup(text: string): Markup {
  return new Markup(text);
}

/** Attributes by their names: true stands without a value, and what is null, undefined or false isn't there. */
export function attributes(values: Readonly<Record<string, unknown>>): Markup {
  const set = Object.entries(values).filter(([, value]) => value != null && value !== false);
  return new Markup(
    set.map(([name, value]) => ` ${name}${value === true ? '' : `="${esc(value)}"`}`).join(''),
  );
}

/** What markup says in words, to name something by it in an attribute. */
export function wordsOf(content: unknown): Markup {
  const words = insert(content).replace(/<[^>]*>/g, ' ');
  return new Markup(words.replace(/\s+/g, ' ').trim().replaceAll('"', '&quot;'));
}
