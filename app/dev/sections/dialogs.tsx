/*
 * Opens the kit's overlays from a row of buttons and from two dropdown menus. A single state value
 * says which dialog shows, and the dialogs are rendered inside AnimatePresence, which can keep a
 * closed one in the tree until its exit animation ends. Their conditions must therefore stay
 * inside it. Closing goes through one shared function that empties the state.
 */
import { AnimatePresence } from 'motion/react';
import { useState } from 'react';
import { wrapIndex } from '#shared/lib/lists';
import { TextField } from '../../core/kit/fields/text-field';
import { DropdownMenu } from '../../core/kit/menus/dropdown-menu';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';

const CARDS = ['Ember Fox', 'Tide Warden', 'Glass Golem'];

export function Dialogs() {
  // One value instead of a flag per dialog means that choosing Report in the card dialog replaces
  // that dialog with the confirmation. The values confirm and failed render the same
  // ConfirmDialog, and failed adds an error text.
  const [open, setOpen] = useState<'cards' | 'form' | 'confirm' | 'failed' | null>(null);
  // Kept here and not in the overlay, so closing and reopening the card dialog shows the card that
  // was last in view. It must stay within 0 to 2 for the three cards, or the heading would have no
  // text.
  const [index, setIndex] = useState(0);
  // Serves both confirming and cancelling, so Leave has no effect beyond closing. It does not lead
  // back to the card dialog that a confirmation may have been opened from.
  const close = () => setOpen(null);
  return (
    <div className="kit-page__row">
      <button type="button" className="qlmr-btn" onClick={() => setOpen('cards')}>
        Dialog with steps
      </button>
      <button type="button" className="qlmr-btn" onClick={() => setOpen('form')}>
        Form
      </button>
      <button type="button" className="qlmr-btn" onClick={() => setOpen('confirm')}>
        Confirmation
      </button>
      <button type="button" className="qlmr-btn" onClick={() => setOpen('failed')}>
        Failed confirmation
      </button>
      {(['left', 'right'] as const).map((align) => (
        <DropdownMenu
          key={align}
          label={`Menu ${align}`}
          trigger={`Menu ${align}`}
          triggerClassName="qlmr-btn qlmr-btn--opens"
          align={align}
        >
          <button type="button" role="menuitem">
            Copy invite
          </button>
          <button type="button" role="menuitem" onClick={() => setOpen('confirm')}>
            Leave house…
          </button>
        </DropdownMenu>
      ))}
      <AnimatePresence>
        {open === 'cards' && (
          <ModalOverlay
            ariaLabel="Card"
            className="qlmr-overlay__panel"
            position={{ index, count: CARDS.length }}
            onStep={(step) => setIndex(wrapIndex(index, CARDS.length, step))}
            onClose={close}
          >
            <div className="kit-page__stack">
              <h2>{CARDS[index]}</h2>
              <p>The arrow keys show the card before and the card after.</p>
              <input aria-label="Note" placeholder="Here they move the caret" />
              <DropdownMenu
                label="More for this card"
                trigger="More"
                triggerClassName="qlmr-btn qlmr-btn--opens"
              >
                <button type="button" role="menuitem">
                  Copy link
                </button>
                <button type="button" role="menuitem" onClick={() => setOpen('confirm')}>
                  Report…
                </button>
              </DropdownMenu>
            </div>
          </ModalOverlay>
        )}
        {open === 'form' && <NameForm onClose={close} />}
        {(open === 'confirm' || open === 'failed') && (
          <ConfirmDialog
            title="Leave this house?"
            message="You lose your role, and need a new invite to come back."
            confirmLabel="Leave"
            error={open === 'failed' ? 'The service did not answer. Try again.' : null}
            onConfirm={close}
            onCancel={close}
          />
        )}
      </AnimatePresence>
    </div>
  );
}

/** Saving takes three seconds, to show the busy state. */
function NameForm({ onClose }: { onClose: () => void }) {
  // Starts empty, which makes isReady false. One character is enough to make it true, even a
  // space.
  const [name, setName] = useState('');
  // Nothing sets this back to false, since a finished save closes the form and takes this state
  // with it.
  const [isBusy, setBusy] = useState(false);
  const save = () => {
    setBusy(true);
    // The onClose held by the timer may come from an earlier render. That does no harm, because it
    // sets a fixed null through a state setter that React keeps the same.
    setTimeout(onClose, 3000);
  };
  return (
    <FormDialog
      title="Name a card"
      submitLabel="Save"
      busyLabel="Saving…"
      isBusy={isBusy}
      isReady={name !== ''}
      error={null}
      onSubmit={save}
      onClose={onClose}
    >
      <TextField label="Name" value={name} onChange={setName} />
    </FormDialog>
  );
}
