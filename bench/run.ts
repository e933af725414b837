/*
 * Runs each measurement as a test and prints its medians next to its aims. A test starts a
 * service, lets the measurement prepare itself, collects the rounds one after another and hands
 * them to `describe`. Figures with one value and figures with a value per place take the same way,
 * since `placesOf` turns both into records. A missed aim appears in the text but doesn't fail the
 * test.
 */
import { test } from 'vitest';
import { patience } from '../e2e/patience.mjs';
import { startTestService } from '../service/testing/visitors';
import type { Figures, Measurement } from './measurement';
import { MEASUREMENTS } from './measurements';

const ROUNDS = 9;

function median(values: readonly number[]): number {
  // Nine rounds give index 4, three give index 1. An even number takes the upper of the two middle
  // values, and none at all gives NaN.
  return values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN;
}

/** The median of all rounds for each place, slowest first. */
function byPlace(rounds: readonly Figures[], name: string): { place: string; value: number }[] {
  // The first round decides which places are reported. A place that a later round lacks counts as
  // NaN there.
  const [first = {}] = rounds.map((round) => placesOf(round[name]));
  return Object.keys(first)
    .map((place) => ({
      place,
      value: median(rounds.map((round) => placesOf(round[name])[place] ?? Number.NaN)),
    }))
    .sort((one, other) => other.value - one.value);
}

function placesOf(figure: Figures[string] = Number.NaN): Readonly<Record<string, number>> {
  return typeof figure === 'number' ? { '': figure } : figure;
}

function describe({ name, aims }: Measurement, rounds: readonly Figures[]): string {
  const lines = Object.entries(aims).flatMap(([figure, { atMost, unit }]) => {
    const text = (value: number) => `${value.toFixed(unit === 'ms' ? 0 : 2).padStart(6)} ${unit.padEnd(6)}`;
    const places = byPlace(rounds, figure);
    // Written as a negation so that NaN counts as missed; `value > atMost` would let it pass.
    const missed = places.filter(({ value }) => !(value <= atMost));
    const verdict = missed.length === 0 ? '' : ', MISSED';
    return [
      `  ${figure.padEnd(26)} ${text(places[0]?.value ?? Number.NaN)}  (aim: at most ${atMost}${verdict})`,
      ...missed.filter(({ place }) => place).map(({ place, value }) => `    ${text(value)} ${place}`),
    ];
  });
  return [name, ...lines].join('\n');
}

// Sequential, each with its own service: another application running at the same time would distort the results.
test.each(MEASUREMENTS.filter(({ name }) => name.includes(process.env.QUILLMOOR_BENCH ?? '')))(
  '$name',
  async (measurement) => {
    const service = await startTestService();
    const measure = await measurement.prepare(service);
    const rounds: Figures[] = [];
    while (rounds.length < (measurement.rounds ?? ROUNDS)) rounds.push(await measure());
    console.log(describe(measurement, rounds));
  },
  // Ends a measurement that hangs, so that the others still run.
  20 * patience(),
);
