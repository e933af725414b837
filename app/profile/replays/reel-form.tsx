import { useEffect, useState } from 'react';
import { REEL_TITLE_MAX } from '#shared/api/replays';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useReplayStore } from './replay-store';
import { useOwnPlayerId } from './use-own-player-id';
import './reel-form.css';

/** So long the good news stays. */
const SAVED_MS = 1500;

/** Keeps a stretch of the match. */
export function ReelForm({ gameId }: { gameId: string }) {
  const last = useReplayStore((store) => store.events.length - 1);
  const error = useReplayStore((store) => store.error);
  const playerId = useOwnPlayerId();
  const [state, setState] = useState<'closed' | 'open' | 'saving' | 'saved'>('closed');
  const [title, setTitle] = useState('');
  const [start, setStart] = useState(0);
  const [end, setEnd] = useState(last);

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
      useReplayStore.setState({ error: null });
      setStart(currentEventIndex);
      setEnd(Math.max(end, currentEventIndex));
      setState('open');
    };
    return (
      <button type="button" className="qlmr-btn qlmr-reel-open" onClick={open}>
        Save a Highlight Reel from this point...
      </button>
    );
  }

  const canSave = state === 'open' && playerId !== undefined && title.trim() !== '';
  const save = async () => {
    if (!canSave) return;
    setState('saving');
    const reel = { playerId, gameId, title: title.trim(), startEvent: start, endEvent: end };
    setState((await useReplayStore.getState().saveReel(reel)) ? 'saved' : 'open');
  };
  return (
    <Form className="qlmr-reel-form" isBusy={state === 'saving'} onSubmit={() => void save()}>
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
      {state === 'saved' ? (
        <FormMessage tone="notice">Reel saved!</FormMessage>
      ) : (
        <FormMessage tone="error" isWaiting={state === 'saving'}>
          {error}
        </FormMessage>
      )}
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => setState('closed')}>
          Cancel
        </button>
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={!canSave}>
          Save Reel
        </button>
      </div>
    </Form>
  );
}
