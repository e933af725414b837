import { listOf } from '#shared/lib/lists';

/** Whether the service's list of permissions includes the action. False if it isn't an array. */
export function includesAction(list: unknown, action: string): boolean {
  return Array.isArray(list) && list.includes(action);
}

/** The first item on which the viewer may perform the action. */
export function firstWithAction<T extends { viewerCan?: unknown }>(
  items: readonly (T | null)[] | null | undefined,
  action: string,
): T | null {
  return listOf(items).find((item) => includesAction(item?.viewerCan, action)) ?? null;
}
