import type { PlayerRecord } from '#shared/api/players';
import type { FavoriteDeck } from '#shared/api/rankings';
import { DECK_LIMITS, normalizeDeckName } from '#shared/cards/deck-rules';
import type { GameType } from '#shared/games/game-types';
import { groupBy } from '#shared/lib/lists';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import type { Play, PlayedDeck } from '../matches/played-match';

interface DeckArchetype extends PlayedDeck {
  key: string;
  plays: readonly Play[];
  players: number;
}

/** Decks with the same normalized name count as one archetype, whoever built them. */
export const archetypeKeyOf = ({ seat }: Play): string | null =>
  seat.deck && (normalizeDeckName(seat.deck.name) || null);

export const playersOf = (plays: readonly Play[]) => new Set(plays.map(({ seat }) => seat.player)).size;

/** Deck archetypes of the card games. An archetype is public once several players have played it. */
export function archetypes({ use }: Ground) {
  const { playsIn, playsOf, figure } = use(matchBook);

  function archetypesIn(plays: readonly Play[]): DeckArchetype[] {
    return [...groupBy(plays, archetypeKeyOf)].flatMap(([key, own]) => {
      const deck = own[0]?.seat.deck;
      return key && deck ? [{ ...deck, key, plays: own, players: playersOf(own) }] : [];
    });
  }
  const isPublic = ({ players }: DeckArchetype) => players >= DECK_LIMITS.publicMinPlayers;

  const publicKeys = (game: GameType): ReadonlySet<string> =>
    figure(
      `public decks of ${game}`,
      () =>
        new Set(
          archetypesIn(playsIn(game))
            .filter(isPublic)
            .map(({ key }) => key),
        ),
    );

  return {
    publicIn: (plays: readonly Play[]) => archetypesIn(plays).filter(isPublic),
    isPublicKey: (game: GameType, key: string) => publicKeys(game).has(key),

    /** The player's most played deck. Its name is only included when the archetype is public. */
    favoriteOf(player: PlayerRecord, gameType: GameType): FavoriteDeck | null {
      const own = archetypesIn(playsOf(player, { gameType }));
      const [favorite] = own.sort((a, b) => b.plays.length - a.plays.length);
      if (!favorite) return null;
      const { key, name, identity } = favorite;
      return { ...(publicKeys(gameType).has(key) && { key, name }), identity: [...identity] };
    },
  };
}
