/**
 * Builds guest names from two lists of 16 by shifting the surnames one place further after each
 * pass through the first names.
 */
const FIRST_NAMES = [
  'Ada',
  'Bram',
  'Cleo',
  'Dario',
  'Edda',
  'Finn',
  'Greta',
  'Hugo',
  'Ines',
  'Jonas',
  'Kira',
  'Linus',
  'Mina',
  'Nils',
  'Odile',
  'Piet',
] as const;

const SURNAMES = [
  'Ashdown',
  'Brackwater',
  'Coldwell',
  'Drummond',
  'Eastlake',
  'Fairweather',
  'Greenhalgh',
  'Holloway',
  'Inkpen',
  'Jessop',
  'Kettering',
  'Larkspur',
  'Merriweather',
  'Nightingale',
  'Oakenfull',
  'Pennyfeather',
] as const;

/** An invented name for a guest. The first 256 are different. */
export function guestName(index: number): string {
  // Index 0 gives Ada Ashdown, 16 gives Ada Brackwater, and 256 is Ada Ashdown again.
  const first = FIRST_NAMES[index % FIRST_NAMES.length];
  const row = Math.floor(index / FIRST_NAMES.length);
  return `${first} ${SURNAMES[(index + row) % SURNAMES.length]}`;
}
