import { listOf } from '#shared/lib/lists';

/** Whether a list of permissions from the service holds the action; what is no list holds none. */
export function includesAction(list: unknown, action: string): boolean {
  return Array.isArray(list) && list.includes(action);
}

/** The first shop, house or post on which the viewer may do the action. */
export function firstWithAction<T extends { viewerCan?: unknown }>(
  items: readonly (T | null)[] | null | undefined,
  action: string,
): T | null {
  return listOf(items).find((item) => includesAction(item?.viewerCan, action)) ?? null;
}
