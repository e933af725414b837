/*
 * Holds the accounts in an in-memory set that starts with the seeds and grows through add. The
 * lookups differ only in their test and share the linear search in find. When several accounts
 * match, the one added first wins; null means that none does.
 */
import type { PlayerRecord } from '#shared/api/players';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { players } from '../players/players';
import type { Account } from './account';
import { seedAccounts } from './seed-accounts';

/** All accounts that can sign in. */
export function accounts({ use }: Ground) {
  const { now } = use(clock);
  const { erase } = use(players);
  const seeds = seedAccounts(use(players), now());
  const all = new Set(seeds.map(({ account }) => account));

  /** There is no timer for deletions: each lookup first erases the accounts whose date has passed. */
  function eraseDue(): void {
    for (const account of all) {
      // An account is due from the exact moment in deletesOn. Deleting from a Set while looping
      // over it skips no other entry.
      if (!account.deletesOn || account.deletesOn > now()) continue;
      all.delete(account);
      erase(account.player);
    }
  }

  function find(matches: (account: Account) => boolean): Account | null {
    eraseDue();
    return [...all].find(matches) ?? null;
  }

  const named = (name: string) =>
    find(({ username }) => username.toLowerCase() === name.trim().toLowerCase());
  const withEmail = (email: string) =>
    find((account) => account.email.toLowerCase() === email.trim().toLowerCase());

  return {
    seeds,
    named,
    withEmail,
    of: (player: PlayerRecord) => find((account) => account.player === player),
    byId: (id: string | null) => find(({ player }) => player.id === id),
    add: (account: Account) => all.add(account),
  };
}
