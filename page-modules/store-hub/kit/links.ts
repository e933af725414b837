import { attempt } from '#modules/kit/frame/host-api';
import { recordOf } from '#shared/lib/records';
import type { storeHubHostLinks } from '#shared/links/host-links';

const SAFE = /^(?:\/(?![/\\])|https?:\/\/(?=.))[^\s<>"']*$/i;

/** Returns paths of the host and http(s) URLs, and "" for anything else. */
export function safeHref(value: unknown): string {
  const address = typeof value === 'string' ? value.trim() : '';
  return SAFE.test(address) ? address : '';
}

type HostLinks = ReturnType<typeof storeHubHostLinks>;

/** URLs of the host's own pages for players, tournaments etc. Each surface provides some of them. */
export type StoreHubLinks = Partial<HostLinks>;

/** A URL provided by the host, or "" if there is none or it isn't safe to follow. */
export function link<Name extends keyof HostLinks>(
  links: StoreHubLinks | null | undefined,
  name: Name,
  ...args: Parameters<HostLinks[Name]>
): string {
  const entry: unknown = recordOf(links)[name];
  if (typeof entry === 'string') return safeHref(entry);
  return safeHref(attempt(entry as (...given: typeof args) => string, ...args));
}
