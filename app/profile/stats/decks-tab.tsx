/*
 * Loads a player's decks and shows them one game at a time, or a placeholder, a failure with a
 * retry button or a privacy notice while there is no list to show. The loaded list becomes the
 * initial state of `DeckShelf`, which owns it from then on: saving and deleting change that local
 * state through the functions of `deck-shelf`, without loading the list again here. Each dialog is
 * mounted while its own state is set, and its callback updates the shelf before it closes the
 * dialog.
 */
import { useState } from 'react';
import type { Deck, DeckList } from '#shared/api/decks';
import { DECK_GAMES, type DeckGame } from '#shared/cards/deck-rules';
import { GAME_NAMES } from '../../content/games/game-names';
import { useAnswer } from '../../core/async/use-answer';
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { inPart } from '../../core/parts/in-part';
import { listDecks } from '../../play/decks/deck-client';
import { DeckRow } from './decks/deck-row';
import { firstDeckGame, withoutDeck, withSavedDeck } from './decks/deck-shelf';
import { DeleteDeckDialog } from './decks/delete-deck-dialog';
import './decks-tab.css';

const DeckEditorDialog = inPart(() => import('./decks/deck-editor-dialog'), 'DeckEditorDialog');

interface DecksTabProps {
  playerId: string;
  isOwnProfile: boolean;
}

/** A player's decks for card games. Only the player can change them. */
export function DecksTab({ playerId, isOwnProfile }: DecksTabProps) {
  const { answer, hasFailed, retry } = useAnswer(playerId || null, () => listDecks(playerId));
  // This return has to stay below `useAnswer`, because React needs the same hooks in the same
  // order on each render.
  if (!playerId) return null;
  if (answer?.private) {
    return (
      <section className="qlmr-decks-tab">
        <SectionHeading level={2}>Decks</SectionHeading>
        <EmptyState>This player keeps their decks private.</EmptyState>
      </section>
    );
  }
  // `DeckShelf` reads `list` just once, as its initial state. The key gives it fresh state when
  // another player's profile is shown, so decks and open dialogs don't carry over.
  if (answer) return <DeckShelf key={playerId} list={answer} isOwn={isOwnProfile} />;
  return (
    <section className="qlmr-decks-tab">
      <SectionHeading level={2}>Decks</SectionHeading>
      <DeckGames counts={{}} />
      {hasFailed ? (
        <FailedState onRetry={retry} retryLabel="Retry">
          Couldn’t load decks.
        </FailedState>
      ) : (
        <Skeleton height="6rem" />
      )}
    </section>
  );
}

interface DeckGamesProps extends Pick<DeckList, 'counts'> {
  chosen?: DeckGame;
  /** Missing until the decks are loaded. */
  onChoose?: (game: DeckGame) => void;
}

/**
 * Without `onChoose` the buttons are disabled, which is how they look before the decks are loaded.
 * A game without an entry in `counts` shows 0.
 */
function DeckGames({ counts, chosen, onChoose }: DeckGamesProps) {
  return (
    <div className="qlmr-decks-tab__games">
      {DECK_GAMES.map((game) => (
        <button
          key={game}
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          aria-pressed={game === chosen}
          disabled={!onChoose}
          onClick={() => onChoose?.(game)}
        >
          {GAME_NAMES[game]} ({counts[game] ?? 0})
        </button>
      ))}
    </div>
  );
}

function DeckShelf({ list, isOwn }: { list: DeckList; isOwn: boolean }) {
  const [shelf, setShelf] = useState(list);
  const [game, setGame] = useState(() => firstDeckGame(list));
  // Null keeps the editor closed, `'new'` opens it empty and a deck opens it for that deck.
  const [edited, setEdited] = useState<Deck | 'new' | null>(null);
  const [leaving, setLeaving] = useState<Deck | null>(null);
  const shown = shelf.decks.filter(({ gameType }) => gameType === game);
  // For the player's own profile the button appears in one place at a time: in the heading if
  // decks are shown, otherwise in the empty state. For other players this is `false`, which
  // renders nothing.
  const newDeck = isOwn && (
    <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => setEdited('new')}>
      + New Deck
    </button>
  );
  return (
    <section className="qlmr-decks-tab">
      <SectionHeading level={2} actions={shown.length > 0 && newDeck}>
        Decks
      </SectionHeading>
      <DeckGames counts={shelf.counts} chosen={game} onChoose={setGame} />
      {shown.length > 0 ? (
        <ul className="qlmr-decks-tab__list">
          {shown.map((deck) => (
            <DeckRow
              key={deck.id}
              deck={deck}
              {...(isOwn && { onEdit: () => setEdited(deck), onDelete: () => setLeaving(deck) })}
            />
          ))}
        </ul>
      ) : (
        <EmptyState action={newDeck}>No {GAME_NAMES[game]} decks yet</EmptyState>
      )}
      {edited && (
        <DeckEditorDialog
          deck={edited === 'new' ? null : edited}
          initialGame={game}
          onClose={() => setEdited(null)}
          onSaved={(saved) => {
            setShelf(withSavedDeck(shelf, saved));
            // Follows the deck to its game, since another one can be chosen in the editor. Someone
            // who starts from the first game and saves a deck for the second then sees the second.
            // `find` also narrows the wider game type of the deck to a `DeckGame`, and the current
            // game stays if there is no match.
            setGame(DECK_GAMES.find((one) => one === saved.gameType) ?? game);
            setEdited(null);
          }}
        />
      )}
      {leaving && (
        <DeleteDeckDialog
          deck={leaving}
          onClose={() => setLeaving(null)}
          onDeleted={() => {
            setShelf(withoutDeck(shelf, leaving));
            setLeaving(null);
          }}
        />
      )}
    </section>
  );
}
