import { qlmrNamespace } from '#shared/lib/qlmr';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { deleteAccountCoreModule } from './page-modules';

/** The rules of the page's host, looked up at each use. */
function installed() {
  return recordOf(qlmrNamespace().deleteAccountCore as typeof deleteAccountCoreModule | undefined);
}

/** How page modules show a player: whoever has left has no name of their own. */
export function displayPlayerName(name: unknown): string {
  return installed().displayPlayerName?.(name) ?? textOf(name);
}

export function isDeletedPlayerName(name: unknown): boolean {
  return installed().isDeletedPlayerName?.(name) ?? false;
}
