/*
 * Shows the first few announcements of a House and lets those with the right to manage them write,
 * edit and delete. The list is read from the House store, which the requests update, so a saved or
 * deleted announcement needn't be passed back here. Two local states decide which dialog is open;
 * closing one sets its state to null and unmounts it, so the next one starts afresh.
 */
import { useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { House, HouseAnnouncement } from '#shared/api/houses';
import { formatRelativeShort } from '#shared/lib/dates';
import { useTask } from '../../../core/async/use-task';
import { ListRow } from '../../../core/kit/cards/list-row';
import { Panel } from '../../../core/kit/layout/panel';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { deleteAnnouncement } from '../../house-requests';
import { useHouseStore } from '../../house-store';
import { HouseAnnouncementDialog } from './house-announcement-dialog';

/**
 * Counted from the start of the list, in the order the store holds it: of five announcements, the
 * first three are shown.
 */
const SHOWN = 3;

/** The announcements of the House. If there are none, the panel is only shown to those who can write one. */
export function HouseAnnouncementsPanel({ house }: { house: House }) {
  // Null until loaded, which differs from an empty list: for a manager, null shows the loading
  // line and an empty list the text that there are none.
  const announcements = useHouseStore((store) => store.announcements);
  const canManage = house.viewerCan.includes('announcements.manage');
  // Null means closed, 'new' opens an empty dialog, and an announcement opens it for editing.
  const [edited, setEdited] = useState<HouseAnnouncement | 'new' | null>(null);
  const [deleted, setDeleted] = useState<HouseAnnouncement | null>(null);

  // Null counts as none too, so someone without the right sees no loading line; for them the panel
  // appears once there is something to read.
  if (!canManage && !announcements?.length) return null;
  return (
    <Panel
      title="Latest announcements"
      padding={announcements?.length ? 'none' : 'md'}
      actions={
        canManage && (
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => setEdited('new')}>
            + Announcement
          </button>
        )
      }
    >
      {!announcements && <LoadingLine />}
      {announcements?.length === 0 && 'No announcements yet.'}
      {announcements?.slice(0, SHOWN).map((announcement) => (
        <ListRow
          key={announcement.id}
          title={byline(announcement)}
          meta={
            <>
              <p className="qlmr-house__text">{announcement.text}</p>
              {formatRelativeShort(announcement.createdAt)}
              {announcement.editedAt && ' · (edited)'}
            </>
          }
          action={
            canManage && (
              <>
                <button
                  type="button"
                  className="qlmr-btn qlmr-btn--sm"
                  aria-label="Edit announcement"
                  onClick={() => setEdited(announcement)}
                >
                  Edit
                </button>
                <button
                  type="button"
                  className="qlmr-btn qlmr-btn--sm"
                  data-accent="red"
                  aria-label="Delete announcement"
                  onClick={() => setDeleted(announcement)}
                >
                  Delete
                </button>
              </>
            )
          }
        />
      ))}
      {edited && (
        <HouseAnnouncementDialog
          houseId={house.id}
          announcement={edited === 'new' ? null : edited}
          onClose={() => setEdited(null)}
        />
      )}
      {deleted && (
        <DeleteDialog houseId={house.id} announcementId={deleted.id} onClose={() => setDeleted(null)} />
      )}
    </Panel>
  );
}

/**
 * A pinned announcement without an author name reads "Unknown (pinned)".
 */
function byline({ authorDisplayName, pinned }: HouseAnnouncement): string {
  const name = authorDisplayName === null ? 'Unknown' : displayPlayerName(authorDisplayName);
  return pinned ? `${name} (pinned)` : name;
}

interface DeleteDialogProps {
  houseId: string;
  announcementId: string;
  onClose: () => void;
}

/**
 * As a component of its own, it has a task state for each opening: the error of a failed deletion
 * is gone when the dialog is opened again.
 */
function DeleteDialog({ houseId, announcementId, onClose }: DeleteDialogProps) {
  const { isBusy, error, run } = useTask('Failed to delete announcement');
  return (
    <ConfirmDialog
      title="Delete this announcement?"
      message="Members will no longer see it."
      confirmLabel="Delete"
      busy={isBusy}
      error={error}
      onCancel={onClose}
      onConfirm={() =>
        run(async () => {
          // A rejection skips onClose, so the dialog stays open to show the error. On success the
          // announcement has already left the store when the dialog closes.
          await deleteAnnouncement(houseId, announcementId);
          onClose();
        })
      }
    />
  );
}
