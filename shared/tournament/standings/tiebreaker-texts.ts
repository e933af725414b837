/*
 * Turns tiebreaker keys into texts for players, in the order of the keys: an unknown key gets no
 * long text, but a short label made from the key itself.
 */
import { listOf } from '#shared/lib/lists';
import { ownValue } from '#shared/lib/records';
import { wordsOfKey } from '#shared/lib/texts';
import type { Tiebreaker } from '#shared/tournament/formats/format-config';

/**
 * The type demands both texts for each tiebreaker, so a new one doesn't compile until it is
 * described here.
 */
const TEXTS: Readonly<Record<Tiebreaker, { long: string; short: string }>> = {
  h2h: { long: 'Head-to-head', short: 'Head-to-head' },
  median_buchholz: {
    long: "Median Buchholz (opponents' strength, best and worst dropped)",
    short: 'Median Buchholz',
  },
  buchholz: { long: "Buchholz (opponents' strength)", short: 'Buchholz' },
  health_diff: { long: 'Health difference', short: 'Health diff' },
  wins: { long: 'Total wins', short: 'Wins' },
};

/** Explanations of the tiebreakers for players. Unknown ones are left out. */
export function describeTiebreakers(keys: readonly unknown[]): string[] {
  // An unknown key becomes an empty list, which `flatMap` drops, so the answer can be shorter than
  // `keys`.
  return listOf(keys).flatMap((key) => ownValue(TEXTS, key)?.long ?? []);
}

export function tiebreakerShortLabel(key: unknown): string {
  return ownValue(TEXTS, key)?.short ?? wordsOfKey(key);
}

export function describeTiebreakersShort(keys: readonly unknown[]): string[] {
  // Unlike the long texts, these match `keys` one to one.
  return listOf(keys).map(tiebreakerShortLabel);
}
