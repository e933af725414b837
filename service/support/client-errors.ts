import { randomUUID } from 'node:crypto';
import type { CrashReportGroup } from '#shared/api/admin-crashes';
import { sortedBy } from '#shared/lib/sorting';
import { cutText, textOf } from '#shared/lib/texts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';

/** Longer texts are cut, as anybody can send crash reports. */
const TEXT_MAX = 4000;
const GROUPS_MAX = 1000;

interface StoredGroup extends Omit<CrashReportGroup, 'installCount'> {
  installs: Set<string>;
}

/** Crash reports of clients. Equal ones are grouped and counted. */
export function clientErrors({ http, log, use }: Ground) {
  const { now } = use(clock);
  const groups = new Map<string, StoredGroup>();

  /**
   * Removes the group with the fewest reports, the oldest among equals. Anybody can send made-up crashes, which must
   * not keep real ones out.
   */
  function dropRarest(): void {
    const [rarest] = sortedBy([...groups], ([, one], [, other]) => one.count - other.count);
    if (rarest) groups.delete(rarest[0]);
  }

  http.post('/api/client-errors', async (c) => {
    const report = await bodyFields(c);
    const field = (name: string) => cutText(textOf(report[name]), TEXT_MAX);
    const name = field('name');
    if (!name) throw new Refusal(400, 'This is no crash report.');
    const [appVersion, stack, message] = [field('appVersion'), field('stack'), field('message')];
    const key = [appVersion, name, stack || message].join('\n');
    const at = now().toISOString();
    const group: StoredGroup = groups.get(key) ?? {
      id: randomUUID(),
      appVersion,
      platform: field('platform'),
      osRelease: field('osRelease'),
      electronVersion: field('electronVersion'),
      name,
      message,
      stack,
      route: field('route'),
      firstSeenAt: at,
      lastSeenAt: at,
      count: 0,
      installs: new Set(),
      resolvedAt: '',
    };
    if (groups.size >= GROUPS_MAX && !groups.has(key)) dropRarest();
    groups.set(key, group);
    group.count += 1;
    group.installs.add(field('installId'));
    // The crash has happened again, so it isn't resolved any more.
    Object.assign(group, { lastSeenAt: at, resolvedAt: '' });
    log(`[client error] ${name}: ${message} (${field('route')})`);
    return c.body(null, 204);
  });

  return {
    groups: (): CrashReportGroup[] =>
      [...groups.values()].map(({ installs, ...group }) => ({ ...group, installCount: installs.size })),
    /** Marks the group as resolved. Returns false when it doesn't exist. */
    resolve(id: string): boolean {
      const group = [...groups.values()].find((one) => one.id === id);
      if (group) group.resolvedAt = now().toISOString();
      return group !== undefined;
    },
  };
}
