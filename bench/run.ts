import { test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import type { Figures, Measurement } from './measurement';
import { MEASUREMENTS } from './measurements';

const ROUNDS = 9;

function median(values: readonly number[]): number {
  return values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN;
}

function describe({ name, aims }: Measurement, rounds: readonly Figures[]): string {
  const lines = Object.entries(aims).map(([figure, { atMost, unit }]) => {
    const value = median(rounds.map((round) => round[figure] ?? Number.NaN));
    const number = value.toFixed(unit === 'ms' ? 0 : 2).padStart(6);
    const verdict = value <= atMost ? '' : ', MISSED';
    return `  ${figure.padEnd(26)} ${number} ${unit.padEnd(6)}  (aim: at most ${atMost}${verdict})`;
  });
  return [name, ...lines].join('\n');
}

test('bench', async () => {
  const service = await startTestService();
  const series = await Promise.all(
    MEASUREMENTS.filter(({ name }) => name.includes(process.env.QUILLMOOR_BENCH ?? '')).map(
      async (measurement) => {
        const rounds: Figures[] = [];
        return { measurement, rounds, measure: await measurement.prepare(service) };
      },
    ),
  );
  // In turn, so that a busy moment of the machine falls on all of them.
  for (let round = 0; round < ROUNDS; round++) {
    for (const { measurement, measure, rounds } of series) {
      if (round < (measurement.rounds ?? ROUNDS)) rounds.push(await measure());
    }
  }
  console.log(`Medians of up to ${ROUNDS} rounds, without a screen (headless)`);
  for (const { measurement, rounds } of series) console.log(describe(measurement, rounds));
});
