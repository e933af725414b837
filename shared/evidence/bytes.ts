/** Bytes in memory that isn't shared with other threads, as Web Crypto requires. */
export type Bytes = Uint8Array<ArrayBuffer>;

/**
 * `\w` stands for letters, digits and the underscore, so `=` and whitespace fail the test. The
 * empty string passes and decodes to zero bytes.
 */
const BASE64_URL = /^[\w-]*$/;

export function isBytes(value: unknown): value is Bytes {
  return value instanceof Uint8Array && value.buffer instanceof ArrayBuffer;
}

/** Copies a range of bytes. `slice` wouldn't copy for Node's `Buffer`. */
export function copyBytes(bytes: Uint8Array, start: number, end?: number): Bytes {
  return new Uint8Array(bytes.subarray(start, end));
}

/**
 * The bytes are spread into call arguments, so `count` has to stay small: a very large range can
 * exceed the engine's argument limit. A range past the end is cut short, so the text can have
 * fewer than `count` characters.
 */
export function latin1Text(bytes: Uint8Array, start: number, count: number): string {
  return String.fromCharCode(...bytes.subarray(start, start + count));
}

export function hasMagic(bytes: Uint8Array, magic: string): boolean {
  return latin1Text(bytes, 0, magic.length) === magic;
}

export function bytesToHex(bytes: Uint8Array): string {
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Decodes base64url without padding. Returns null for other text. */
export function base64UrlDecode(text: unknown): Bytes | null {
  // Four characters hold three bytes. A remainder of 2 or 3 characters gives one or two more
  // bytes, but a single one carries just 6 bits, so no byte sequence encodes to that length.
  if (typeof text !== 'string' || !BASE64_URL.test(text) || text.length % 4 === 1) return null;
  const binary = atob(text.replaceAll('-', '+').replaceAll('_', '/'));
  return Uint8Array.from(binary, (character) => character.charCodeAt(0));
}

export function concatBytes(...parts: readonly ArrayLike<number>[]): Bytes {
  const whole = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let offset = 0;
  for (const part of parts) {
    whole.set(part, offset);
    offset += part.length;
  }
  return whole;
}

export function utf8Bytes(text: string): Bytes {
  return new TextEncoder().encode(text);
}

/** Returns undefined if the bytes aren't valid JSON. */
export function parseJsonBytes(bytes: Uint8Array): unknown {
  try {
    return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(bytes));
  } catch {
    // Invalid UTF-8 ends up here too, because `fatal` makes the decoder throw. JSON can't express
    // undefined, so the text `null` remains distinguishable.
    return undefined;
  }
}

export function isJpeg(bytes: unknown): bytes is Uint8Array {
  return (
    bytes instanceof Uint8Array &&
    bytes.length >= 4 &&
    bytes[0] === 0xff &&
    bytes[1] === 0xd8 &&
    bytes[2] === 0xff
  );
}

function viewOf(bytes: Uint8Array): DataView {
  // The offset and length matter for a subarray: without them the view would start at the
  // beginning of the underlying buffer.
  return new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
}

export function readUint16(bytes: Uint8Array, offset: number): number {
  return viewOf(bytes).getUint16(offset, true);
}

export function readUint32(bytes: Uint8Array, offset: number): number {
  return viewOf(bytes).getUint32(offset, true);
}

/**
 * Little-endian, like the readers above. Larger values wrap without an error, so 65537 is written
 * as 1, and callers must check the range first.
 */
export function uint16Bytes(value: number): Bytes {
  const bytes = new Uint8Array(2);
  viewOf(bytes).setUint16(0, value, true);
  return bytes;
}

export function uint32Bytes(value: number): Bytes {
  const bytes = new Uint8Array(4);
  viewOf(bytes).setUint32(0, value, true);
  return bytes;
}
