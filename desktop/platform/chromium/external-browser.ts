import { spawn } from 'node:child_process';

const OPENERS: Partial<Record<NodeJS.Platform, [command: string, ...args: string[]]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};

/** Opens an address in the user's own browser. Foreign pages choose some, so that none may end the application. */
export function openExternal(url: string): void {
  const [command, ...args] = OPENERS[process.platform] ?? ['xdg-open'];
  const fail = (error: unknown) => console.error(`No browser could be opened: ${error}`);
  try {
    const opener = spawn(command, [...args, new URL(url).href], { stdio: 'ignore', detached: true });
    opener.on('error', fail);
    opener.unref();
  } catch (error) {
    // The address is longer than a command line can be.
    fail(error);
  }
}
