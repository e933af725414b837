/*
 * Unwraps a fixed encrypted key, then damages its record in different ways and checks the error
 * code of each case. A frame sealed with the matching public key proves that the unwrapped key
 * works.
 */
import { expect, test } from 'vitest';
import { base64UrlDecode, parseJsonBytes, utf8Bytes } from './bytes';
import { openFrame, sealFrame } from './seal';
import {
  TEST_PASS_PHRASE as PASS_PHRASE,
  testRecipient,
  WRAPPED_TEST_KEY as WRAPPED,
} from './testing/recipient';
import { unwrapPrivateKey } from './wrapped-key';

const encode = (json: unknown) => Buffer.from(JSON.stringify(json)).toString('base64url');
const record = parseJsonBytes(base64UrlDecode(WRAPPED) ?? new Uint8Array()) as { publicKey: string };
/**
 * Replaces single fields and keeps the rest valid, so a case fails because of its own change.
 */
const withChange = (change: object) => encode({ ...record, ...change });

test('the passphrase unwraps a working key with both encodings of accented letters', async () => {
  const { publicKey, keyId } = await testRecipient();
  const frame = await sealFrame(publicKey, keyId, utf8Bytes('a frame'));
  // The passphrase arrives with é as e plus a combining accent, and the record with line breaks
  // around it. Neither may matter.
  const key = await unwrapPrivateKey(`\n${WRAPPED}\n`, PASS_PHRASE.normalize('NFD'));
  expect(await openFrame(key, frame)).toEqual(utf8Bytes('a frame'));
});

test.each([
  { code: 'bad_blob', wrapped: undefined },
  { code: 'bad_blob', wrapped: 'no base64url!' },
  { code: 'bad_blob', wrapped: WRAPPED.slice(0, -4) },
  { code: 'bad_blob', wrapped: encode(null) },
  { code: 'bad_blob', wrapped: withChange({ v: 2 }) },
  { code: 'bad_blob', wrapped: withChange({ kdf: null }) },
  { code: 'bad_kdf_params', wrapped: withChange({ kdf: 'md5' }) },
  { code: 'bad_kdf_params', wrapped: withChange({ iter: 99_999 }) },
  { code: 'bad_kdf_params', wrapped: withChange({ iter: 10_000_001 }) },
  { code: 'bad_kdf_params', wrapped: withChange({ salt: Buffer.alloc(15).toString('base64url') }) },
  { code: 'bad_blob', wrapped: withChange({ salt: null }) },
  { code: 'bad_blob', wrapped: withChange({ nonce: 'AAAA' }) },
  { code: 'bad_blob', wrapped: withChange({ ct: 'AAAA' }) },
  { code: 'bad_blob', wrapped: withChange({ publicKey: `A${record.publicKey.slice(1)}` }) },
  { code: 'bad_blob', wrapped: withChange({ keyId: 'BA79B80EF99F912A' }) },
  { code: 'unwrap_failed', wrapped: withChange({ iter: 100_001 }) },
])('a damaged record is rejected with $code', async ({ code, wrapped }) => {
  // An iteration count of 100,001 is within the limits and reaches decryption, where it no longer
  // fits the ciphertext. The counts 99,999 and 10,000,001 are refused before any derivation.
  await expect(unwrapPrivateKey(wrapped, PASS_PHRASE)).rejects.toMatchObject({ code });
});

// Normalisation must not drop accents: plain e and a are other letters than é and à.
test('a wrong passphrase is rejected', async () => {
  await expect(unwrapPrivateKey(WRAPPED, 'deja vu at the table')).rejects.toMatchObject({
    code: 'unwrap_failed',
  });
});
