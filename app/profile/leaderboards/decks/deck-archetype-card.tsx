/*
 * Shows one deck archetype as a card with its share, win rate, games and pilots. The whole card is
 * a single button that passes the archetype's key to `onOpen`.
 */
import type { DeckMetaRow } from '#shared/api/deck-meta';
import type { GameType } from '#shared/games/game-types';
import { countText } from '#shared/lib/texts';
import { shareDelta } from '#shared/stats/deck-meta';
import { DeckIdentityChips } from '../../../play/decks/deck-identity-chips';
import { winRateColor } from '../../pieces/win-rate-tones';
import './decks.css';

/** Smaller changes of the share aren't shown, because they are likely to be random. */
const NOTABLE_POINTS = 1;

interface DeckArchetypeCardProps {
  game: GameType;
  deck: DeckMetaRow;
  onOpen: (key: string) => void;
}

export function DeckArchetypeCard({ game, deck, onOpen }: DeckArchetypeCardProps) {
  // `wins` and `losses` aren't printed; they only decide the colour of the win rate.
  const { key, name, identity, share, winRate, wins, losses, games, players } = deck;
  // A missing change counts as 0 and so shows no arrow. The limit itself is included in both
  // directions: 1 shows the upward arrow, -1 the downward one, and 0.9 neither.
  const delta = shareDelta(deck) ?? 0;
  return (
    <button type="button" className="qlmr-deck-card" onClick={() => onOpen(key)}>
      <DeckIdentityChips gameType={game} identity={identity} />
      <strong>{name}</strong>
      <span className="qlmr-deck-card__share">
        {share}% {delta >= NOTABLE_POINTS && <span className="is-up">▲</span>}
        {delta <= -NOTABLE_POINTS && <span className="is-down">▼</span>}
      </span>
      <span className="qlmr-deck-card__rate" style={{ color: winRateColor(wins, losses) }}>
        {winRate}%
      </span>
      <small>{countText(games, 'game')}</small>
      <small>{countText(players, 'pilot')}</small>
    </button>
  );
}
