/*
 * Collects a message, a mode and some heroes, and posts them as the player's listing. The draft
 * lives in this component until it is submitted; the store then does the sending and answers with
 * a result. Success closes the dialog. A refusal is shown in it and leaves the draft as it was,
 * ready for another attempt.
 */
import { useState } from 'react';
import { LFG_HEROES_MAX, LFG_MESSAGE_MAX, type LfgMode } from '#shared/api/looking-for-group';
import { toggleInList } from '#shared/lib/lists';
import { ALL_HEROES } from '../../content/heroes/hero-list';
import { useTask } from '../../core/async/use-task';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { RadioCardGroup } from '../../core/kit/choices/radio-card-group';
import { Field } from '../../core/kit/fields/field';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { useLfgStore } from '../../players/lfg-store';
import { LFG_MODE_OPTIONS } from './listing-modes';
import './post-listing-dialog.css';

/**
 * The draft goes when the parent unmounts the dialog, so the next one starts empty.
 */
export function PostListingDialog({ onClose }: { onClose: () => void }) {
  const [message, setMessage] = useState('');
  const [mode, setMode] = useState<LfgMode>('any');
  // Holds slugs, not names. The limit is kept by the buttons below, which can't add another hero
  // once it is reached; nothing checks it again on posting.
  const [heroes, setHeroes] = useState<readonly string[]>([]);
  const { isBusy, error, run } = useTask('Could not post the listing.');

  const post = () =>
    run(async () => {
      // Only the sent text is trimmed. "  Anybody?  " goes out as "Anybody?" with 8 characters,
      // while the note beside the field counts all 12.
      const result = await useLfgStore.getState().createListing(message.trim(), mode, heroes);
      // The store answers a refusal instead of rejecting. Throwing it hands the reason to `run`,
      // whose `error` the dialog shows, and skips the closing.
      if (!result.ok) throw new Error(result.error);
      onClose();
    });

  return (
    <FormDialog
      title="Post a listing"
      submitLabel="Post"
      busyLabel="Posting…"
      isBusy={isBusy}
      className="qlmr-post-listing"
      error={error}
      onSubmit={() => void post()}
      onClose={onClose}
    >
      <Field label="Message" note={`${message.length}/${LFG_MESSAGE_MAX}`}>
        {(control) => (
          <textarea
            {...control}
            name="listing-message"
            aria-label="Listing message"
            rows={3}
            maxLength={LFG_MESSAGE_MAX}
            placeholder="Looking for a casual game…"
            value={message}
            onChange={({ target }) => setMessage(target.value)}
          />
        )}
      </Field>
      <div className="qlmr-field">
        <span className="qlmr-field__label">Mode</span>
        <RadioCardGroup label="Listing mode" className="qlmr-post-listing__modes">
          {LFG_MODE_OPTIONS.map(({ value, label }) => (
            <TicketButton
              key={value}
              role="radio"
              size="lg"
              variant={value === mode ? 'solid' : 'outline'}
              aria-checked={value === mode}
              onClick={() => setMode(value)}
            >
              {label}
            </TicketButton>
          ))}
        </RadioCardGroup>
      </div>
      <fieldset className="qlmr-field">
        <legend className="qlmr-field__head">
          <span className="qlmr-field__label">Heroes (optional)</span>
          <span className="qlmr-field__hint">
            {heroes.length}/{LFG_HEROES_MAX}
          </span>
        </legend>
        <div className="qlmr-post-listing__heroes">
          {ALL_HEROES.map(({ slug, name }) => {
            // A chosen hero stays pressable at the limit, since releasing one is the way to make
            // room. With five of five chosen, the others are disabled; after one is released, they
            // can all be pressed again.
            const isChosen = heroes.includes(slug);
            return (
              <button
                key={slug}
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                aria-pressed={isChosen}
                disabled={!isChosen && heroes.length >= LFG_HEROES_MAX}
                onClick={() => setHeroes(toggleInList(heroes, slug))}
              >
                {name}
              </button>
            );
          })}
        </div>
      </fieldset>
    </FormDialog>
  );
}
