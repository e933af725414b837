import type { CrashPayload } from '#shared/bridge/protocol';
import { describeThrown } from '#shared/bridge/thrown';
import { deviceNow } from '#shared/lib/now';
import type { HiddenError, LostProcess, Platform, Unsubscribe } from '../platform/platform';
import type { CrashReporter } from './crash-reporter';
import { sendFromOtherProcess } from './send-report';

const REPEAT_MS = 2000;

/** Reports uncaught exceptions of the main process, without changing how the process handles them. */
export function reportExceptions({ report }: CrashReporter): Unsubscribe {
  const listener = (error: unknown) => {
    try {
      report(toCrashInput(error, 'main'), sendFromOtherProcess);
    } catch {
      // The error can't be converted to text. Throwing here would hide it.
    }
  };
  process.on('uncaughtExceptionMonitor', listener);
  return () => void process.off('uncaughtExceptionMonitor', listener);
}

/**
 * Reports crashed processes of the browser. Sends from a separate process, because the application may exit after such
 * a crash.
 */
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

/**
 * Reports errors of pages whose details the browser hides from the page. Repetitions within `REPEAT_MS` are ignored.
 */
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
