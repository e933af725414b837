/*
 * Turns format settings into English: single values into labels, and a whole config into a
 * sentence or two. Both paths tolerate values outside the declared types, falling back to words
 * made from the key or to a general phrase. The structure in the summary goes through the same
 * labels, so the wording agrees in both places.
 */
import { hasOwnKey, ownValue, recordOf } from '#shared/lib/records';
import { countText, wordsOfKey, writtenText } from '#shared/lib/texts';
import type { FormatConfigV2, HeroRule, PickReveal, Seeding, Structure } from './format-config';

/**
 * Each `Record` covers a whole union, so a new structure or hero rule doesn't compile until it has
 * a label.
 */
interface FieldLabels {
  structure: Record<Structure, string>;
  seeding: Record<Seeding, string>;
  teamSize: Record<FormatConfigV2['teamSize'], string>;
  heroRule: Record<HeroRule, string>;
  pickReveal: Record<PickReveal, string>;
  gamesPerMatch: Record<FormatConfigV2['gamesPerMatch'], string>;
}

/** Labels for the values of a format's fields, for organizers. */
export const FORMAT_FIELD_LABELS: Readonly<FieldLabels> = {
  structure: {
    swiss: 'Swiss',
    single_elim: 'Single elimination',
    swiss_topcut: 'Swiss + top cut',
    groups_topcut: 'Groups + top cut',
  },
  seeding: { random: 'Random', registration: 'Registration order' },
  teamSize: { 1: '1 player', 2: '2-player teams' },
  heroRule: {
    single: 'One hero',
    bring_ban: 'Bring & ban',
    lockout: 'Lockout',
    play_all: 'Play all',
    open: 'Open',
  },
  pickReveal: { sequential: 'One at a time', hidden: 'Hidden until both pick' },
  gamesPerMatch: { 1: 'Best of 1', 3: 'Best of 3' },
};

export function formatFieldLabel(field: unknown, value: unknown): string {
  // Only own keys count. Otherwise a field such as 'toString' would find an inherited function
  // instead of a table of labels.
  const labels: Record<string, string> = hasOwnKey(FORMAT_FIELD_LABELS, field)
    ? FORMAT_FIELD_LABELS[field]
    : {};
  // Object keys are strings, so a number is written out first: `teamSize` 2 finds the label under
  // '2'. A value without a label, such as 'double_elim', becomes "Double elim".
  return ownValue(labels, writtenText(value)) ?? wordsOfKey(value);
}

/** A short summary of the format for players who consider joining. */
export function formatSummarySentence(config: FormatConfigV2): string {
  const format = recordOf(config);
  const parts = [
    formatFieldLabel('structure', format.structure),
    swissRoundsText(format),
    format.gamesPerMatch === 3 ? 'best of 3' : 'best of 1',
  ];
  // Starts with a space because it is appended directly to the hero sentence.
  const teams = format.teamSize === 2 ? ' 2-player teams.' : '';
  return `${parts.filter((part) => part !== '').join(', ')}. ${heroSentence(format)}${teams}`;
}

/**
 * Returns an empty text, which the caller filters out, for 'auto' and for structures without Swiss
 * rounds. Writing `!(swissRounds > 0)` instead of `swissRounds <= 0` also rejects NaN.
 */
function swissRoundsText({ structure, swissRounds }: Partial<FormatConfigV2>): string {
  const hasSwiss = structure === 'swiss' || structure === 'swiss_topcut';
  if (!hasSwiss || typeof swissRounds !== 'number' || !(swissRounds > 0)) return '';
  return countText(swissRounds, 'round');
}

function heroSentence({ heroRule, bring, ban }: Partial<FormatConfigV2>): string {
  switch (heroRule) {
    case 'bring_ban':
      return `Bring ${writtenText(bring)}, ban ${writtenText(ban)}.`;
    case 'single':
      return 'One hero per player.';
    case 'lockout':
      return 'Heroes lock out after use.';
    case 'play_all':
      return `Play all ${writtenText(bring)} heroes.`;
    // Covers 'open' as well as missing and unknown rules.
    default:
      return 'Any hero.';
  }
}
