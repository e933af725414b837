/*
 * Draws the top of the social hub: a banner with live counters and a row of game tiles for
 * filtering. The counters are built from the summary by `countersOf`, and those without a known
 * value are dropped before drawing. The header keeps no state, so a chosen tile is reported to the
 * parent, which passes the new `game` back down.
 */
import type { SocialSummary } from '#shared/api/social-summary';
import type { GameType } from '#shared/games/game-types';
import { ONLINE_GAME_TYPES } from '../content/games/game-lists';
import { GameTilePicker } from '../content/games/rails/game-tile-picker';
import { PageBanner } from '../core/kit/banner/page-banner';
import { GoButton } from '../core/kit/buttons/go-button';
import { Icon } from '../core/kit/icons/icon';
import { StatTile } from '../core/kit/tiles/stat-tile';
import { summaryStatValue } from './social-summary';
import './social-hub-header.css';

/**
 * Fields may be missing, and `summaryStatValue` turns those into null. Only the events counter
 * asks for shortening: 12 upcoming events read "10+", while 12 games in progress read "12".
 */
function countersOf({ membersOnline, gamesInProgress, upcomingEventCount, yourHouses }: SocialSummary) {
  return [
    { label: 'Members online', value: summaryStatValue(membersOnline), icon: 'users', accent: 'cyan' },
    { label: 'Games in progress', value: summaryStatValue(gamesInProgress), icon: 'dice', accent: 'gold' },
    {
      label: 'Upcoming events',
      value: summaryStatValue(upcomingEventCount, true),
      icon: 'calendar',
      accent: 'cyan',
    },
    { label: 'Your Houses', value: summaryStatValue(yourHouses?.length), icon: 'house', accent: 'gold' },
  ] as const;
}

interface SocialHubHeaderProps {
  summary: SocialSummary | null;
  /** The game by which the hub is filtered, or null for all. */
  game: GameType | null;
  /**
   * Receives null when the tile of the active game is chosen again, which clears the filter.
   */
  onSelectGame: (game: GameType | null) => void;
}

export function SocialHubHeader({ summary, game, onSelectGame }: SocialHubHeaderProps) {
  // Before the summary arrives, the empty object makes all values null, so no counter row is
  // drawn. A count of zero has already become the text "0" and stays.
  const counters = countersOf(summary ?? {}).filter(({ value }) => value !== null);
  return (
    <>
      <PageBanner
        pillar="community"
        eyebrow="Community"
        title={
          <>
            THE SOCIAL <span className="qlmr-banner__accent">HUB</span>
          </>
        }
        subtitle="Same games. Greater people."
        actions={
          <GoButton className="qlmr-btn qlmr-btn--primary" to="/lobbies?tab=create">
            + Create Lobby
          </GoButton>
        }
      >
        {counters.length > 0 && (
          <div className="qlmr-statrow qlmr-statrow--short">
            {counters.map(({ icon, ...counter }) => (
              <StatTile key={counter.label} icon={<Icon name={icon} />} {...counter} />
            ))}
          </div>
        )}
      </PageBanner>
      <section className="qlmr-social-hub__games" aria-label="Browse by game">
        <GameTilePicker
          games={ONLINE_GAME_TYPES}
          activeGame={game ?? undefined}
          isAvailable={() => true}
          onSelect={(chosen) => onSelectGame(chosen === game ? null : chosen)}
        />
      </section>
    </>
  );
}
