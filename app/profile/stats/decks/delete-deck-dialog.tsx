/*
 * Asks for confirmation and then deletes the deck. The parent is told through `onDeleted` and
 * closes the dialog itself.
 */
import type { Deck } from '#shared/api/decks';
import { useTask } from '../../../core/async/use-task';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { DeckRequestError, deleteDeck } from '../../../play/decks/deck-client';
import { isTooFast, saveTooFastMessage } from './save-too-fast';

interface DeleteDeckDialogProps {
  deck: Deck;
  onClose: () => void;
  onDeleted: () => void;
}

export function DeleteDeckDialog({ deck, onClose, onDeleted }: DeleteDeckDialogProps) {
  const { isBusy, error, run } = useTask('Failed to delete deck. Please try again.');
  const remove = () =>
    run(async () => {
      // A deck that is already gone counts as success, so `onDeleted` still runs and removes it
      // from the list. Other failures are thrown again, which skips `onDeleted` and leaves the
      // dialog open.
      await deleteDeck(deck.id).catch((failure) => {
        // It was already deleted, e.g. in another window.
        if (failure instanceof DeckRequestError && failure.status === 404) return;
        throw new Error(isTooFast(failure) ? saveTooFastMessage(failure.retryAfter) : '');
      });
      onDeleted();
    });
  return (
    <ConfirmDialog
      label={`Delete ${deck.name}`}
      title={`Delete ${deck.name}?`}
      confirmLabel="Delete"
      busy={isBusy}
      error={error}
      onConfirm={() => void remove()}
      onCancel={onClose}
    />
  );
}
