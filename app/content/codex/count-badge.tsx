/*
 * Shows how much content a game has in the banner. Heroes are counted from the roster in the
 * store, cards by asking the service for its list of games.
 */
import { TcgGameSummary } from '#shared/api/cards';
import { hasHeroes } from '#shared/games/has-heroes';
import { groupDigits } from '#shared/lib/numbers';
import { list } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import type { OnlineGame } from '../games/game-lists';
import { TCG_GAME_SLUGS } from '../games/game-packs';
import { useHeroContentStore } from '../heroes/hero-content-store';

/** The number of heroes or cards of the game. Nothing until it is known. */
export function CountBadge({ game }: { game: OnlineGame }) {
  const heroCount = useHeroContentStore((store) => store.roster.length);
  // Hooks can't be called conditionally, so this is requested for Dice Throne as well.
  const { answer: cardGames } = useAnswer('games', (signal) =>
    callService('/api/tcg/games', list(TcgGameSummary), { signal }),
  );

  if (hasHeroes(game)) return heroCount > 0 && <TicketButton>{heroCount} HEROES</TicketButton>;
  // The service uses its own ids, so the game is translated first. Without a match nothing is
  // rendered; a count of 1234 reads "1,234 CARDS".
  const cardGame = cardGames?.find(({ id }) => id === ownValue(TCG_GAME_SLUGS, game));
  return cardGame && <TicketButton>{groupDigits(cardGame.cardCount)} CARDS</TicketButton>;
}
