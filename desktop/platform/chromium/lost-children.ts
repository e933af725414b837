import { createInterface } from 'node:readline';
import type { Readable } from 'node:stream';
import type { LostProcess } from '../platform';

/** The browser's log lines about crashed helper processes. Its debugging protocol reports only crashed pages. */
const NOTES = [
  { type: 'GPU', note: /GPU process exited unexpectedly: exit_code=(-?\d+)/ },
  { type: 'Utility', note: /Network service crashed or was terminated/ },
];

/** Calls back for each helper process of the browser that has crashed. */
export function watchChildren(log: Readable, callback: (lost: LostProcess) => void): void {
  createInterface(log).on('line', (line) => {
    for (const { type, note } of NOTES) {
      const found = note.exec(line);
      if (found) callback({ kind: 'child', type, reason: 'crashed', exitCode: Number(found[1] ?? -1) });
    }
  });
}
