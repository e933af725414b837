import { type Bytes, bytesToHex } from '#shared/evidence/bytes';
import { evidenceKeyId } from '#shared/evidence/crypto';
import { X25519_KEY_BYTES } from '#shared/evidence/format';

export interface EvidenceRecipientKey {
  /** 16 hexadecimal digits. */
  keyId: string;
  /** Base64 of an X25519 key. */
  publicKey: string;
}

/** Whom frames may be sealed to, and the id of the key that new ones are. */
export interface EvidenceKeys {
  current: string;
  keys: readonly EvidenceRecipientKey[];
}

/** The service's own. Its moderators hold the private half. */
export const EVIDENCE_KEYS: EvidenceKeys = {
  current: '877ab2bc3df72153',
  keys: [{ keyId: '877ab2bc3df72153', publicKey: 'Wq3Nz8TbLr5Kc2VfXm7Hd4Gp9Js6Rt1Yv0Ue5Oa8Ciw=' }],
};

/** For a service that has another key, such as a developer's or a test's. */
export async function evidenceKeysOf(publicKey: string): Promise<EvidenceKeys> {
  const keyId = bytesToHex(await evidenceKeyId(Buffer.from(publicKey, 'base64')));
  return { current: keyId, keys: [{ keyId, publicKey }] };
}

/** An `EvidenceRecipientKey` as the cipher takes it. */
export interface SealingKey {
  keyId: Bytes;
  publicKey: Bytes;
}

const KEY_ID = /^[0-9a-f]{16}$/i;

/** The key to seal with, or null when the build names none that can be used. */
export function currentEvidenceKey({ current, keys }: EvidenceKeys): SealingKey | null {
  const entry = keys.find(({ keyId }) => keyId.toLowerCase() === current.toLowerCase());
  if (!entry || !KEY_ID.test(entry.keyId)) return null;
  const publicKey = Buffer.from(entry.publicKey, 'base64');
  return publicKey.length === X25519_KEY_BYTES ? { keyId: Buffer.from(entry.keyId, 'hex'), publicKey } : null;
}
