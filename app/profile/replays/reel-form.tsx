/*
 * Lets the player save a range of the loaded replay's events as a reel. One state value decides
 * what is rendered: a button, the form, or a confirmation that closes itself after a moment.
 * Opening the form copies the playback position into it as the start, so later playback doesn't
 * move the range. Submitting hands the zero-based range to the replay store.
 */
import { useEffect, useState } from 'react';
import { REEL_TITLE_MAX } from '#shared/api/replays';
import { useTask } from '../../core/async/use-task';
import { CancelButton } from '../../core/kit/fields/cancel-button';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useReplayStore } from './replay-store';
import { useOwnPlayerId } from './use-own-player-id';
import './reel-form.css';

/** How long the confirmation is visible. */
const SAVED_MS = 1500;

/** Saves a part of the match as a reel. */
export function ReelForm({ gameId }: { gameId: string }) {
  const last = useReplayStore((store) => store.events.length - 1);
  const playerId = useOwnPlayerId();
  const [state, setState] = useState<'closed' | 'open' | 'saved'>('closed');
  const [title, setTitle] = useState('');
  const [start, setStart] = useState(0);
  // The initial value is read at mount only; a later change of `last` doesn't move the end.
  const [end, setEnd] = useState(last);
  const { isBusy, error, setError, run } = useTask('Could not save the reel.');

  // Leaving the state or unmounting cancels the timer. The title is cleared here and not in
  // `close`, so a cancelled form keeps its title for the next opening.
  useEffect(() => {
    if (state !== 'saved') return;
    const timer = setTimeout(() => {
      setState('closed');
      setTitle('');
    }, SAVED_MS);
    return () => clearTimeout(timer);
  }, [state]);

  if (state === 'closed') {
    const open = () => {
      const { currentEventIndex } = useReplayStore.getState();
      setStart(currentEventIndex);
      // Keeps the end from lying before the start: with an end of 10, opening at index 14 moves it
      // to 14, while opening at 4 leaves it at 10.
      setEnd(Math.max(end, currentEventIndex));
      setState('open');
    };
    return (
      <button type="button" className="qlmr-btn qlmr-reel-open" onClick={open}>
        Save a Highlight Reel from this point...
      </button>
    );
  }

  if (state === 'saved') return <FormMessage tone="notice">Reel saved!</FormMessage>;

  const canSave = playerId !== undefined && title.trim() !== '';
  const close = () => {
    setState('closed');
    setError(null);
  };
  // If `saveReel` rejects, the change to `saved` is skipped, so the form stays open with its
  // values. The check also narrows `playerId` to a string.
  const save = async () => {
    if (!canSave) return;
    await useReplayStore
      .getState()
      .saveReel({ playerId, gameId, title: title.trim(), startEvent: start, endEvent: end });
    setState('saved');
  };
  return (
    <Form className="qlmr-reel-form" isBusy={isBusy} onSubmit={() => void run(save)} onClose={close}>
      <TextField
        label="Title"
        name="title"
        placeholder="Epic comeback..."
        maxLength={REEL_TITLE_MAX}
        value={title}
        onChange={setTitle}
      />
      <p>Start: Event #{start + 1}</p>
      <Field label={`End: Event #${end + 1}`}>
        {(control) => (
          <input
            {...control}
            type="range"
            name="end"
            min={start}
            max={last}
            value={end}
            onChange={({ target }) => setEnd(target.valueAsNumber)}
          />
        )}
      </Field>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        <CancelButton onClose={close} />
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={!canSave}>
          Save Reel
        </button>
      </div>
    </Form>
  );
}
