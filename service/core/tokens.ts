import { randomBytes } from 'node:crypto';
import type { Now } from './clock';

export function randomToken(): string {
  return randomBytes(32).toString('base64url');
}

/** Single-use tokens that identify a player until they expire. */
export function playerTokens(now: Now, lifetimeMs: number) {
  const open = new Map<string, { playerId: string; expiresAt: number }>();
  return {
    issue(playerId: string): string {
      const token = randomToken();
      open.set(token, { playerId, expiresAt: now().getTime() + lifetimeMs });
      return token;
    },
    /** Returns the player's id the first time, null afterwards and for an expired token. */
    redeem(token: string): string | null {
      const entry = open.get(token);
      open.delete(token);
      return entry && entry.expiresAt > now().getTime() ? entry.playerId : null;
    },
    /** Invalidates all tokens of the player. */
    revoke(playerId: string): void {
      for (const [token, entry] of open) if (entry.playerId === playerId) open.delete(token);
    },
  };
}
