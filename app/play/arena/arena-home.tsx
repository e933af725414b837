/*
 * Builds the home view of the arena from panels that each get their own data, so ArenaHome passes
 * no props and one missing answer leaves the other panels in place. The platform stats are
 * requested through useAnswer, the public lobbies are polled, and the online count and listings
 * are read from the LFG store. The featured games and the explore links come from module constants
 * and wait for no request.
 */
import { Link, useNavigate } from 'react-router';
import { PlatformStats } from '#shared/api/arena';
import { shuffled } from '#shared/lib/lists';
import { groupDigits } from '#shared/lib/numbers';
import { GAME_DESCRIPTIONS } from '../../content/games/game-descriptions';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { GAME_COLOR_VARS, GAME_NAMES } from '../../content/games/game-names';
import { OfficialStoreLink } from '../../content/games/official-store-link';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { usePolled } from '../../core/async/use-polled';
import { GoButton } from '../../core/kit/buttons/go-button';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { PhysicalGameNotice } from '../../core/kit/notices/physical-game-notice';
import { styleVariables } from '../../core/kit/style-variables';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { useLfgStore } from '../../players/lfg-store';
import { lobbyPath } from '../lobbies/lobby-path';
import { LobbyRow } from '../lobbies/lobby-row';
import { fetchPublicLobbies } from '../lobbies/public-lobbies';
import { UpcomingEvents } from './upcoming-events';

/**
 * Milliseconds, so the lobby list is polled with an interval of 15 seconds.
 */
const LOBBIES_MS = 15_000;
const LOBBIES_SHOWN = 6;
/**
 * Counted from the end of the stored listings, unlike LOBBIES_SHOWN, which counts from the start
 * of the polled list.
 */
const LISTINGS_SHOWN = 5;

export function ArenaHome() {
  return (
    <>
      <CommunityStatsRow />
      <div className="qlmr-arena__panels">
        <div>
          <FeaturedGames />
          <ExplorePanel />
        </div>
        <div>
          <UpcomingEvents />
          <ActiveLobbiesPanel />
        </div>
      </div>
      <CommunityCards />
    </>
  );
}

/**
 * Each key must be a field of the PlatformStats answer, because the row reads stats[key]. The
 * const assertion keeps the keys, accents and icon names as literal types, so a misspelled one
 * fails to compile.
 */
const STATS = [
  { key: 'activePlayers', label: 'Active Players', accent: 'magenta', icon: 'users' },
  { key: 'communities', label: 'Communities', accent: 'cyan', icon: 'shield' },
  { key: 'eventsThisMonth', label: 'Events This Month', accent: 'gold', icon: 'calendar' },
  { key: 'members', label: 'Members', accent: 'green', icon: 'users' },
] as const;

function CommunityStatsRow() {
  // The signal is passed on to the request so that useAnswer can abort it.
  const { answer: stats, hasFailed } = useAnswer('stats', (signal) =>
    callService('/api/stats/platform', PlatformStats, { signal }),
  );
  // Without an answer there are two cases: a failed request removes the row, while a pending one
  // renders an empty element in its place.
  if (!stats) return hasFailed ? null : <div className="qlmr-arena__stats-to-come" />;
  // A figure that is missing from the answer shows a dash. The test is against undefined, so a
  // real 0 is still printed as a number.
  return (
    <div className="qlmr-statrow qlmr-statrow--short">
      {STATS.map(({ key, label, accent, icon }) => (
        <StatTile
          key={key}
          value={stats[key] === undefined ? '—' : groupDigits(stats[key])}
          label={label}
          accent={accent}
          icon={<Icon name={icon} />}
        />
      ))}
    </div>
  );
}

/** Three random games. Chosen once, so that they don't change while the client is running. */
const featured = shuffled(ONLINE_GAME_TYPES).slice(0, 3);

/**
 * The color of each game reaches the stylesheet through the custom property --tile. The two glyphs
 * are decoration and hidden from screen readers, since the heading link already names the game.
 */
function FeaturedGames() {
  return (
    <Panel
      accent="library"
      title="Featured Games"
      helper="Jump into a world on Quillmoor."
      actions={<Link to="/encyclopedia">View All Games →</Link>}
    >
      <PhysicalGameNotice />
      <div className="qlmr-grid qlmr-arena__featured">
        {featured.map((gameType) => (
          <article
            key={gameType}
            className="qlmr-arena__game"
            style={styleVariables({ '--tile': GAME_COLOR_VARS[gameType] })}
          >
            <span className="qlmr-arena__cover" aria-hidden="true">
              <GameGlyph gameType={gameType} name="none" />
              <GameGlyph gameType={gameType} name="none" />
            </span>
            <h3>
              <Link to={`/encyclopedia?game=${gameType}`}>{GAME_NAMES[gameType]}</Link>
            </h3>
            <p>{GAME_DESCRIPTIONS[gameType]}</p>
            <OfficialStoreLink gameType={gameType} />
          </article>
        ))}
      </div>
    </Panel>
  );
}

