import type { CrashPayload } from '#shared/bridge/protocol';

/** Where an error happened. `home` and `userName` are only used to remove them from the report. */
export interface CrashEnvironment {
  appVersion: string;
  platform: string;
  osRelease: string;
  browserVersion: string;
  home: string;
  userName: string;
}

/** The maximum lengths that the service accepts, in characters. */
export const CRASH_FIELD_LIMITS = {
  appVersion: 32,
  name: 100,
  platform: 16,
  osRelease: 64,
  electronVersion: 32,
  message: 500,
  stack: 4000,
  route: 200,
};

type CrashField = keyof typeof CRASH_FIELD_LIMITS;

export type CrashRecord = Record<'installId' | CrashField, string>;

export function buildCrashRecord(
  installId: string,
  input: CrashPayload,
  environment: CrashEnvironment,
): CrashRecord {
  const cut = (field: CrashField, text: string) => text.slice(0, CRASH_FIELD_LIMITS[field]);
  const scrub = (field: CrashField, text: string) =>
    cut(field, scrubUserPaths(text, environment.home, environment.userName));
  return {
    installId,
    appVersion: cut('appVersion', environment.appVersion),
    name: scrub('name', input.name || 'Error'),
    platform: cut('platform', environment.platform),
    osRelease: cut('osRelease', environment.osRelease),
    // The service requires this field name.
    electronVersion: cut('electronVersion', environment.browserVersion),
    message: scrub('message', input.message),
    stack: scrub('stack', input.stack),
    route: scrub('route', cutRoute(input.route)),
  };
}

/** Removes the query and the fragment of a route, which may contain user input. */
export function cutRoute(route: string): string {
  return route.replace(/[?#].*$/s, '').slice(0, CRASH_FIELD_LIMITS.route);
}

const SHORTEST_USER_NAME = 3;

/** Replaces the home directory, also in percent-encoded form, and the user's name. */
export function scrubUserPaths(text: string, home: string, userName: string): string {
  const segments = home.split(/[\\/]+/).filter(Boolean);
  let scrubbed = text;
  if (segments.length > 0) {
    const spellings = segments.map((name) => `(?:${literal(name)}|${literal(encodeURIComponent(name))})`);
    const path = `${home.startsWith('/') ? '/' : ''}${spellings.join('[\\\\/]+')}`;
    scrubbed = scrubbed.replace(new RegExp(path, 'gi'), '~');
  }
  // Shorter names would also match parts of ordinary words.
  if (userName.length < SHORTEST_USER_NAME) return scrubbed;
  return scrubbed.replace(new RegExp(literal(userName), 'gi'), '<user>');
}

const literal = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
