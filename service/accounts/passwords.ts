/*
 * Hashes passwords with scrypt under a fresh random salt, and checks them by deriving the key
 * again.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

const KEY_BYTES = 32;

export interface PasswordHash {
  salt: Uint8Array;
  key: Uint8Array;
}

export function hashPassword(password: string): PasswordHash {
  const salt = randomBytes(16);
  return { salt, key: scryptSync(password, salt, KEY_BYTES) };
}

export function passwordMatches(password: string, { salt, key }: PasswordHash): boolean {
  // Both keys must have the same length, or `timingSafeEqual` throws.
  return timingSafeEqual(scryptSync(password, salt, KEY_BYTES), key);
}
