import { createInterface } from 'node:readline';
import type { Readable } from 'node:stream';
import type { LostProcess } from '../platform';

/** What the browser writes down when it has lost one. It tells of pages alone in any other way. */
const NOTES = [
  { type: 'GPU', note: /GPU process exited unexpectedly: exit_code=(-?\d+)/ },
  { type: 'Utility', note: /Network service crashed or was terminated/ },
];

/** Calls back with each process that the browser has lost of those that work for it. */
export function watchChildren(log: Readable, callback: (lost: LostProcess) => void): void {
  createInterface(log).on('line', (line) => {
    for (const { type, note } of NOTES) {
      const found = note.exec(line);
      if (found) callback({ kind: 'child', type, reason: 'crashed', exitCode: Number(found[1] ?? -1) });
    }
  });
}
