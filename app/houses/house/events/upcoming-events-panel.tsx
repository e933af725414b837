/*
 * Previews the first few events from the store, with a button that leads to all of them.
 */
import { Panel } from '../../../core/kit/layout/panel';
import { useHouseStore } from '../../house-store';
import { HouseEventsList } from './house-events-list';

const SHOWN = 3;

interface UpcomingEventsPanelProps {
  houseId: string;
  onViewAll: () => void;
}

export function UpcomingEventsPanel({ houseId, onViewAll }: UpcomingEventsPanelProps) {
  const events = useHouseStore((store) => store.events);
  // Covers both null and an empty array, so the list's loading line and empty text don't appear in
  // this panel.
  if (!events?.length) return null;
  return (
    <Panel
      title="Upcoming events"
      padding="none"
      actions={
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onViewAll}>
          View all →
        </button>
      }
    >
      <HouseEventsList houseId={houseId} events={events.slice(0, SHOWN)} />
    </Panel>
  );
}
