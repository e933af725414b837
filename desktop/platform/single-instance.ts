import { connect, type Socket } from 'node:net';
import { createInterface } from 'node:readline';
import { text } from 'node:stream/consumers';
import { addressFor, takeAddress } from './own-address';
import type { Unsubscribe } from './platform';

/**
 * The first process answers `HEARD` when it has received the arguments of a second start, and `TAKEN` when it has
 * handled them.
 */
const HEARD = 'heard ';
const TAKEN = 'taken';

/** Much longer than a working process needs to answer. */
const PATIENCE_MS = 5000;

/** Handles a second start. The second process exits when this resolves. */
type OnSecondStart = (args: string[]) => Promise<void>;

function takeOver(connection: Socket, onSecondStart: OnSecondStart): void {
  const lines = createInterface(connection);
  // `readline` emits the connection's errors, too, and throws them if there is no listener.
  lines.on('error', () => {
    // The second process has disconnected without waiting for the answer.
  });
  lines.once('line', async (args) => {
    connection.write(HEARD);
    try {
      await onSecondStart(JSON.parse(args));
    } catch (error) {
      console.error('A second start could not be handled:', error);
    }
    connection.end(TAKEN);
  });
}

/** Passes the arguments to the first process. Returns false if that process exits before it has handled them. */
async function handOver(address: string, args: readonly string[]): Promise<boolean> {
  const connection = connect(address);
  const silence = new Error(
    'Quillmoor is running already, but does not answer: end it, then start it again.',
  );
  const patience = setTimeout(() => connection.destroy(silence), PATIENCE_MS);
  connection.once('data', () => clearTimeout(patience));
  connection.write(`${JSON.stringify(args)}\n`);
  try {
    return (await text(connection)) === HEARD + TAKEN;
  } catch (error) {
    if (error === silence) throw error;
    return false;
  } finally {
    clearTimeout(patience);
  }
}

/**
 * Makes this process the only one that uses the data directory, and returns the function that releases it. If another
 * process uses it, passes the arguments on to that process and returns null.
 */
export async function claimDataDir(
  dataDir: string,
  args: readonly string[],
  onSecondStart: OnSecondStart,
): Promise<Unsubscribe | null> {
  const address = addressFor(dataDir);
  for (;;) {
    const release = await takeAddress(address, (connection) => takeOver(connection, onSecondStart));
    if (release) return release;
    if (await handOver(address, args)) return null;
  }
}
