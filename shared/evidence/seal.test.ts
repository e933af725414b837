/*
 * Seals frames for one fixed test key pair and opens them again. Besides the round trip, the tests
 * decrypt a stored envelope, damage an envelope byte by byte and pass keys that `sealFrame` must
 * refuse.
 */
import { expect, test } from 'vitest';
import { base64UrlDecode, utf8Bytes } from './bytes';
import { evidenceKeyId } from './crypto';
import { openFrame, sealFrame } from './seal';
import { testRecipient } from './testing/recipient';

const recipient = await testRecipient();
const plaintext = utf8Bytes('a frame');

test('the recipient can decrypt a frame', async () => {
  const envelope = await sealFrame(recipient.publicKey, recipient.keyId, plaintext);
  expect(await openFrame(recipient, envelope)).toEqual(plaintext);
});

// A round trip alone would still pass if sealing and opening changed together, so this fixed
// envelope pins the format and the key derivation.
test('a frame stored by an older version can still be decrypted', async () => {
  const stored =
    'UUxFVgG6ebgO-Z-RKgKXsLJtSTcdlh9pahz_W5_CLOfpO5UFpM7UDDuP38sL8nMkj9WuQU_VBinVFwAAAETM1Q3B6idFJzRwV0F9AVnQverQPdAm';
  expect(await openFrame(recipient, base64UrlDecode(stored) ?? new Uint8Array())).toEqual(plaintext);
});

test("a frame with any changed byte can't be decrypted", async () => {
  const envelope = await sealFrame(recipient.publicKey, recipient.keyId, plaintext);
  // Flips one bit at each offset, in a copy, so that no part of the envelope is left out. Which
  // code comes back depends on the part that was hit.
  for (const offset of envelope.keys()) {
    const changed = envelope.with(offset, (envelope[offset] ?? 0) ^ 1);
    await expect(openFrame(recipient, changed), `byte ${offset}`).rejects.toMatchObject({
      code: expect.stringMatching(/^(bad_envelope|key_mismatch|decrypt_failed)$/),
    });
  }
});

test('invalid keys and keys with another id are rejected', async () => {
  const { publicKey, keyId } = recipient;
  const zeros = new Uint8Array(32);
  const seal = (key: typeof publicKey, id: typeof keyId) => sealFrame(key, id, plaintext);
  await expect(seal(publicKey.slice(1), keyId)).rejects.toMatchObject({ code: 'bad_key' });
  await expect(seal(zeros, await evidenceKeyId(zeros))).rejects.toMatchObject({ code: 'bad_key' });
  await expect(seal(publicKey, new Uint8Array(8))).rejects.toMatchObject({ code: 'key_mismatch' });
});