/**
 * The path also serves as the React key, so no two places may share one. The pillar ends up in the
 * data-pillar attribute of the button.
 */
const PLACES = [
  {
    label: 'Codex',
    blurb: 'Every hero, ability, and card across your installed games.',
    to: '/encyclopedia',
    icon: 'book',
    pillar: 'library',
  },
  {
    label: 'Leaderboard',
    blurb: "See who's on top and track rankings across every format.",
    to: '/leaderboard',
    icon: 'chart',
    pillar: 'colosseum',
  },
  {
    label: 'Shops',
    blurb: 'Find game stores near you and support your local scene.',
    to: '/local-shops',
    icon: 'pin',
    pillar: 'colosseum',
  },
  {
    label: 'Events',
    blurb: 'Tournaments, leagues, and special events. Never miss a game night.',
    to: '/events',
    icon: 'calendar',
    pillar: 'colosseum',
  },
] as const;

function ExplorePanel() {
  return (
    <Panel accent="arena" title="Explore">
      <div className="qlmr-grid">
        {PLACES.map(({ label, blurb, to, icon, pillar }) => (
          <GoButton key={to} className="qlmr-arena__place" data-pillar={pillar} to={to}>
            <Icon name={icon} />
            <strong>{label}</strong>
            <span>{blurb}</span>
          </GoButton>
        ))}
      </div>
    </Panel>
  );
}

/**
 * Joining a lobby from here only navigates to its path; the row hands back the code and this panel
 * sends no request for it.
 */
function ActiveLobbiesPanel() {
  const navigate = useNavigate();
  const { value: lobbies } = usePolled(fetchPublicLobbies, LOBBIES_MS);
  // No value yet means no panel at all. An empty array is truthy, so it passes this check and
  // shows the panel with the text that invites the player to host.
  if (!lobbies) return null;
  return (
    <Panel
      accent="arena"
      title="Active Lobbies"
      helper="Find a seat at the table."
      actions={<Link to="/lobbies">View All Lobbies →</Link>}
    >
      {lobbies.length === 0 && <p>No lobbies running right now — host one and players can drop in.</p>}
      <div className="qlmr-arena__lobbies">
        {lobbies.slice(0, LOBBIES_SHOWN).map((lobby) => (
          <LobbyRow key={lobby.code} lobby={lobby} onJoin={(code) => navigate(lobbyPath(code))} />
        ))}
      </div>
    </Panel>
  );
}

/**
 * Both panels navigate when clicked and differ only in the tab they open in the Social Hub. The
 * "Open →" text is a visual hint and is kept from screen readers.
 */
function CommunityCards() {
  const navigate = useNavigate();
  const onlineCount = useLfgStore((store) => store.onlineCount);
  // The end of this list is shown in reverse: with 7 listings, slice(-5) takes indexes 2 to 6 and
  // they appear as 6, 5, 4, 3, 2. Both slice and toReversed return new arrays, so the array in the
  // store keeps its order. A listing with an empty message gets a general text instead.
  const listings = useLfgStore((store) => store.listings);
  return (
    <div className="qlmr-arena__community">
      <Panel
        accent="community"
        eyebrow="Community"
        title="Social Hub"
        interactive
        onClick={() => navigate('/social?tab=feeds')}
      >
        <span className="qlmr-badge qlmr-badge--green qlmr-arena__live">{onlineCount} online</span>
        <p>Posts from your games, Houses and shops live in the Social Hub Feeds.</p>
        <span className="qlmr-arena__open" aria-hidden="true">
          Open →
        </span>
      </Panel>
      <Panel
        accent="community"
        eyebrow="Community"
        title="Looking for Game"
        interactive
        onClick={() => navigate('/social?tab=lfg')}
      >
        {listings.length === 0 && <p>No one's looking right now — post on the Wanted Board.</p>}
        <ul className="qlmr-arena__listings">
          {listings
            .slice(-LISTINGS_SHOWN)
            .toReversed()
            .map(({ id, mode, message }) => (
              <li key={id}>
                <span className="qlmr-badge qlmr-badge--magenta">{mode}</span>{' '}
                {message || 'Looking for a game'}
              </li>
            ))}
        </ul>
      </Panel>
    </div>
  );
}
