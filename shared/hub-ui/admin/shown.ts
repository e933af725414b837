import type { Visit } from '#shared/hub-ui/hub';

/**
 * Which of its lists a section shows stands in the address, word by word, so that Back and a reload bring the same
 * one. The visit goes on meanwhile, with all that was opened and typed.
 */
export function tellShown({ host, place }: Visit, ...words: readonly string[]): void {
  host.navigate(place.tab, place.view || null, { id: words.filter(Boolean).join(' ') || null });
}

/** The one of these that the address named when the section was opened. */
export function shownAtFirst<Word extends string>(
  { place }: Visit,
  words: readonly Word[],
  otherwise: Word,
): Word {
  const named = place.id.split(' ');
  return words.find((word) => named.includes(word)) ?? otherwise;
}
