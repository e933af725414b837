import { useEffect } from 'react';
import { TcgGameSummary } from '#shared/api/cards';
import { list } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { callService } from '../../core/api/call-service';
import { useLoad } from '../../core/async/use-load';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { TCG_GAME_SLUGS } from '../games/game-packs';
import { useHeroContentStore } from '../heroes/hero-content-store';
import type { CodexGame } from './codex-games';

/** How much there is of the game, if that is known. */
export function CountBadge({ game }: { game: CodexGame }) {
  const heroCount = useHeroContentStore((store) => store.roster.length);
  const { value: cardGames, load } = useLoad(() => callService('/api/tcg/games', list(TcgGameSummary)));
  useEffect(load, [load]);

  if (game === 'DICE_THRONE') return heroCount > 0 && <TicketButton>{heroCount} HEROES</TicketButton>;
  const cardGame = cardGames?.find(({ id }) => id === ownValue(TCG_GAME_SLUGS, game));
  return cardGame && <TicketButton>{cardGame.cardCount.toLocaleString()} CARDS</TicketButton>;
}
