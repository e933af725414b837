import { attempt } from '#modules/kit/frame/host-api';
import { recordOf } from '#shared/lib/records';
import type { storeHubHostLinks } from '#shared/links/host-links';

const SAFE = /^(?:\/(?![/\\])|https?:\/\/(?=.))[^\s<>"']*$/i;

/** A path of the host or an address of the web; "" for whatever else a link may not lead to. */
export function safeHref(value: unknown): string {
  const address = typeof value === 'string' ? value.trim() : '';
  return SAFE.test(address) ? address : '';
}

type HostLinks = ReturnType<typeof storeHubHostLinks>;

/** Where the host has pages for what the hub speaks of. Each surface has some of them. */
export type StoreHubLinks = Partial<HostLinks>;

/** An address of the host's, or "" when it has none that is safe to follow. */
export function link<Name extends keyof HostLinks>(
  links: StoreHubLinks | null | undefined,
  name: Name,
  ...args: Parameters<HostLinks[Name]>
): string {
  const entry: unknown = recordOf(links)[name];
  if (typeof entry === 'string') return safeHref(entry);
  return safeHref(attempt(entry as (...given: typeof args) => string, ...args));
}
