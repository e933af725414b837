/*
 * Shows active members the events of their House and offers the create dialog to those who may
 * manage events; others are only asked to join. The events come from the store, while the open
 * dialog and its notice are local state.
 */
import { useState } from 'react';
import type { House } from '#shared/api/houses';
import { CloseButton } from '../../../core/kit/buttons/close-button';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { useHouseStore } from '../../house-store';
import { CreateHouseEventDialog } from './create-house-event-dialog';
import { HouseEventsList } from './house-events-list';

export function HouseEventsTab({ house }: { house: House }) {
  const events = useHouseStore((store) => store.events);
  const [isCreating, setCreating] = useState(false);
  // Held here rather than in the dialog, which is unmounted on closing, so that a failed image
  // upload can still be read afterwards.
  const [notice, setNotice] = useState<string | null>(null);
  // The create button needs this as well as the events.manage grant; the list needs only this.
  const isMember = house.viewerStatus === 'ACTIVE';
  return (
    <Panel
      title="Events"
      padding="none"
      actions={
        isMember &&
        house.viewerCan.includes('events.manage') && (
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-label="Create House event"
            onClick={() => setCreating(true)}
          >
            +
          </button>
        )
      }
    >
      {notice && (
        <div className="qlmr-house__notice">
          <FormMessage tone="error">{notice}</FormMessage>
          <CloseButton label="Dismiss notice" onClick={() => setNotice(null)} />
        </div>
      )}
      {isMember ? (
        <HouseEventsList houseId={house.id} events={events} />
      ) : (
        <EmptyState>Join to see events.</EmptyState>
      )}
      {isCreating && (
        <CreateHouseEventDialog houseId={house.id} onNotice={setNotice} onClose={() => setCreating(false)} />
      )}
    </Panel>
  );
}
