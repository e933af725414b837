/*
 * Connects the hero and faction boards to their requests. Each board asks for its data, leaves
 * loading and errors to Loaded, and passes the answer on to a view that does no fetching for the
 * board itself.
 */
import type { GameType } from '#shared/games/game-types';
import { useAnswer } from '../../../core/async/use-answer';
import { BOARD_FAILURE, Loaded } from '../kit/loaded';
import { fetchFactionStats, fetchHeroStats } from '../leaderboard-client';
import { FactionTable } from './faction-table';
import { HeroStatsPanel } from './hero-stats-panel';

export function HeroesBoard() {
  const stats = useAnswer('heroes', () => fetchHeroStats());
  return (
    <Loaded of={stats} failure={BOARD_FAILURE}>
      {(answer) => <HeroStatsPanel stats={answer} />}
    </Loaded>
  );
}

export function FactionsBoard({ game }: { game: GameType }) {
  const stats = useAnswer(game, () => fetchFactionStats(game));
  return (
    <Loaded of={stats} failure={BOARD_FAILURE}>
      {({ factions }) => <FactionTable game={game} factions={factions} />}
    </Loaded>
  );
}
