import { qlmrNamespace } from '#shared/lib/qlmr';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { deleteAccountCoreModule } from './page-modules';

/** The host's library. Looked up at each use, because it may be installed later. */
function installed() {
  return recordOf(qlmrNamespace().deleteAccountCore as typeof deleteAccountCoreModule | undefined);
}

/** The name to show for a player in page modules. The host's library replaces the names of deleted players. */
export function displayPlayerName(name: unknown): string {
  return installed().displayPlayerName?.(name) ?? textOf(name);
}

export function isDeletedPlayerName(name: unknown): boolean {
  return installed().isDeletedPlayerName?.(name) ?? false;
}
