/*
 * Shows one deck as a list item, with its identity, format, age, starting card and description as
 * far as the deck has them. The buttons depend on the callbacks alone: `DecksTab` passes them for
 * the player's own decks, and without them the row is read-only.
 */
import type { Deck } from '#shared/api/decks';
import { constructedFormatsOf, deckStartKind } from '#shared/cards/deck-rules';
import { relativeTime } from '#shared/lib/dates';
import { DeckIdentityChips } from '../../../play/decks/deck-identity-chips';
import { anchorLine } from './deck-anchor';

interface DeckRowProps {
  deck: Deck;
  /** Like `onDelete`, only for the player's own decks. */
  onEdit?: () => void;
  onDelete?: () => void;
}

export function DeckRow({ deck, onEdit, onDelete }: DeckRowProps) {
  const { gameType, name, description, identity, formatId, anchorName, startValue, updatedAt } = deck;
  // A deck without a format, or with one that its game doesn't list, finds nothing here and is
  // shown as "Any format".
  const format = constructedFormatsOf(gameType).find(({ id }) => id === formatId);
  // Null for games without a starting card. The line about the card needs both this and a card
  // name.
  const kind = deckStartKind(gameType);
  return (
    <li className="qlmr-own-deck">
      <header>
        <h3>{name}</h3>
        {onEdit && (
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-label={`Edit ${name}`}
            onClick={onEdit}
          >
            Edit
          </button>
        )}
        {onDelete && (
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            data-accent="red"
            aria-label={`Delete ${name}`}
            onClick={onDelete}
          >
            Delete
          </button>
        )}
      </header>
      {identity.length > 0 && <DeckIdentityChips gameType={gameType} identity={identity} />}
      <p>
        {format?.name ?? 'Any format'} · Updated {relativeTime(updatedAt)}
      </p>
      {kind && anchorName && <p>{anchorLine(kind, anchorName, startValue)}</p>}
      {description && <p>{description}</p>}
    </li>
  );
}
