import { type Bytes, bytesToHex } from '#shared/evidence/bytes';
import { evidenceKeyId } from '#shared/evidence/crypto';
import { X25519_KEY_BYTES } from '#shared/evidence/format';

export interface EvidenceRecipientKey {
  /** 16 hexadecimal digits. */
  keyId: string;
  /** An X25519 public key in base64. */
  publicKey: string;
}

/** The public keys for which frames can be encrypted. `current` is the id of the one used for new frames. */
export interface EvidenceKeys {
  current: string;
  keys: readonly EvidenceRecipientKey[];
}

/** The key of the production service. Only its moderators have the private key. */
export const EVIDENCE_KEYS: EvidenceKeys = {
  current: '877ab2bc3df72153',
  keys: [{ keyId: '877ab2bc3df72153', publicKey: 'Wq3Nz8TbLr5Kc2VfXm7Hd4Gp9Js6Rt1Yv0Ue5Oa8Ciw=' }],
};

/** For other services than the production one, in development and tests. */
export async function evidenceKeysOf(publicKey: string): Promise<EvidenceKeys> {
  const keyId = bytesToHex(await evidenceKeyId(Buffer.from(publicKey, 'base64')));
  return { current: keyId, keys: [{ keyId, publicKey }] };
}

/** An `EvidenceRecipientKey`, decoded for `sealFrame`. */
export interface SealingKey {
  keyId: Bytes;
  publicKey: Bytes;
}

const KEY_ID = /^[0-9a-f]{16}$/i;

/** The key for new frames; null if this build has no valid one. */
export function currentEvidenceKey({ current, keys }: EvidenceKeys): SealingKey | null {
  const entry = keys.find(({ keyId }) => keyId.toLowerCase() === current.toLowerCase());
  if (!entry || !KEY_ID.test(entry.keyId)) return null;
  const publicKey = Buffer.from(entry.publicKey, 'base64');
  return publicKey.length === X25519_KEY_BYTES ? { keyId: Buffer.from(entry.keyId, 'hex'), publicKey } : null;
}
