const COMBINING_MARKS = /[\u0300-\u036f]/g;

/** Text as it is compared in searches: lower case and without accents, so "pokemon" finds "Pokémon". */
export function foldText(text: string): string {
  return text.normalize('NFKD').replace(COMBINING_MARKS, '').toLowerCase();
}
