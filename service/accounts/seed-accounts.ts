/*
 * Builds the sample accounts from the players in `cast`. Two helpers layer the defaults: `fresh`
 * gives what an account has right after sign-up, and `settled` adds a verified address, an adult's
 * date of birth and consent. Each entry then overrides only what its role or state needs.
 */
import { ACCOUNT_RESTORE_DAYS } from '#shared/account/deletion';
import { TERMS_VERSION } from '#shared/account/legal';
import type { PlayerRecord } from '#shared/api/players';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { DAY_MS } from '#shared/lib/dates';
import type { players } from '../players/players';
import { type Account, newAccount } from './account';
import { hashPassword } from './passwords';

export const SEED_PASSWORD = 'roll-for-initiative';

export interface SeedAccount {
  account: Account;
  /** What the account is useful for when trying out the client. */
  note: string;
}

/** The sample accounts that developers can sign in with, one for each role and state. */
export function seedAccounts({ cast }: ReturnType<typeof players>, now: Date): SeedAccount[] {
  // Hashed once, as scrypt is slow on purpose. The accounts share this object, so a password must
  // be changed by assigning a new hash, as the reset does, and not by altering the bytes.
  const password = hashPassword(SEED_PASSWORD);
  // `given` is spread last, so it wins over the defaults.
  const fresh = (player: PlayerRecord, given: Partial<Account> = {}): Account =>
    newAccount({
      player,
      email: `${player.displayName.toLowerCase()}@example.com`,
      password,
      tosVersion: TERMS_VERSION,
      ...given,
    });
  // What the caller gives wins over these values too, and both win over those of `fresh`.
  const settled = (player: PlayerRecord, given: Partial<Account> = {}): Account =>
    fresh(player, {
      emailVerified: true,
      birthDate: '1991-04-23',
      accountIntent: 'player',
      safetyCaptureConsentVersion: SAFETY_CAPTURE_CONSENT_VERSION,
      ...given,
    });

  // The last account's deletion date lies three days short of the full restore period ahead of
  // `now`, so it can still be restored.
  return [
    {
      note: 'has it all: heroes, friends, chats, statistics, a game shop',
      account: settled(cast.juniper, { postalCode: '60614', preferredGames: ['DICE_THRONE', 'MTG'] }),
    },
    {
      note: 'is new: no verified email, no date of birth, no consent, a shop that nobody approved',
      account: fresh(cast.newt),
    },
    {
      note: 'runs game shops, one for each state of their billing',
      account: settled(cast.marlo, { accountIntent: 'shop' }),
    },
    { note: 'is an administrator, and judges tournaments', account: settled(cast.hollis, { role: 'admin' }) },
    { note: 'is a moderator', account: settled(cast.basil, { role: 'moderator' }) },
    {
      note: 'only assists at a shop, and is scheduled for deletion',
      account: settled(cast.lou, {
        deletesOn: new Date(now.getTime() + (ACCOUNT_RESTORE_DAYS - 3) * DAY_MS),
      }),
    },
  ];
}
