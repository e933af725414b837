/*
 * Encrypts frames to an X25519 public key and decrypts them with the private key. Sealing
 * generates a key pair for this one frame, combines its private half with the recipient's public
 * key and derives an AES-GCM key from the shared secret. The envelope carries the generated public
 * key, from which the recipient computes the same secret. Both directions must use the same public
 * keys and additional data, or decryption fails.
 */
import { type Bytes, bytesToHex, isBytes } from './bytes';
import {
  deriveFrameKey,
  evidenceCryptoError,
  evidenceKeyId,
  type PlatformKey,
  type RecipientKey,
} from './crypto';
import { GCM_IV_BYTES, KEY_ID_BYTES, X25519_KEY_BYTES } from './format';
import { encodeFrameEnvelope, envelopeAad, envelopeFault, envelopeParts } from './frame-envelope';

const X25519 = { name: 'X25519' };
const SHARED_SECRET_BITS = 256;

/** Encrypts a frame with the recipient's public key. Not even the sender can decrypt it afterwards. */
export async function sealFrame(recipientPublicKey: Bytes, keyId: Bytes, plaintext: Bytes): Promise<Bytes> {
  if (recipientPublicKey.length !== X25519_KEY_BYTES || keyId.length !== KEY_ID_BYTES) {
    throw evidenceCryptoError('bad_key');
  }
  // Compared as hex because two separate byte arrays are never equal by `===`. `openFrame` would
  // refuse a frame that carries another id.
  if (bytesToHex(await evidenceKeyId(recipientPublicKey)) !== bytesToHex(keyId)) {
    throw evidenceCryptoError('key_mismatch');
  }
  const ephemeral = await generateKeyPair();
  const ephemeralPublicKey = new Uint8Array(await crypto.subtle.exportKey('raw', ephemeral.publicKey));
  // A key can have the right length and id and still yield no secret, so this failure counts as a
  // bad key too.
  const secret = await sharedSecret(ephemeral.privateKey, recipientPublicKey).catch(() => {
    throw evidenceCryptoError('bad_key');
  });
  const key = await deriveFrameKey(secret, ephemeralPublicKey, recipientPublicKey, 'encrypt');
  const nonce = crypto.getRandomValues(new Uint8Array(GCM_IV_BYTES));
  const cipher = frameCipher(nonce, envelopeAad(keyId, ephemeralPublicKey, nonce));
  const ciphertext = new Uint8Array(await crypto.subtle.encrypt(cipher, key, plaintext));
  return encodeFrameEnvelope(keyId, ephemeralPublicKey, nonce, ciphertext);
}

/** Decrypts a frame. */
export async function openFrame(recipient: RecipientKey, envelope: Bytes): Promise<Bytes> {
  if (!isBytes(envelope) || envelopeFault(envelope)) throw evidenceCryptoError('bad_envelope');
  const { keyId, ephPub, nonce, ciphertext, aad } = envelopeParts(envelope);
  if (bytesToHex(keyId) !== recipient.keyIdHex) throw evidenceCryptoError('key_mismatch');
  // Import, derivation and decryption all fail with one code. GCM checks its tag before any
  // plaintext is returned.
  try {
    const secret = await sharedSecret(recipient.key, ephPub);
    const key = await deriveFrameKey(secret, ephPub, recipient.publicKey, 'decrypt');
    return new Uint8Array(await crypto.subtle.decrypt(frameCipher(nonce, aad), key, ciphertext));
  } catch {
    throw evidenceCryptoError('decrypt_failed');
  }
}

/** X25519 always generates a key pair, but some type definitions also allow a single key. */
async function generateKeyPair() {
  // `false` keeps the private key from being exported. The public key can be exported regardless,
  // which `sealFrame` needs.
  const keys = await crypto.subtle.generateKey(X25519, false, ['deriveBits']);
  return keys as Extract<typeof keys, { privateKey: unknown }>;
}

/** Rejects for a few invalid public keys that can be imported but don't yield a shared secret. */
async function sharedSecret(privateKey: PlatformKey, publicKey: Bytes): Promise<Bytes> {
  // A public X25519 key must be imported without usages; `deriveBits` belongs to the private key.
  const algorithm = { ...X25519, public: await crypto.subtle.importKey('raw', publicKey, X25519, false, []) };
  return new Uint8Array(await crypto.subtle.deriveBits(algorithm, privateKey, SHARED_SECRET_BITS));
}

function frameCipher(nonce: Bytes, additionalData: Bytes) {
  return { name: 'AES-GCM', iv: nonce, additionalData };
}
