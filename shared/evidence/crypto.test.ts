/*
 * Checks key derivation by a round trip through AES-GCM, the authenticated data by its exact text,
 * and key import by the error it rejects with.
 */
import { expect, test } from 'vitest';
import { deriveWrapKey, importRecipientKey, wrapAad } from './crypto';
import { testRecipient } from './testing/recipient';

test('a passphrase works with both encodings of accented letters', async () => {
  const salt = new Uint8Array(16);
  const cipher = { name: 'AES-GCM', iv: new Uint8Array(12) };
  const lock = await deriveWrapKey('caf\u00e9', salt, 1000, 'encrypt');
  // The first spelling has one code point for the last letter, the second an `e` plus a combining
  // accent. Their UTF-8 bytes differ, so decryption would fail without normalization.
  const unlock = await deriveWrapKey('cafe\u0301', salt, 1000, 'decrypt');
  const locked = await crypto.subtle.encrypt(cipher, lock, Uint8Array.of(1, 2, 3));
  expect(new Uint8Array(await crypto.subtle.decrypt(cipher, unlock, locked))).toEqual(Uint8Array.of(1, 2, 3));
});

test('wrapAad uses the texts of the record unchanged', () => {
  expect(new TextDecoder().decode(wrapAad('00ff', 'Ab-_', 100000))).toBe(
    'qlmr-evidence-wrap-v1|00ff|Ab-_|100000',
  );
});

test('importRecipientKey rejects other keys than X25519', async () => {
  const { publicKey } = await testRecipient();
  const refusal = { code: 'bad_key', message: 'evidence crypto: bad_key' };
  // Here the public key is valid and the import of the private key fails. The next call stops
  // earlier, at a public key of 31 bytes.
  await expect(importRecipientKey(new Uint8Array(48), publicKey)).rejects.toMatchObject(refusal);
  await expect(importRecipientKey(new Uint8Array(48), publicKey.slice(1))).rejects.toMatchObject(refusal);
});
