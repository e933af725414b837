import { type Bytes, bytesToHex, concatBytes, utf8Bytes } from './bytes';
import { KEY_ID_BYTES, X25519_KEY_BYTES } from './format';

/** Part of the key derivation, so that the keys can't be confused with those of other schemes or versions. */
export const EVIDENCE_HKDF_INFO = 'qlmr-evidence-v1';
const WRAP_LABEL = 'qlmr-evidence-wrap-v1';

export const WRAP_ITERATIONS_MIN = 100_000;
export const WRAP_ITERATIONS_MAX = 10_000_000;
export const WRAP_SALT_BYTES = 16;

/** This type has different names in the browser's and Node's type definitions. */
export type PlatformKey = Awaited<ReturnType<typeof crypto.subtle.importKey>>;

/** An imported private key that can decrypt frames. */
export interface RecipientKey {
  key: PlatformKey;
  publicKey: Bytes;
  keyId: Bytes;
  keyIdHex: string;
}

export type EvidenceCryptoCode =
  | 'bad_key'
  | 'key_mismatch'
  | 'bad_envelope'
  | 'decrypt_failed'
  | 'bad_blob'
  | 'bad_kdf_params'
  | 'unwrap_failed';

export function evidenceCryptoError(code: EvidenceCryptoCode): Error & { code: EvidenceCryptoCode } {
  return Object.assign(new Error(`evidence crypto: ${code}`), { code });
}

async function sha256(bytes: Bytes): Promise<Bytes> {
  return new Uint8Array(await crypto.subtle.digest('SHA-256', bytes));
}

export async function sha256Hex(bytes: Bytes): Promise<string> {
  return bytesToHex(await sha256(bytes));
}

export async function evidenceKeyId(publicKey: Bytes): Promise<Bytes> {
  return (await sha256(publicKey)).slice(0, KEY_ID_BYTES);
}

export async function importRecipientKey(privateKeyPkcs8: Bytes, publicKey: Bytes): Promise<RecipientKey> {
  if (publicKey.length !== X25519_KEY_BYTES) throw evidenceCryptoError('bad_key');
  const key = await crypto.subtle
    .importKey('pkcs8', privateKeyPkcs8, { name: 'X25519' }, false, ['deriveBits'])
    .catch(() => {
      throw evidenceCryptoError('bad_key');
    });
  const keyId = await evidenceKeyId(publicKey);
  return { key, publicKey, keyId, keyIdHex: bytesToHex(keyId) };
}

type CipherUse = 'encrypt' | 'decrypt';
const CIPHER_KEY = { name: 'AES-GCM', length: 256 };

/** Derives the key of a single frame, for both encryption and decryption. */
export async function deriveFrameKey(
  sharedSecret: Bytes,
  ephemeralPublicKey: Bytes,
  recipientPublicKey: Bytes,
  use: CipherUse,
): Promise<PlatformKey> {
  const secret = await crypto.subtle.importKey('raw', sharedSecret, { name: 'HKDF' }, false, ['deriveKey']);
  const derivation = {
    name: 'HKDF',
    hash: 'SHA-256',
    salt: concatBytes(ephemeralPublicKey, recipientPublicKey),
    info: utf8Bytes(EVIDENCE_HKDF_INFO),
  };
  return crypto.subtle.deriveKey(derivation, secret, CIPHER_KEY, false, [use]);
}

/**
 * Derives the key that encrypts a private key from a passphrase. Normalizes the passphrase, because accented letters
 * have several encodings.
 */
export async function deriveWrapKey(
  passPhrase: string,
  salt: Bytes,
  iterations: number,
  use: CipherUse,
): Promise<PlatformKey> {
  const phrase = utf8Bytes(passPhrase.normalize('NFKC'));
  const secret = await crypto.subtle.importKey('raw', phrase, { name: 'PBKDF2' }, false, ['deriveKey']);
  const derivation = { name: 'PBKDF2', hash: 'SHA-256', salt, iterations };
  return crypto.subtle.deriveKey(derivation, secret, CIPHER_KEY, false, [use]);
}

/** Authenticated data that ties a wrapped key to its record. Takes the texts exactly as they are in the record. */
export function wrapAad(keyId: string, publicKey: string, iterations: number): Bytes {
  return utf8Bytes([WRAP_LABEL, keyId, publicKey, iterations].join('|'));
}
