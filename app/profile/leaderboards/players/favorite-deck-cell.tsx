/*
 * Shows a favorite deck as a dash, as plain text or as a button, depending on how much of the deck
 * is known.
 */
import type { FavoriteDeck } from '#shared/api/rankings';
import type { GameType } from '#shared/games/game-types';
import { DeckIdentityChips } from '../../../play/decks/deck-identity-chips';
import '../decks/decks.css';

interface FavoriteDeckCellProps {
  game: GameType;
  deck: FavoriteDeck | null;
  onOpenDeck?: (key: string) => void;
}

/** The player's most played deck. Links to the deck's statistics if they are public. */
export function FavoriteDeckCell({ game, deck, onOpenDeck }: FavoriteDeckCellProps) {
  // A null deck falls back to an empty object, so the checks below need no separate null case.
  const { key, name, identity = [] } = deck ?? {};
  // Either a name or an identity is enough to show something.
  if (identity.length === 0 && !name) return '—';
  const content = (
    <>
      <DeckIdentityChips gameType={game} identity={identity} /> {name}
    </>
  );
  if (!key || !onOpenDeck) return <span>{content}</span>;
  return (
    <button type="button" className="qlmr-deck-link" onClick={() => onOpenDeck(key)}>
      {content}
    </button>
  );
}
