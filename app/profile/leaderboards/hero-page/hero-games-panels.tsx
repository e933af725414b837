/*
 * Shows a hero's win rate trend and recent games in two panels, with the caller's children between
 * them. One request per character feeds both panels, so they load and fail together, yet each
 * panel puts up its own failure text. The trend is worked out from the loaded games before
 * rendering, while the list takes its rows straight from the answer.
 */
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { HeroGameRow } from '#shared/api/leaderboard';
import { relativeTime } from '#shared/lib/dates';
import { countText } from '#shared/lib/texts';
import { HERO_TREND_GAMES, RECENT_GAMES_SHOWN } from '#shared/stats/hero-stats';
import { cumulativeWinRateSeries } from '#shared/stats/win-rate-series';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { useAnswer } from '../../../core/async/use-answer';
import { Panel } from '../../../core/kit/layout/panel';
import { SampleBadge } from '../../../core/kit/notices/sample-badge';
import { profilePath } from '../../../players/profile-path';
import { Loaded } from '../kit/loaded';
import { ResultBadge } from '../kit/result-badge';
import { WinRateSparkline } from '../kit/win-rate-sparkline';
import { fetchHeroGames } from '../leaderboard-client';

interface HeroGamesPanelsProps {
  characterId: string;
  slug: string;
  /** Shown between the trend and the list of matches. */
  children: ReactNode;
}

export function HeroGamesPanels({ characterId, slug, children }: HeroGamesPanelsProps) {
  const games = useAnswer(characterId, () => fetchHeroGames(characterId));
  // Until the answer is there, the series is built from an empty list, so the title stays without
  // a count. Once 12 points exist, it ends in "Last 12 games". The count is that of the points
  // drawn, not of the games loaded.
  const trend = cumulativeWinRateSeries(games.answer?.games ?? [], slug, HERO_TREND_GAMES);
  return (
    <>
      <Panel
        title={
          trend.length > 0 ? `Win Rate Trend · Last ${countText(trend.length, 'game')}` : 'Win Rate Trend'
        }
        accent="colosseum"
      >
        <Loaded of={games} failure="Couldn’t load trend data." canRetry={false}>
          {() => <WinRateSparkline points={trend} />}
        </Loaded>
      </Panel>
      {children}
      <Panel title="Recent Games" accent="colosseum">
        <Loaded of={games} failure="Couldn’t load recent games." canRetry={false}>
          {({ games: recent }) =>
            recent.length === 0 ? (
              <p>No games recorded yet</p>
            ) : (
              <ul className="qlmr-hero-lines">
                {recent.slice(0, RECENT_GAMES_SHOWN).map((game) => (
                  <li key={game.gameId}>
                    <HeroRecentGameRow game={game} />
                  </li>
                ))}
              </ul>
            )
          }
        </Loaded>
      </Panel>
    </>
  );
}

/**
 * The row links to the opponent's profile. Hit points are read from the player's side first, so
 * the order matches the result badge.
 */
function HeroRecentGameRow({ game: { result, player, opponent, endedAt } }: { game: HeroGameRow }) {
  // Compared with null rather than tested for truth, because 0 is a real final value: 0 against 14
  // shows "0 – 14". If either side is null, a dash replaces both.
  const hasHealth = player.finalHp !== null && opponent.finalHp !== null;
  return (
    <Link to={profilePath(opponent.id)}>
      <ResultBadge result={result} />
      <HeroPortrait slug={opponent.characterSlug} name={opponent.characterName} />
      <span>
        vs <strong>{displayPlayerName(opponent.displayName)}</strong>{' '}
        <SampleBadge isSample={opponent.isSample} />
      </span>
      <span>{endedAt ? relativeTime(endedAt) : '—'}</span>
      <span>{hasHealth ? `${player.finalHp} – ${opponent.finalHp}` : '—'}</span>
    </Link>
  );
}
