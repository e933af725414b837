import { createHash } from 'node:crypto';
import { closeSync, constants, openSync, rmSync } from 'node:fs';
import { createServer, type Server, type Socket } from 'node:net';
import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import type { Unsubscribe } from './platform';

/**
 * The socket address of the process that uses this folder. It is derived from the path; nothing is written to the
 * folder.
 */
export function addressFor(dir: string): string {
  const name = createHash('sha256').update(resolve(dir)).digest('hex').slice(0, 32);
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  // A leading zero byte makes it an abstract socket, which has no file and disappears with its process.
  if (process.platform === 'linux') return `\0${name}`;
  return join(homedir(), 'Library/Caches', name);
}

/**
 * Locks a file until the returned function is called or the process exits. Returns null if another process holds the
 * lock.
 */
function lock(path: string): Unsubscribe | null {
  // macOS has this flag, but Node's `constants` don't contain it.
  const O_EXLOCK = 0x20;
  const { O_CREAT, O_RDWR, O_NONBLOCK } = constants;
  try {
    const file = openSync(path, O_CREAT | O_RDWR | O_NONBLOCK | O_EXLOCK, 0o600);
    return () => closeSync(file);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EAGAIN') return null;
    throw error;
  }
}

function listen(server: Server, address: string): Promise<boolean> {
  return new Promise((listening, reject) => {
    server.on('error', (error: NodeJS.ErrnoException) =>
      error.code === 'EADDRINUSE' ? listening(false) : reject(error),
    );
    server.listen(address, () => listening(true));
  });
}

/**
 * Listens on an address that only one process can use at a time. Returns the function that frees it, or null if another
 * process has it. The address also becomes free when the process crashes.
 */
export async function takeAddress(
  address: string,
  onConnection: (connection: Socket) => void,
): Promise<Unsubscribe | null> {
  let unlock = () => {};
  if (process.platform === 'darwin') {
    // On macOS the socket is a file, which remains if its process is killed. The lock shows whether the process still
    // runs.
    const locked = lock(`${address}.lock`);
    if (!locked) return null;
    rmSync(address, { force: true });
    unlock = locked;
  }
  const server = createServer(onConnection).unref();
  if (!(await listen(server, address))) return null;
  return () => {
    server.close();
    unlock();
  };
}
