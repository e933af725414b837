/*
 * Defines the card restrictions and which of them each format preset turns on at first. Presets
 * without an entry, and unknown values, start with none.
 */
import { ownValue } from '#shared/lib/records';
import type { FormatPresetId } from './format-config';

/** Restrictions on cards that an organizer can turn on. */
export const CARD_RULES = ['no_promo', 'no_mythic', 'no_buh_bye', 'no_duplicates', 'standard_only'] as const;
export type CardRule = (typeof CARD_RULES)[number];

const DEFAULT_RULES: Readonly<Partial<Record<FormatPresetId, readonly CardRule[]>>> = {
  b3b1_ranked: CARD_RULES,
  teams_2v2: CARD_RULES,
  lockout: CARD_RULES,
  lockout_national: CARD_RULES,
  bring4_play4: CARD_RULES,
  mythic_lockout: CARD_RULES.filter((rule) => rule !== 'no_mythic'),
};

export function defaultCardRules(preset: unknown): CardRule[] {
  // A new array each time, since several presets share the same list.
  return [...(ownValue(DEFAULT_RULES, preset) ?? [])];
}
