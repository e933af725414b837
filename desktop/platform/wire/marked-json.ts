/** Marks strings that stand for values which JSON doesn't support. Other strings that start with it are escaped. */
const MARK = '\0';
const UNDEFINED = `${MARK}undefined`;
const TEXT = `${MARK}text:`;
const BYTES = `${MARK}bytes:`;

/** Serializes a value to one line of JSON. Byte arrays are replaced by references and returned separately. */
export function writeMarked<Bytes>(value: object, isBytes: (item: unknown) => item is Bytes) {
  const bytes: Bytes[] = [];
  const json = JSON.stringify(value, function (this: object, key, item) {
    // Read the original value: `item` is the result of `toJSON`, which Node's buffers have.
    const original: unknown = Reflect.get(this, key);
    if (isBytes(original)) return BYTES + (bytes.push(original) - 1);
    if (original === undefined) return UNDEFINED;
    return typeof item === 'string' && item.startsWith(MARK) ? TEXT + item : item;
  });
  return { json, bytes };
}

/** The reverse of `writeMarked`. `bytesAt` returns the byte array with this index. */
export function readMarked(json: string, bytesAt: (index: number) => unknown): unknown {
  function restore(item: unknown): unknown {
    if (typeof item === 'string' && item.startsWith(MARK)) {
      if (item === UNDEFINED) return undefined;
      return item.startsWith(TEXT) ? item.slice(TEXT.length) : bytesAt(Number(item.slice(BYTES.length)));
    }
    if (typeof item === 'object' && item !== null) {
      // Not done with a reviver for `JSON.parse`, because that removes properties whose new value is undefined.
      for (const [key, value] of Object.entries(item)) Reflect.set(item, key, restore(value));
    }
    return item;
  }
  return restore(JSON.parse(json));
}
