const ENTITIES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Escapes text for use between tags and in quoted attributes. Null and undefined become "". */
export function esc(value: unknown): string {
  return value == null ? '' : String(value).replace(/[&<>"']/g, (char) => ENTITIES[char] ?? char);
}

/** Text that is already markup. Only `html` and `trustedMarkup` create it, so a plain string is always escaped. */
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

/**
 * For these attributes `false` is written as "false". Without a value, the element would not count as a toggle at all.
 */
const STATE = / aria-(?:expanded|pressed|checked|selected)="$/;

/**
 * Builds markup and escapes every inserted value that isn't `Markup`. Lists are joined; null, undefined and false
 * insert nothing, so `${open && html`…`}` works. As in JSX, line breaks between elements are dropped.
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
  // Matches tags as well, so that line breaks within them are kept.
  const dense = whole.replace(/<[^>]*>|\s*\n\s*/g, (found, at: number) =>
    found.startsWith('<') || !isEdge(whole[at - 1]) || !isEdge(whole[at + found.length]) ? found : '',
  );
  const parts = dense.split(VALUE);
  knownParts.set(source, parts);
  return parts;
}

/** Declares text as markup. Use it only for text that this program wrote or sanitised itself. */
export function trustedMarkup(text: string): Markup {
  return new Markup(text);
}

/** Writes attributes: true as a bare name; null, undefined and false are left out. */
export function attributes(values: Readonly<Record<string, unknown>>): Markup {
  const set = Object.entries(values).filter(([, value]) => value != null && value !== false);
  return new Markup(
    set.map(([name, value]) => ` ${name}${value === true ? '' : `="${esc(value)}"`}`).join(''),
  );
}

/** The text content of markup, for use in an attribute such as `aria-label`. */
export function wordsOf(content: unknown): Markup {
  const words = insert(content).replace(/<[^>]*>/g, ' ');
  return new Markup(words.replace(/\s+/g, ' ').trim().replaceAll('"', '&quot;'));
}
