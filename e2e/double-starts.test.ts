/*
 * Repeats a race between application starts. Each round launches one instance, kills it at a
 * random moment within its startup, and launches three more at once, of which exactly one may stay
 * and show a window.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { patience } from './patience.mjs';
import { ROUNDS } from './rounds';

/** Longer than the application takes to start. */
const LATEST_KILL_MS = 1500;

test('of several simultaneous starts exactly one shows its window, whenever the previous application was killed', {
  timeout: ROUNDS * 5 * patience(),
}, async () => {
  const quillmoor = install((await startTestService()).origin);
  for (let round = 1; round <= ROUNDS; round++) {
    // Odd rounds kill without warning, and even rounds use a signal that the application can
    // handle.
    const signal = round % 2 ? 'SIGKILL' : 'SIGTERM';
    const moment = Math.round(Math.random() * LATEST_KILL_MS);
    const before = quillmoor.launch();
    await wait(moment);
    before.kill(signal);

    const starts = Array.from({ length: 3 }, () => quillmoor.launch());
    // A running process has the exit code null. The default sort compares as text and puts "0"
    // before "null", so two finished starts and one running give [0, 0, null].
    const exitCodes = () => starts.map(({ exitCode }) => exitCode).sort();
    const what = `round ${round}, ${signal} after ${moment} ms`;
    await expect.poll(exitCodes, { message: what }).toEqual([0, 0, null]);
    // 0, or null if it was killed by a signal before it had installed its signal handlers.
    expect([0, null], what).toContain(before.exitCode);
    const { browser } = await quillmoor.startedAgain();
    expect(
      browser.contexts().flatMap((context) => context.pages()),
      what,
    ).toHaveLength(1);
    // Ends the surviving instance, which would otherwise make every start of the next round give
    // way.
    for (const start of starts) start.kill('SIGKILL');
  }
});
