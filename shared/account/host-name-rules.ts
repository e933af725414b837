import { installedModule } from '#shared/lib/qlmr';
import { textOf } from '#shared/lib/texts';
import type { deleteAccountCoreModule } from './page-modules';

const installed = () => installedModule<typeof deleteAccountCoreModule>('deleteAccountCore');

/** The host's rules for names of deleted players, for page modules and TVs. The client itself uses `deleted-players.ts`. */
export const hostNameRules = {
  /** The name to show for a player. */
  displayPlayerName: (name: unknown): string => installed().displayPlayerName?.(name) ?? textOf(name),
  isDeletedPlayerName: (name: unknown): boolean => installed().isDeletedPlayerName?.(name) ?? false,
};
