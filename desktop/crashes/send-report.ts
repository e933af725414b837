import { spawn } from 'node:child_process';

export interface Report {
  url: string;
  request: { method: 'POST'; headers: Record<string, string>; credentials: 'omit'; body: string };
  timeoutMs: number;
}

/** Starts sending a report. Nobody waits for the outcome. */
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

/** For a process that ends right after an exception, long before a request of its own would have left. */
export const sendFromOtherProcess: SendReport = (report) => {
  const sender = spawn(process.execPath, ['--eval', SENDER, JSON.stringify(report)], {
    detached: true,
    stdio: 'ignore',
    windowsHide: true,
  });
  sender.on('error', () => {});
  sender.unref();
};
