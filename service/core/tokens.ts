import { randomBytes } from 'node:crypto';
import type { Now } from './clock';

export function randomToken(): string {
  return randomBytes(32).toString('base64url');
}

/** Tokens that stand for a player until they are used or too old. */
export function playerTokens(now: Now, lifetimeMs: number) {
  const open = new Map<string, { playerId: string; expiresAt: number }>();
  return {
    issue(playerId: string): string {
      const token = randomToken();
      open.set(token, { playerId, expiresAt: now().getTime() + lifetimeMs });
      return token;
    },
    /** The player's id, once. */
    redeem(token: string): string | null {
      const entry = open.get(token);
      open.delete(token);
      return entry && entry.expiresAt > now().getTime() ? entry.playerId : null;
    },
    /** None that the player was given before works any more. */
    revoke(playerId: string): void {
      for (const [token, entry] of open) if (entry.playerId === playerId) open.delete(token);
    },
  };
}
