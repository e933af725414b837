import { recordOf } from '#shared/lib/records';
import { safeLink } from '#shared/lib/urls';
import type { storeHubHostLinks } from '#shared/links/host-links';
import { attempt } from '#shared/ui/page-module/host-api';

type HostLinks = ReturnType<typeof storeHubHostLinks>;

/** Where the host has pages for what the hub speaks of. Each surface has some of them. */
export type StoreHubLinks = Partial<HostLinks>;

/** An address of the host's, or "" when it has none that is safe to follow. */
export function link<Name extends keyof HostLinks>(
  links: StoreHubLinks | null | undefined,
  name: Name,
  ...args: Parameters<HostLinks[Name]>
): string {
  const build: unknown = recordOf(links)[name];
  return safeLink(attempt(build as (...given: typeof args) => string, ...args));
}
