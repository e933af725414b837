/*
 * Builds short sentences about decks and formats from rows counted elsewhere. The deck highlights,
 * the rising deck and the top format are picked independently, then put in a fixed order. Picks
 * that find nothing drop out, so the result can be empty.
 */
import { round1 } from '#shared/lib/numbers';
import { alphabetical, mostFirst, sortedBy } from '#shared/lib/sorting';
import { type FormatRow, type MetaRow, metaHighlights, shareDelta } from './deck-meta';

/** The minimum growth, in percentage points, to mention a deck. */
const RISING_POINTS = 2;

function risingDeck(decks: readonly MetaRow[]) {
  // An unknown change counts as 0 and so stays below the threshold; a change of exactly 2 is
  // enough.
  const rising = decks
    .map((deck) => ({ name: deck.name, games: deck.games, delta: shareDelta(deck) ?? 0 }))
    .filter(({ delta }) => delta >= RISING_POINTS);
  return sortedBy(rising, mostFirst('delta'), mostFirst('games'), alphabetical('name'))[0];
}

function mostPlayedFormat(formats: readonly Pick<FormatRow, 'name' | 'players'>[]) {
  const played = formats.filter(({ players }) => players > 0);
  return sortedBy(played, mostFirst('players'), alphabetical('name'))[0];
}

/** Up to four sentences that summarise the statistics of decks and formats. */
export function metaInsights({
  decks,
  formats = [],
}: {
  decks: readonly MetaRow[];
  formats?: readonly Pick<FormatRow, 'name' | 'players'>[];
}): string[] {
  const { mostPlayed, highestWinRate } = metaHighlights(decks);
  const rising = risingDeck(decks);
  const format = mostPlayedFormat(formats);
  // Picks without a result leave a value that isn't a string, which the filter removes. A deck
  // that leads in both play and win rate is mentioned once, as most played.
  return [
    mostPlayed && `${mostPlayed.name} is the most played deck at ${round1(mostPlayed.share)}%.`,
    highestWinRate &&
      highestWinRate.key !== mostPlayed?.key &&
      `${highestWinRate.name} has the highest win rate at ${round1(highestWinRate.winRate)}%.`,
    rising && `${rising.name} is gaining popularity (+${rising.delta} pts).`,
    format && `${format.name} is the most played format.`,
  ].filter((sentence) => typeof sentence === 'string');
}
