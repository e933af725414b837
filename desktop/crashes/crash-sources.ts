import type { CrashPayload } from '#shared/bridge/protocol';
import { describeThrown } from '#shared/bridge/thrown';
import { deviceNow } from '#shared/lib/now';
import type { HiddenError, LostProcess, Platform, Unsubscribe } from '../platform/platform';
import type { CrashReporter } from './crash-reporter';
import { sendFromOtherProcess } from './send-report';

const REPEAT_MS = 2000;

/** Reports uncaught exceptions of the main process. What becomes of the process stays as it would be without. */
export function reportExceptions({ report }: CrashReporter): Unsubscribe {
  const listener = (error: unknown) => {
    try {
      report(toCrashInput(error, 'main'), sendFromOtherProcess);
    } catch {
      // It can't be put into words. An error thrown here would take the place of the first one.
    }
  };
  process.on('uncaughtExceptionMonitor', listener);
  return () => void process.off('uncaughtExceptionMonitor', listener);
}

/** The application may end with the process that it lost, so it leaves the sending to another one here too. */
export function reportLostProcesses(
  { report }: CrashReporter,
  platform: Pick<Platform, 'onProcessLost'>,
): Unsubscribe {
  return platform.onProcessLost(
    (lost) => void report(LOST_PROCESS_INPUTS[lost.kind](lost), sendFromOtherProcess),
  );
}

const LOST_PROCESS_INPUTS: Record<LostProcess['kind'], (lost: LostProcess) => CrashPayload> = {
  page: ({ reason, exitCode }) => ({
    name: 'RenderProcessGone',
    message: `reason=${reason} exitCode=${exitCode}`,
    stack: '',
    route: 'renderer',
  }),
  child: ({ type, reason, exitCode }) => ({
    name: 'ChildProcessGone',
    message: `type=${type} reason=${reason} exitCode=${exitCode}`,
    stack: '',
    route: type,
  }),
};

/** Errors that the page itself isn't told of. One that repeats itself is reported once, as the page does it. */
export function reportHiddenErrors(
  { report }: CrashReporter,
  platform: Pick<Platform, 'onHiddenError'>,
): Unsubscribe {
  let last = { error: '', at: Number.NEGATIVE_INFINITY };
  return platform.onHiddenError((hidden) => {
    const error = hidden.text + hidden.place;
    const at = deviceNow();
    if (error === last.error && at - last.at < REPEAT_MS) return;
    last = { error, at };
    report(hiddenErrorInput(hidden));
  });
}

function hiddenErrorInput({ text, place, pageUrl }: HiddenError): CrashPayload {
  const thrown = text.replace(/^Uncaught (\(in promise\) )?/, '');
  const [prefix = '', name = 'NonError'] = /^(\w*(?:Error|Exception)): /.exec(thrown) ?? [];
  const [, route = ''] = pageUrl.split('#', 2);
  return { name, message: thrown.slice(prefix.length), stack: `${thrown}\n    at ${place}`, route };
}

export function toCrashInput(error: unknown, route: string): CrashPayload {
  return { ...describeThrown(error), route };
}
