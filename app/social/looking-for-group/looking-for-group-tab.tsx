/*
 * Lays out the tab: a heading with the field for joining by code, the open lobbies, and the board
 * below. It keeps no state and passes nothing to the two sections, which get their data on their
 * own and can change independently.
 */
import { SectionHeading } from '../../core/kit/layout/section-heading';
import { JoinByCode } from '../../play/lobbies/join-by-code';
import { ActiveLobbies } from './active-lobbies';
import { WantedBoard } from './wanted-board';
import './looking-for-group-tab.css';

/** Open lobbies, and the board of players who look for others to play with. */
export function LookingForGroupTab() {
  return (
    <div className="qlmr-lfg" data-pillar="arena">
      <SectionHeading
        level={2}
        eyebrow="THE ARENA"
        subtitle="Find your people: jump into an open lobby, or check the Wanted Board."
        actions={
          <JoinByCode
            label="Lobby code"
            placeholder="CODE"
            texts={{ unknown: 'Not found', offline: 'Offline' }}
          />
        }
      >
        LOOKING FOR GROUP
      </SectionHeading>
      <ActiveLobbies />
      <WantedBoard />
    </div>
  );
}
