import { createHash } from 'node:crypto';
import { rm } from 'node:fs/promises';
import { connect, createServer, type Server } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { json } from 'node:stream/consumers';
import type { Unsubscribe } from './platform';

/** Outside the data directory: a start that finds another instance must touch nothing in there. */
function socketOf(dataDir: string): string {
  const name = createHash('sha256').update(resolve(dataDir)).digest('hex').slice(0, 32);
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  return join(process.env.XDG_RUNTIME_DIR || tmpdir(), name);
}

function listen(socket: string, onSecondStart: (args: string[]) => void): Promise<Server | null> {
  return new Promise((listening, reject) => {
    const server = createServer((connection) => {
      json(connection).then(
        (args) => onSecondStart(args as string[]),
        () => {
          // The other process ended before it had said everything.
        },
      );
    });
    server.on('error', (error: NodeJS.ErrnoException) =>
      error.code === 'EADDRINUSE' ? listening(null) : reject(error),
    );
    server.listen(socket, () => listening(server.unref()));
  });
}

/** Answers false when nobody listens any more. */
function handOver(socket: string, args: readonly string[]): Promise<boolean> {
  return new Promise((handedOver) => {
    const connection = connect(socket, () => connection.end(JSON.stringify(args), () => handedOver(true)));
    connection.on('error', () => handedOver(false));
  });
}

/**
 * Makes this process the only one that works on the data directory, and answers the function that gives it up.
 * Answers null when another process has it: that one then learns of this start and its arguments.
 */
export async function claimDataDir(
  dataDir: string,
  args: readonly string[],
  onSecondStart: (args: string[]) => void,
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
