/*
 * Lays out the overview of a House in two parts: description, staff and games for everybody, then
 * announcements, upcoming events and a way to the feed for active members. Outsiders get a request
 * to join in place of the feed. Buttons that lead to another tab report it through a callback
 * instead of navigating themselves. The staff and games panels return null when they have nothing
 * to list, which avoids empty frames.
 */
import type { House } from '#shared/api/houses';
import { houseGames } from '#shared/houses/house-games';
import { groupDigits } from '#shared/lib/numbers';
import { gameShortName } from '../../content/games/game-names';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { playstyleLabel, regionLabel } from '../display/house-facts';
import { HouseAnnouncementsPanel } from './announcements/house-announcements-panel';
import { UpcomingEventsPanel } from './events/upcoming-events-panel';
import type { HouseTab } from './house-tabs';
import { activeMembers, MemberGroups } from './member-groups';

interface HouseOverviewTabProps {
  house: House;
  /**
   * Receives the tab to open, here events or feed; the page turns it into an address.
   */
  onShow: (tab: HouseTab) => void;
}

/** Information about the House and, for members, the latest announcements and events. */
export function HouseOverviewTab({ house, onShow }: HouseOverviewTabProps) {
  const isMember = house.viewerStatus === 'ACTIVE';
  return (
    <div className="qlmr-house__overview">
      <div>
        <HouseAboutPanel house={house} />
        <HouseStaffPanel roster={house.roster} />
        <HouseGamesPanel games={houseGames(house)} />
      </div>
      <div>
        {isMember && <HouseAnnouncementsPanel house={house} />}
        {isMember && <UpcomingEventsPanel houseId={house.id} onViewAll={() => onShow('events')} />}
        {isMember ? (
          <HouseFeedPreview onOpen={() => onShow('feed')} />
        ) : (
          <Panel title="House feed">Join to see the feed.</Panel>
        )}
      </div>
    </div>
  );
}

function HouseAboutPanel({ house }: { house: House }) {
  const { name, description, memberCount, recruiting, viewerRole } = house;
  const region = regionLabel(house.region);
  // Decides the last tile: a play style takes precedence, and Recruiting appears only if there is
  // no such label.
  const playstyle = playstyleLabel(house.playstyle);
  // Counts the same list that the games panel shows, so tile and panel agree; at zero both are
  // left out.
  const gameCount = houseGames(house).length;
  return (
    <Panel title={`About ${name}`}>
      <p className="qlmr-house__text">{description || 'No description yet.'}</p>
      <div className="qlmr-statrow">
        <StatTile label="Members" value={groupDigits(memberCount)} accent="cyan" />
        {region && <StatTile label="Region" value={region} accent="gold" />}
        {gameCount > 0 && <StatTile label="Games" value={gameCount} accent="magenta" />}
        {playstyle ? (
          <StatTile label="Play style" value={playstyle} accent="green" />
        ) : (
          recruiting && <StatTile label="Status" value="Recruiting" accent="green" />
        )}
      </div>
      {viewerRole === 'OWNER' && <p className="qlmr-house__note">Transfer ownership from Manage to leave.</p>}
    </Panel>
  );
}

function HouseStaffPanel({ roster }: Pick<House, 'roster'>) {
  // Keeps every active role other than MEMBER, so a newly added role would count as staff here
  // without a change.
  const staff = activeMembers(roster).filter(({ role }) => role !== 'MEMBER');
  if (staff.length === 0) return null;
  return (
    <Panel title="Staff & Moderators">
      <MemberGroups members={staff} heading={(title) => <h3>{title}</h3>} />
    </Panel>
  );
}

function HouseGamesPanel({ games }: { games: readonly string[] }) {
  if (games.length === 0) return null;
  return (
    <Panel title="Supported games">
      <ul className="qlmr-house__games">
        {games.map((game) => (
          <li key={game}>
            <GameGlyph gameType={game} name="none" />
            {gameShortName(game)}
          </li>
        ))}
      </ul>
    </Panel>
  );
}

/**
 * Renders a pointer to the tab and no posts, so the overview needs no feed data.
 */
function HouseFeedPreview({ onOpen }: { onOpen: () => void }) {
  return (
    <Panel
      title="House feed"
      actions={
        <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onOpen}>
          Open discussion →
        </button>
      }
    >
      Posts and comments from your House live in the Discussion tab.
    </Panel>
  );
}
