import { toggleGamePick } from '#shared/account/signup-choices';

export interface PackChoice {
  /** Ids, in the order picked. */
  readonly games: readonly string[];
  readonly shopOwnerOnly: boolean;
}

/** What holds for picking games holds for picking their packs, which go by other names. */
const picking: { toggle(choice: PackChoice, pick: string): PackChoice } = { toggle: toggleGamePick };

export const togglePackPick = picking.toggle;
