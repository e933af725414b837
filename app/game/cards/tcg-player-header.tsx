/*
 * Adds the facts of a card match to the general player header: the deck on one line, and format,
 * ranking and length on the next. An empty seat has no deck and gets a dash.
 */
import type { GamePlayer, GameState } from '#shared/api/game-state';
import { ownValue } from '#shared/lib/records';
import { DeckIdentityChips } from '../../play/decks/deck-identity-chips';
import { PlayerHeader } from '../hud/player-header';

const MATCH_LENGTH_SHORT_LABELS = { bo1: 'Bo1', bo3: 'Bo3' } as const;

const matchLengthLabel = (length: string) => ownValue(MATCH_LENGTH_SHORT_LABELS, length) ?? length;

interface TcgPlayerHeaderProps {
  /** Null while the seat is empty. */
  player: GamePlayer | null;
  isMe?: boolean;
  formatName: string | undefined;
  match: GameState;
}

/** A player's name, the rules of the match and the deck they play. */
export function TcgPlayerHeader({ player, isMe = false, formatName, match }: TcgPlayerHeaderProps) {
  const { gameType, matchLength, ranked } = match;
  // Stays undefined or empty when the match has no length, and is then filtered out below.
  const length = matchLength && matchLengthLabel(matchLength);
  // Filtering before joining avoids a trailing separator. `Modern`, ranked, `bo3` gives `Modern ·
  // Ranked · Bo3`; without a length it ends at `Ranked`.
  const facts = [formatName ?? '—', ranked ? 'Ranked' : 'Casual', length].filter(Boolean);
  const deck = player?.deck;
  return (
    <PlayerHeader {...{ player, isMe }}>
      <p>
        Deck: {deck?.name || '—'} {deck && <DeckIdentityChips gameType={gameType} identity={deck.identity} />}
      </p>
      <p>Format: {facts.join(' · ')}</p>
    </PlayerHeader>
  );
}
