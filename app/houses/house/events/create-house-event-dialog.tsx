/*
 * Collects the details of a new event for a House and creates it, with an optional picture. The
 * entries stay together in one form state until submitting, when the shared check turns them into
 * a payload or an error. The event must be created first, because the upload needs its id. Notices
 * go to the parent, since they have to outlive the closed dialog.
 */
import { useState } from 'react';
import { type HouseEventForm, NEW_HOUSE_EVENT, validateHouseEventForm } from '#shared/houses/event-form';
import { HOUSE_EVENT_LIMITS, HOUSE_EVENT_TYPES } from '#shared/houses/house-choices';
import { PICTURE_TYPES } from '#shared/lib/pictures';
import { messageOf } from '../../../core/api/answers';
import { useTask } from '../../../core/async/use-task';
import { Field } from '../../../core/kit/fields/field';
import { TextField } from '../../../core/kit/fields/text-field';
import { FormDialog } from '../../../core/kit/overlays/form-dialog';
import { createEvent, uploadEventImage } from '../../house-requests';

interface CreateHouseEventDialogProps {
  houseId: string;
  /** Called with a notice about the created event, or null to clear the last one. */
  onNotice: (notice: string | null) => void;
  onClose: () => void;
}

export function CreateHouseEventDialog({ houseId, onNotice, onClose }: CreateHouseEventDialogProps) {
  const [form, setForm] = useState(NEW_HOUSE_EVENT);
  // The file is kept apart from the form because it goes out in a second request and takes no part
  // in the check.
  const [picture, setPicture] = useState<File | null>(null);
  const { isBusy, error, setError, run } = useTask('Could not create the event.');

  /** The props of a text field. */
  const entry = (name: keyof HouseEventForm) => ({
    name,
    value: form[name],
    // Building on the latest state keeps both changes if two fields change before the next render.
    onChange: (value: string) => setForm((now) => ({ ...now, [name]: value })),
  });

  function submit() {
    const check = validateHouseEventForm(form);
    // An error from the check appears in the dialog, and no request is sent.
    if (!check.payload) return setError(check.error);
    void run(async () => {
      // Clears the notice about an earlier event, which would otherwise seem to belong to this
      // one.
      onNotice(null);
      // If this rejects, the rest of the callback is skipped, so the dialog isn't closed and the
      // entered values are kept.
      const eventId = await createEvent(houseId, check.payload);
      if (picture && eventId) {
        // The event already exists here, so a failed upload becomes a notice instead of an error.
        // If the rejection went further, the dialog would stay open and a second submit would
        // create another event.
        await uploadEventImage(houseId, eventId, picture).catch((reason) =>
          onNotice(`Event created, but the image was not saved: ${messageOf(reason)}`),
        );
      }
      onClose();
    });
  }

  return (
    <FormDialog
      title="Create event"
      submitLabel="Create event"
      busyLabel="Creating…"
      isBusy={isBusy}
      error={error}
      onSubmit={submit}
      onClose={onClose}
    >
      <TextField
        label="Title"
        aria-label="Event title"
        maxLength={HOUSE_EVENT_LIMITS.name}
        {...entry('name')}
      />
      <Field label="Type">
        {(control) => (
          <select
            {...control}
            name="type"
            aria-label="Event type"
            value={form.type}
            onChange={({ target }) => setForm((now) => ({ ...now, type: target.value }))}
          >
            {HOUSE_EVENT_TYPES.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </select>
        )}
      </Field>
      <div className="qlmr-house__pair">
        <TextField label="Starts" aria-label="Event start" type="datetime-local" {...entry('startsAt')} />
        <TextField
          label="Ends (optional)"
          aria-label="Event end"
          type="datetime-local"
          {...entry('endsAt')}
        />
      </div>
      <div className="qlmr-house__pair">
        <TextField
          label="Location (optional)"
          aria-label="Event location"
          maxLength={HOUSE_EVENT_LIMITS.location}
          {...entry('location')}
        />
        <TextField
          label="Max players (optional)"
          aria-label="Max players"
          type="number"
          min={1}
          {...entry('maxPlayers')}
        />
      </div>
      <Field label="Image (optional)">
        {(control) => (
          <input
            {...control}
            type="file"
            aria-label="Event image"
            name="picture"
            accept={PICTURE_TYPES.join()}
            onChange={({ target }) => setPicture(target.files?.[0] ?? null)}
          />
        )}
      </Field>
    </FormDialog>
  );
}
