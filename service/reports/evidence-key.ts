import { generateKeyPairSync, randomBytes } from 'node:crypto';
import { bytesToHex } from '#shared/evidence/bytes';
import { deriveWrapKey, evidenceKeyId, WRAP_SALT_BYTES, wrapAad } from '#shared/evidence/crypto';
import { GCM_IV_BYTES } from '#shared/evidence/format';
import type { WrappedEvidenceKey } from '#shared/evidence/wrapped-key';

/** The pass phrase with which moderators decrypt evidence of this local service. */
export const EVIDENCE_PASS_PHRASE = 'nobody rolls five sixes';

const ITERATIONS = 200_000;

const base64Url = (bytes: ArrayBuffer | Uint8Array) =>
  Buffer.from(new Uint8Array(bytes)).toString('base64url');

/** Encrypts the private key with the pass phrase, in the format in which moderators receive it. */
async function wrap(
  privateKey: Uint8Array<ArrayBuffer>,
  publicKey: Uint8Array<ArrayBuffer>,
): Promise<string> {
  const salt = new Uint8Array(randomBytes(WRAP_SALT_BYTES));
  const nonce = new Uint8Array(randomBytes(GCM_IV_BYTES));
  const keyId = bytesToHex(await evidenceKeyId(publicKey));
  const key = await deriveWrapKey(EVIDENCE_PASS_PHRASE, salt, ITERATIONS, 'encrypt');
  const additionalData = wrapAad(keyId, base64Url(publicKey), ITERATIONS);
  const ct = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce, additionalData }, key, privateKey);
  const record: WrappedEvidenceKey = {
    v: 1,
    kdf: 'pbkdf2-sha256',
    iter: ITERATIONS,
    salt: base64Url(salt),
    nonce: base64Url(nonce),
    ct: base64Url(ct),
    keyId,
    publicKey: base64Url(publicKey),
  };
  return Buffer.from(JSON.stringify(record)).toString('base64url');
}

/** The key pair for evidence: clients encrypt with the public key, moderators decrypt with the private one. */
export function evidenceKey() {
  const { publicKey, privateKey } = generateKeyPairSync('x25519');
  const raw = Buffer.from(publicKey.export({ format: 'jwk' }).x ?? '', 'base64url');
  let wrapped: Promise<string> | undefined;
  return {
    /** In base64. */
    publicKey: raw.toString('base64'),
    /** The private key, encrypted with the pass phrase. */
    wrapped(): Promise<string> {
      wrapped ??= wrap(
        new Uint8Array(privateKey.export({ format: 'der', type: 'pkcs8' })),
        new Uint8Array(raw),
      );
      return wrapped;
    },
  };
}
