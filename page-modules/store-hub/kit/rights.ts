import { listOf } from '#shared/lib/lists';
import { includesAction } from '#shared/organizer/actions';
import type { ShopAction } from '#shared/permissions/action-labels';

/** Whether the viewer may do `action` in the shop. Used to hide controls; the service checks the right again. */
export function can(viewerCan: readonly string[], action: ShopAction): boolean {
  return includesAction(viewerCan, action);
}

export function canAny(viewerCan: readonly string[], actions: readonly ShopAction[]): boolean {
  return listOf(actions).some((action) => can(viewerCan, action));
}
