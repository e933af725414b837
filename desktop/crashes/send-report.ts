import { spawn } from 'node:child_process';

export interface Report {
  url: string;
  request: { method: 'POST'; headers: Record<string, string>; credentials: 'omit'; body: string };
  timeoutMs: number;
}

/** Sends a report in the background and ignores failures. */
export type SendReport = (report: Report) => void;

export function sendWith(fetch: typeof globalThis.fetch): SendReport {
  return ({ url, request, timeoutMs }) => {
    fetch(url, { ...request, signal: AbortSignal.timeout(timeoutMs) }).catch(() => {});
  };
}

const SENDER = `
  const { url, request, timeoutMs } = JSON.parse(process.argv[1]);
  fetch(url, { ...request, signal: AbortSignal.timeout(timeoutMs) }).catch(() => {});
`;

/** Sends a report from a new process, because the current one may exit before its request has left. */
export const sendFromOtherProcess: SendReport = (report) => {
  const sender = spawn(process.execPath, ['--eval', SENDER, JSON.stringify(report)], {
    detached: true,
    stdio: 'ignore',
    windowsHide: true,
  });
  sender.on('error', () => {});
  sender.unref();
};
