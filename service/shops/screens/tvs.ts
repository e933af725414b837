import { PAIR_CODE_ALPHABET, PAIR_CODE_LENGTH, PAIR_CODE_TTL_MS } from '#shared/displays/pair-code';
import { clock } from '../../core/clock';
import { freeCode } from '../../core/codes';
import type { Ground } from '../../core/family';
import { randomToken } from '../../core/tokens';
import type { Screen } from '../shop';

/** A browser that has opened the TV page, paired or not. */
interface Tv {
  readonly token: string;
  code: string;
  codeExpiresAt: number;
  screen: Screen | null;
}

/** All TVs that have opened the TV page. */
export function tvs({ use }: Ground) {
  const { now } = use(clock);
  const sets = new Map<string, Tv>();

  const holderOf = (code: string) =>
    [...sets.values()].find((tv) => !tv.screen && tv.code === code && tv.codeExpiresAt > now().getTime());

  function renewCode(tv: Tv): void {
    tv.code = freeCode(PAIR_CODE_ALPHABET, PAIR_CODE_LENGTH, (code) => holderOf(code) !== undefined);
    tv.codeExpiresAt = now().getTime() + PAIR_CODE_TTL_MS;
  }

  return {
    add(): Tv {
      const tv: Tv = { token: randomToken(), code: '', codeExpiresAt: 0, screen: null };
      sets.set(tv.token, tv);
      renewCode(tv);
      return tv;
    },
    /** The TV that sends this request, with a new code if the old one has expired. Null for an unknown token. */
    callOf(token: string): Tv | null {
      const tv = sets.get(token);
      if (!tv) return null;
      const isGone = tv.screen && (tv.screen.revokedAt || !tv.screen.shop.screens.includes(tv.screen));
      if (isGone) tv.screen = null;
      if (tv.screen) tv.screen.lastSeenAt = now();
      else if (isGone || tv.codeExpiresAt <= now().getTime()) renewCode(tv);
      return tv;
    },
    /** The unpaired TV that shows this code, or null. */
    showing: (code: string | null): Tv | null => (code ? (holderOf(code) ?? null) : null),
  };
}
