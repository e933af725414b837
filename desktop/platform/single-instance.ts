import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { connect, createServer, type Server } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { createInterface } from 'node:readline';
import { text } from 'node:stream/consumers';
import type { Unsubscribe } from './platform';

const TAKEN = 'taken';

/** Outside the data directory: a start that finds another instance must touch nothing in there. */
function socketOf(dataDir: string): string {
  const name = createHash('sha256').update(resolve(dataDir)).digest('hex').slice(0, 32);
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  const { XDG_RUNTIME_DIR: runtimeDir = '' } = process.env;
  // Shells of another user and some containers name a folder that isn't there.
  return join(existsSync(runtimeDir) ? runtimeDir : tmpdir(), name);
}

/** Called on another start; that one ends as soon as the call has. */
type OnSecondStart = (args: string[]) => Promise<void>;

function listen(socket: string, onSecondStart: OnSecondStart): Promise<Server | null> {
  return new Promise((listening, reject) => {
    const server = createServer((connection) => {
      connection.on('error', () => {
        // The other process did not wait for the answer.
      });
      createInterface(connection).once('line', async (args) => {
        try {
          await onSecondStart(JSON.parse(args));
        } catch (error) {
          console.error('A second start came to nothing:', error);
        }
        connection.end(TAKEN);
      });
    });
    server.on('error', (error: NodeJS.ErrnoException) =>
      error.code === 'EADDRINUSE' ? listening(null) : reject(error),
    );
    server.listen(socket, () => listening(server.unref()));
  });
}

/** Answers whether the other process took the start over, which it can't do any more once it ends. */
async function handOver(socket: string, args: readonly string[]): Promise<boolean> {
  const connection = connect(socket);
  connection.write(`${JSON.stringify(args)}\n`);
  return (await text(connection).catch(() => '')) === TAKEN;
}

/**
 * Makes this process the only one that works on the data directory, and answers the function that gives it up.
 * Answers null when another process has it: that one then learns of this start and its arguments.
 */
export async function claimDataDir(
  dataDir: string,
  args: readonly string[],
  onSecondStart: OnSecondStart,
): Promise<Unsubscribe | null> {
  const socket = socketOf(dataDir);
  for (;;) {
    const server = await listen(socket, onSecondStart);
    if (server) return () => void server.close();
    if (await handOver(socket, args)) return null;
    // A process that was killed left its socket behind.
    await rm(socket, { force: true });
  }
}
