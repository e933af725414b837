import { createHash } from 'node:crypto';
import { closeSync, constants, openSync, rmSync } from 'node:fs';
import { createServer, type Server, type Socket } from 'node:net';
import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import type { Unsubscribe } from './platform';

/** Where the process that works on a folder is reached. The folder itself stays untouched. */
export function addressFor(dir: string): string {
  const name = createHash('sha256').update(resolve(dir)).digest('hex').slice(0, 32);
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  // Linux keeps an address that begins like this out of the file system, and so frees it with its process.
  if (process.platform === 'linux') return `\0${name}`;
  return join(homedir(), 'Library/Caches', name);
}

/** Opens the file for this process alone, until that ends. Answers null while another one has it. */
function lock(path: string): Unsubscribe | null {
  // Known to macOS, but not by name to Node.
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
 * Takes an address that one process at a time can have, and answers the function that gives it up. Answers null
 * while another process has it. However a process ends, its address is free from then on.
 */
export async function takeAddress(
  address: string,
  onConnection: (connection: Socket) => void,
): Promise<Unsubscribe | null> {
  let unlock = () => {};
  if (process.platform === 'darwin') {
    // An address is a file there, which its process leaves behind when it is killed.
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
