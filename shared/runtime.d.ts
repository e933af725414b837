/**
 * What browsers and Node both offer and the language's own library lacks. shared/ is checked against this list
 * instead of the page's or Node's types, so that it keeps running in both.
 */
declare class URL {
  constructor(url: string, base?: string);
  /**
   * The constructor throws on an invalid URL, so `parseRulesUrl` asks this first instead of
   * catching the error.
   */
  static canParse(url: string, base?: string): boolean;
  /**
   * Scheme, host and any port that isn't the default; user name and password are not part of it.
   */
  readonly origin: string;
  readonly searchParams: URLSearchParams;
  /**
   * Includes the leading "#", but is empty if nothing follows it.
   */
  hash: string;
  host: string;
  hostname: string;
  href: string;
  pathname: string;
  password: string;
  port: string;
  protocol: string;
  search: string;
  username: string;
  toString(): string;
}

declare class URLSearchParams {
  constructor(init?: string | Record<string, string> | [string, string][]);
  append(name: string, value: string): void;
  delete(name: string): void;
  /**
   * Null if the name is missing, "" if it is there without a value.
   */
  get(name: string): string | null;
  has(name: string): boolean;
  set(name: string, value: string): void;
  toString(): string;
  [Symbol.iterator](): IterableIterator<[string, string]>;
}

declare class TextEncoder {
  encode(text?: string): Uint8Array<ArrayBuffer>;
}

declare class TextDecoder {
  /**
   * Malformed bytes become replacement characters unless `fatal` is set, which makes `decode`
   * throw.
   */
  constructor(label?: string, options?: { fatal?: boolean; ignoreBOM?: boolean });
  decode(bytes?: Uint8Array): string;
}

declare function structuredClone<T>(value: T): T;
/**
 * Takes one character per byte and throws on codes above 255, so other text has to be encoded to
 * bytes first.
 */
declare function btoa(binary: string): string;
declare function atob(base64: string): string;

interface CryptoKey {
  readonly type: 'private' | 'public' | 'secret';
}

interface CryptoKeyPair {
  privateKey: CryptoKey;
  publicKey: CryptoKey;
}

interface SubtleCrypto {
  decrypt(algorithm: object, key: CryptoKey, data: Uint8Array<ArrayBuffer>): Promise<ArrayBuffer>;
  deriveBits(algorithm: object, key: CryptoKey, length: number): Promise<ArrayBuffer>;
  deriveKey(
    algorithm: object,
    key: CryptoKey,
    derived: object,
    extractable: boolean,
    uses: string[],
  ): Promise<CryptoKey>;
  digest(algorithm: string, data: Uint8Array<ArrayBuffer>): Promise<ArrayBuffer>;
  encrypt(algorithm: object, key: CryptoKey, data: Uint8Array<ArrayBuffer>): Promise<ArrayBuffer>;
  exportKey(format: 'raw', key: CryptoKey): Promise<ArrayBuffer>;
  /**
   * Symmetric algorithms give a single key and asymmetric ones a pair, so callers must narrow the
   * result.
   */
  generateKey(algorithm: object, extractable: boolean, uses: string[]): Promise<CryptoKey | CryptoKeyPair>;
  importKey(
    format: 'pkcs8' | 'raw',
    data: Uint8Array<ArrayBuffer>,
    algorithm: { name: string },
    extractable: boolean,
    uses: string[],
  ): Promise<CryptoKey>;
}

declare const crypto: {
  readonly subtle: SubtleCrypto;
  /**
   * Fills the given array in place and returns that same array.
   */
  getRandomValues(bytes: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer>;
  randomUUID(): string;
};
