/*
 * Edits the announcement it is given, or writes a new one if that is null. The text and the pin
 * are kept here until submit, which saves them and then closes the dialog.
 */
import { useState } from 'react';
import type { HouseAnnouncement } from '#shared/api/houses';
import { HOUSE_ANNOUNCEMENT_MAX } from '#shared/houses/house-choices';
import { useTask } from '../../../core/async/use-task';
import { Field } from '../../../core/kit/fields/field';
import { FormDialog } from '../../../core/kit/overlays/form-dialog';
import { editAnnouncement, postAnnouncement } from '../../house-requests';

interface HouseAnnouncementDialogProps {
  houseId: string;
  /** Null to write a new one. */
  announcement: HouseAnnouncement | null;
  onClose: () => void;
}

export function HouseAnnouncementDialog({ houseId, announcement, onClose }: HouseAnnouncementDialogProps) {
  // The starting values are read only when the dialog is mounted, so another announcement needs a
  // new dialog.
  const [text, setText] = useState(announcement?.text ?? '');
  const [pinned, setPinned] = useState(announcement?.pinned ?? false);
  const { isBusy, error, setError, run } = useTask('Could not save the announcement.');

  function submit() {
    // Spaces and line breaks alone count as empty. This returns before the task starts, so no
    // request is sent.
    if (text.trim() === '') return setError('Write something first.');
    void run(async () => {
      const written = { text: text.trim(), pinned };
      // Both requests also reload the list in the store. If saving is refused, onClose isn't
      // reached and the player keeps the typed text.
      await (announcement
        ? editAnnouncement(houseId, announcement.id, written)
        : postAnnouncement(houseId, written));
      onClose();
    });
  }
  return (
    <FormDialog
      title={announcement ? 'Edit announcement' : 'New announcement'}
      submitLabel={announcement ? 'Save' : 'Post'}
      busyLabel="Saving…"
      isBusy={isBusy}
      error={error}
      onSubmit={submit}
      onClose={onClose}
    >
      <Field label="Announcement" note={`${text.length}/${HOUSE_ANNOUNCEMENT_MAX}`}>
        {(control) => (
          <textarea
            {...control}
            name="announcement"
            aria-label="Announcement text"
            rows={5}
            maxLength={HOUSE_ANNOUNCEMENT_MAX}
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        )}
      </Field>
      <label className="qlmr-check">
        <input type="checkbox" checked={pinned} onChange={({ target }) => setPinned(target.checked)} />
        Pin to the top
      </label>
    </FormDialog>
  );
}
