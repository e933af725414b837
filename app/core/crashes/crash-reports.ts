/*
 * Hands uncaught errors to the desktop application unless the player has turned reports off; in a
 * plain browser, nothing is sent. The hooks pass what was thrown to `reportCrash`, which describes
 * it, drops quick repeats and shortens the rest for the bridge. The last report and the mark that
 * the hooks are installed last as long as the page.
 */
import { storedSwitch } from '#modules/kit/device/stored-value';
import { describeThrown } from '#shared/bridge/thrown';
import { deviceNow } from '#shared/lib/now';
import { SERVER_ORIGIN } from '../api/origin';
import { desktopBridge } from '../device/desktop-bridge';

const MESSAGE_MAX = 2000;
const STACK_MAX = 8000;
const REPEAT_MS = 2000;

const storedEnabled = storedSwitch('device', 'vyr_crashReportsEnabled', true);

export const crashReportsEnabled = storedEnabled.read;

export function setCrashReportsEnabled(enabled: boolean): void {
  // This comes first, because `configureCrashReporter` reads the switch back from the storage.
  storedEnabled.write(enabled);
  configureCrashReporter();
}

/** Tells the main process, which sends the reports, whether reports are enabled and to which server they go. */
export function configureCrashReporter(): void {
  const enabled = crashReportsEnabled();
  // `new URL` would throw for an origin that is no full address, and then the switch wouldn't be
  // passed on either.
  const serverOrigin = URL.canParse(SERVER_ORIGIN) ? new URL(SERVER_ORIGIN).origin : undefined;
  quietly(() => desktopBridge()?.crash.configure({ enabled, serverOrigin }));
}

/** An error while reporting must not cause another report. */
function quietly(call: () => Promise<unknown> | undefined): void {
  // Inside the async function a throw becomes a rejection too, so one `catch` covers both.
  // Uncaught, it would come back through the `unhandledrejection` hook.
  (async () => call())().catch(() => {});
}

export function currentRoute(): string {
  // "#/game/ABC?x=1" gives "/game/ABC".
  return location.hash.slice(1).split(/[?#]/, 1)[0] ?? '';
}

let lastReport = { text: '', at: Number.NEGATIVE_INFINITY };

/** Never throws, whatever value was thrown. */
export function reportCrash(thrown: unknown): void {
  quietly(() => {
    const crash = desktopBridge()?.crash;
    if (!crash || !crashReportsEnabled()) return;
    const { name, message, stack: allFrames } = describeThrown(thrown);
    const stack = allFrames.slice(0, STACK_MAX);
    // Holds the whole message, not the part that is sent, so that long messages that differ only
    // at their end count as different.
    const text = `${message}\n${stack}`;
    const at = deviceNow();
    // A dropped repeat leaves `lastReport` as it is, so an error that keeps coming is reported
    // again once two seconds are over. Only the last one is compared: A, B, A in quick succession
    // makes three reports.
    if (text === lastReport.text && at - lastReport.at < REPEAT_MS) return;
    lastReport = { text, at };
    return crash.report({ name, message: message.slice(0, MESSAGE_MAX), stack, route: currentRoute() });
  });
}

let installed = false;

/** Reports uncaught errors. The hooks are never removed. */
export function installCrashHooks(): void {
  if (installed) return;
  installed = true;
  configureCrashReporter();
  // Some error events carry no error object, only a message, which is wrapped so that it can be
  // described like the others.
  window.addEventListener('error', ({ error, message }) =>
    reportCrash(error ?? new Error(message || 'window error')),
  );
  window.addEventListener('unhandledrejection', ({ reason }) => reportCrash(reason));
}
