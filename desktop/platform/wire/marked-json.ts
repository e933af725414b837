/** Begins the texts that stand for what JSON has no word for. Texts that begin with it themselves are escaped. */
const MARK = '\0';
const UNDEFINED = `${MARK}undefined`;
const TEXT = `${MARK}text:`;
const BYTES = `${MARK}bytes:`;

/** Writes a value down in one line, and answers apart the bytes in it, which have to be carried by themselves. */
export function writeMarked<Bytes>(value: object, isBytes: (item: unknown) => item is Bytes) {
  const bytes: Bytes[] = [];
  const json = JSON.stringify(value, function (this: object, key, item) {
    // Node's byte arrays have turned themselves into something else by the time they come as the item.
    const original: unknown = Reflect.get(this, key);
    if (isBytes(original)) return BYTES + (bytes.push(original) - 1);
    if (original === undefined) return UNDEFINED;
    return typeof item === 'string' && item.startsWith(MARK) ? TEXT + item : item;
  });
  return { json, bytes };
}

/** Reads a value with its bytes put back in, which are asked for by their place in the list. */
export function readMarked(json: string, bytesAt: (index: number) => unknown): unknown {
  function restore(item: unknown): unknown {
    if (typeof item === 'string' && item.startsWith(MARK)) {
      if (item === UNDEFINED) return undefined;
      return item.startsWith(TEXT) ? item.slice(TEXT.length) : bytesAt(Number(item.slice(BYTES.length)));
    }
    if (typeof item === 'object' && item !== null) {
      // What the parser itself is told to take for undefined, it leaves out.
      for (const [key, value] of Object.entries(item)) Reflect.set(item, key, restore(value));
    }
    return item;
  }
  return restore(JSON.parse(json));
}
