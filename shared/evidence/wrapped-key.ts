/*
 * Recovers the service's private key from a record encrypted with a passphrase. The fields are
 * checked first, then their byte lengths and the key id, and only then does the costly key
 * derivation run. A malformed record gives `bad_blob`, unacceptable derivation settings give
 * `bad_kdf_params`, and a failed decryption gives `unwrap_failed`.
 */
import { isWholeBetween } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { base64UrlDecode, bytesToHex, parseJsonBytes } from './bytes';
import {
  deriveWrapKey,
  evidenceCryptoError,
  evidenceKeyId,
  importRecipientKey,
  type RecipientKey,
  WRAP_ITERATIONS_MAX,
  WRAP_ITERATIONS_MIN,
  WRAP_SALT_BYTES,
  wrapAad,
} from './crypto';
import { GCM_IV_BYTES, GCM_TAG_BYTES, X25519_KEY_BYTES } from './format';

/** The service's private key, encrypted with a passphrase. Binary fields are base64url. */
export interface WrappedEvidenceKey {
  v: 1;
  kdf: typeof KEY_DERIVATION;
  iter: number;
  salt: string;
  nonce: string;
  /** The encrypted private key in PKCS#8 format. */
  ct: string;
  /**
   * Lower-case hex of the id computed from `publicKey`, unlike the base64url fields. Upper case is
   * refused.
   */
  keyId: string;
  publicKey: string;
}

const KEY_DERIVATION = 'pbkdf2-sha256';

/** `wrapped` is the record as sent by the service: base64url of its JSON. */
export async function unwrapPrivateKey(wrapped: unknown, passPhrase: string): Promise<RecipientKey> {
  const record = readRecord(wrapped);
  const { salt, nonce, ciphertext, publicKey } = readBytes(record);
  if (record.keyId !== bytesToHex(await evidenceKeyId(publicKey))) throw evidenceCryptoError('bad_blob');

  // The id, public key and iteration count are stored unencrypted; passing them as additional data
  // lets GCM detect a change to them.
  const additionalData = wrapAad(record.keyId, record.publicKey, record.iter);
  // A wrong passphrase and altered ciphertext look the same to GCM, so derivation and decryption
  // share one code.
  const privateKey = await deriveWrapKey(passPhrase, salt, record.iter, 'decrypt')
    .then((key) => crypto.subtle.decrypt({ name: 'AES-GCM', iv: nonce, additionalData }, key, ciphertext))
    .catch(() => {
      throw evidenceCryptoError('unwrap_failed');
    });
  return importRecipientKey(new Uint8Array(privateKey), publicKey);
}

function readRecord(wrapped: unknown): WrappedEvidenceKey {
  const bytes = base64UrlDecode(typeof wrapped === 'string' ? wrapped.trim() : null);
  const record = bytes && parseJsonBytes(bytes);
  // A missing or non-text `kdf` means a damaged record; a text that names another method is an
  // unacceptable setting, reported below.
  if (!isRecord(record) || record.v !== 1 || typeof record.kdf !== 'string') {
    throw evidenceCryptoError('bad_blob');
  }
  const { v, kdf, iter, salt, nonce, ct, keyId, publicKey } = record;
  if (kdf !== KEY_DERIVATION || !isIterationCount(iter)) throw evidenceCryptoError('bad_kdf_params');
  if (
    typeof salt !== 'string' ||
    typeof nonce !== 'string' ||
    typeof ct !== 'string' ||
    typeof keyId !== 'string' ||
    typeof publicKey !== 'string'
  ) {
    throw evidenceCryptoError('bad_blob');
  }
  return { v, kdf, iter, salt, nonce, ct, keyId, publicKey };
}

/** Too few iterations are insecure, too many would block the page. */
function isIterationCount(value: unknown): value is number {
  return isWholeBetween(value, WRAP_ITERATIONS_MIN, WRAP_ITERATIONS_MAX);
}

function readBytes(record: WrappedEvidenceKey) {
  const [salt, nonce, ciphertext, publicKey] = [record.salt, record.nonce, record.ct, record.publicKey].map(
    base64UrlDecode,
  );
  if (salt?.length !== WRAP_SALT_BYTES) throw evidenceCryptoError('bad_kdf_params');
  // `?.` also catches fields that failed to decode. The ciphertext needs its own test, as
  // comparing undefined with `<` gives false. It must at least hold the GCM tag.
  if (
    nonce?.length !== GCM_IV_BYTES ||
    !ciphertext ||
    ciphertext.length < GCM_TAG_BYTES ||
    publicKey?.length !== X25519_KEY_BYTES
  ) {
    throw evidenceCryptoError('bad_blob');
  }
  return { salt, nonce, ciphertext, publicKey };
}
