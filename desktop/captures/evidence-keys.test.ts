/*
 * Tests which evidence keys are accepted for new frames: the built-in key must be, and incomplete
 * or badly formed entries must give null.
 */
import { expect, test } from 'vitest';
import { currentEvidenceKey, EVIDENCE_KEYS, evidenceKeysOf } from './evidence-keys';

const [shipped] = EVIDENCE_KEYS.keys;
const PUBLIC_KEY = shipped?.publicKey ?? '';

test('the key of the production service is valid', async () => {
  // Derives the id from the public key again, so a key that was replaced without its id fails
  // here.
  expect(await evidenceKeysOf(PUBLIC_KEY)).toEqual(EVIDENCE_KEYS);
  expect(currentEvidenceKey(EVIDENCE_KEYS)?.publicKey).toHaveLength(32);
});

test.each([
  { fault: 'missing key', current: 'ffffffffffffffff', keyId: '0123456789abcdef', publicKey: PUBLIC_KEY },
  { fault: 'short id', current: '0123', keyId: '0123', publicKey: PUBLIC_KEY },
  { fault: 'short key', current: '0123456789abcdef', keyId: '0123456789abcdef', publicKey: 'AAAA' },
])('returns null for a $fault', ({ current, keyId, publicKey }) => {
  expect(currentEvidenceKey({ current, keys: [{ keyId, publicKey }] })).toBeNull();
});
