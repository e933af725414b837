import { connect, type Socket } from 'node:net';
import { createInterface } from 'node:readline';
import { text } from 'node:stream/consumers';
import { addressFor, takeAddress } from './own-address';
import type { Unsubscribe } from './platform';

/** What the first process says on hearing of another start, and once it has seen to it. */
const HEARD = 'heard ';
const TAKEN = 'taken';

/** Far longer than a process needs that is able to hear at all. */
const PATIENCE_MS = 5000;

/** Called on another start; that one ends as soon as the call has. */
type OnSecondStart = (args: string[]) => Promise<void>;

function takeOver(connection: Socket, onSecondStart: OnSecondStart): void {
  const lines = createInterface(connection);
  // It passes the connection's errors on.
  lines.on('error', () => {
    // The other process did not wait for the answer.
  });
  lines.once('line', async (args) => {
    connection.write(HEARD);
    try {
      await onSecondStart(JSON.parse(args));
    } catch (error) {
      console.error('A second start came to nothing:', error);
    }
    connection.end(TAKEN);
  });
}

/** Answers whether the other process took the start over, which it can't do any more once it ends. */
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
 * Makes this process the only one that works on the data directory, and answers the function that gives it up.
 * Answers null when another process has it: that one then learns of this start and its arguments.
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
