import { spawn } from 'node:child_process';

const OPENERS: Partial<Record<NodeJS.Platform, [command: string, ...args: string[]]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};

/** Opens a URL in the user's own browser. Must never throw, because pages choose the URL. */
export function openExternal(url: string): void {
  const [command, ...args] = OPENERS[process.platform] ?? ['xdg-open'];
  const fail = (error: unknown) => console.error(`The user's browser could not be started: ${error}`);
  try {
    const opener = spawn(command, [...args, new URL(url).href], { stdio: 'ignore', detached: true });
    opener.on('error', fail);
    opener.unref();
  } catch (error) {
    // `spawn` throws if the URL exceeds the maximum length of a command line.
    fail(error);
  }
}
