import { useState } from 'react';
import type { Deck } from '#shared/api/decks';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { DeckRequestError, deleteDeck } from '../../../play/decks/deck-client';
import { isTooFast, saveTooFastMessage } from './save-too-fast';

interface DeleteDeckDialogProps {
  deck: Deck;
  onClose: () => void;
  onDeleted: () => void;
}

export function DeleteDeckDialog({ deck, onClose, onDeleted }: DeleteDeckDialogProps) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  async function remove() {
    setBusy(true);
    setError(null);
    try {
      await deleteDeck(deck.id);
      onDeleted();
    } catch (failure) {
      // It was deleted in another window.
      if (failure instanceof DeckRequestError && failure.status === 404) return onDeleted();
      setBusy(false);
      setError(
        isTooFast(failure)
          ? saveTooFastMessage(failure.retryAfter)
          : 'Failed to delete deck. Please try again.',
      );
    }
  }
  return (
    <ConfirmDialog
      title={`Delete ${deck.name}?`}
      confirmLabel="Delete"
      busy={isBusy}
      error={error}
      onConfirm={() => void remove()}
      onCancel={onClose}
    />
  );
}
