/*
 * Lays out the overview of a House in two columns: general facts, news and the feed on one side,
 * staff and supported games on the other. Announcements, upcoming events and the button to the
 * discussion are there only for active members, and others read that they have to join. The tab
 * doesn't switch pages itself but asks its parent to, through a callback that takes the value of a
 * tab.
 */
import type { House } from '#shared/api/houses';
import { houseGames } from '#shared/houses/house-games';
import { groupDigits } from '#shared/lib/numbers';
import { GAME_SHORT_NAMES } from '../../content/games/game-names';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { playstyleLabel, regionLabel } from '../display/house-facts';
import { AnnouncementsPanel } from './announcements/announcements-panel';
import { UpcomingEventsPanel } from './events/upcoming-events-panel';
import type { HouseTab } from './house-tabs';
import { activeMembers, MemberGroups } from './member-groups';

interface OverviewTabProps {
  house: House;
  onShow: (tab: HouseTab) => void;
}

/** What there is to know of a house, and for its members what is new. */
export function OverviewTab({ house, onShow }: OverviewTabProps) {
  const games = houseGames(house);
  // Both conditions count: an officer whose status isn't ACTIVE is left out, and so is an active
  // plain member. If nobody remains, for example because the House has no roster, the whole staff
  // panel is omitted.
  const staff = activeMembers(house.roster).filter(({ role }) => role !== 'MEMBER');
  // Compares the status and not the role, so a pending request doesn't count as membership.
  const isMember = house.viewerStatus === 'ACTIVE';
  return (
    <div className="qlmr-house__overview">
      <div>
        <AboutPanel house={house} />
        {isMember && <AnnouncementsPanel house={house} />}
        {isMember && <UpcomingEventsPanel houseId={house.id} onViewAll={() => onShow('events')} />}
        <Panel
          title="House feed"
          actions={
            isMember && (
              <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={() => onShow('feed')}>
                Open discussion →
              </button>
            )
          }
        >
          {isMember
            ? 'Posts and comments from your House live in the Discussion tab.'
            : 'Join to see the feed.'}
        </Panel>
      </div>
      <div>
        {staff.length > 0 && (
          <Panel title="Staff & Moderators">
            <MemberGroups members={staff} heading={(title) => <h3>{title}</h3>} />
          </Panel>
        )}
        {games.length > 0 && (
          <Panel title="Supported games">
            <ul className="qlmr-house__games">
              {games.map((game) => (
                <li key={game}>
                  <GameGlyph gameType={game} name="none" />
                  {GAME_SHORT_NAMES[game]}
                </li>
              ))}
            </ul>
          </Panel>
        )}
      </div>
    </div>
  );
}

/**
 * The number of members is always shown, while region and games get a tile only if there is
 * something to show. The last tile has two uses, and the play style takes precedence: a recruiting
 * House with a play style shows no "Recruiting".
 */
function AboutPanel({ house }: { house: House }) {
  const { name, description, memberCount, recruiting, viewerRole } = house;
  const region = regionLabel(house.region);
  const playstyle = playstyleLabel(house.playstyle);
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
