import { spawn } from 'node:child_process';

const OPENERS: Partial<Record<NodeJS.Platform, [command: string, ...args: string[]]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};

/** Opens an address in the user's own browser. */
export function openExternal(url: string): void {
  const [command, ...args] = OPENERS[process.platform] ?? ['xdg-open'];
  const opener = spawn(command, [...args, new URL(url).href], { stdio: 'ignore', detached: true });
  opener.on('error', (error) => console.error(`No browser could be opened for ${url}:`, error.message));
  opener.unref();
}
