/*
 * Shows a player's results for all games together or for one game, depending on the game in the
 * address. `useSelectedGame` reads that value and changes it, and both the filter row and the
 * overall panel choose through the same function. The statistics come in as props, while the
 * installed packs come from a store and affect only the hints in the filter row.
 */
import { useEffect } from 'react';
import { Link, useSearchParams } from 'react-router';
import type { GameStatsBreakdown, HeroStatRow, PlayerStatsSummary } from '#shared/api/stats';
import type { GameType } from '#shared/games/game-types';
import { classNames } from '#shared/lib/class-names';
import { isOneOf } from '#shared/lib/records';
import { GAME_TYPE_ORDER, ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { useIsPackMissing } from '../../content/games/installed-games';
import { usePackStore } from '../../content/packs/pack-store';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { DiceThroneStatsView } from './games/dice-throne-stats-view';
import { GameBreakdownList } from './games/game-breakdown-list';
import { countsIn } from './games/game-figures';
import { GameRecordView } from './games/game-record-view';
import { GrandTotalPanel } from './games/grand-total-panel';
import './game-stats-tab.css';

interface GameStatsTabProps {
  playerId: string;
  stats: PlayerStatsSummary;
  heroStats: readonly HeroStatRow[];
  gameBreakdowns: readonly GameStatsBreakdown[];
  /** `GameType` → rank on its leaderboard. */
  ranks: Readonly<Record<string, number>>;
}

/** A player's results for all games together or for one game. */
export function GameStatsTab({ playerId, stats, heroStats, gameBreakdowns, ranks }: GameStatsTabProps) {
  const { selectedGame, choose } = useSelectedGame();
  // Loads the installed packs once after mounting. `void` drops the result, because React expects
  // an effect to return nothing or a cleanup function.
  useEffect(() => void usePackStore.getState().loadInstalled(), []);
  // Empty for the overall view, as no breakdown has null as its game, so the list is left out
  // there.
  const breakdowns = gameBreakdowns.filter(({ gameType }) => gameType === selectedGame);
  return (
    <div className="qlmr-game-stats">
      <GameStatsFilterRow stats={stats} selectedGame={selectedGame} onChoose={choose} />
      {breakdowns.length > 0 && <GameBreakdownList breakdowns={breakdowns} />}
      {selectedGame === null && <GrandTotalPanel stats={stats} ranks={ranks} onChoose={choose} />}
      {selectedGame === 'DICE_THRONE' && (
        <DiceThroneStatsView stats={stats} heroStats={heroStats} gameBreakdowns={gameBreakdowns} />
      )}
      {selectedGame !== null && selectedGame !== 'DICE_THRONE' && (
        <GameRecordView
          key={selectedGame}
          playerId={playerId}
          game={selectedGame}
          counts={stats.byGame[selectedGame]}
        />
      )}
    </div>
  );
}

/**
 * The selected game, or null for all. It is kept in the address, so that the player can go back to the previous one.
 */
function useSelectedGame() {
  const [query, setQuery] = useSearchParams();
  const asked = query.get('game');
  // A missing or unknown value in the address selects all games instead of failing.
  const selectedGame = isOneOf(GAME_TYPE_ORDER, asked) ? asked : null;
  const choose = (game: GameType | null) => {
    // The overall view is written as `ALL`, which is not one of the games and is read back as
    // null.
    const choice = game ?? 'ALL';
    // Compares with the raw value in the address, so pressing the active filter again adds no
    // second entry to the history. With no `game` in the address, choosing Overall still writes
    // `ALL` once.
    if (choice === asked) return;
    setQuery((last) => {
      // Only `game` is replaced, so other parameters in the address are kept.
      last.set('game', choice);
      return last;
    });
  };
  return { selectedGame, choose };
}

interface GameStatsFilterRowProps {
  stats: PlayerStatsSummary;
  selectedGame: GameType | null;
  onChoose: (game: GameType | null) => void;
}

function GameStatsFilterRow({ stats, selectedGame, onChoose }: GameStatsFilterRowProps) {
  const isPackMissing = useIsPackMissing();
  // One missing pack among the online games is enough to show the link to the library.
  const hasUninstalledGame = ONLINE_GAME_TYPES.some(isPackMissing);
  return (
    <div className="qlmr-game-stats__filters">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm"
        aria-pressed={selectedGame === null}
        onClick={() => onChoose(null)}
      >
        Overall
      </button>
      {GAME_TYPE_ORDER.map((one) => {
        // A missing pack changes only the look and the tooltip. The button still works, because
        // the results don't depend on the pack being installed.
        const isMissing = isPackMissing(one);
        return (
          <button
            key={one}
            type="button"
            className={classNames('qlmr-btn qlmr-btn--sm', isMissing && 'qlmr-btn--ghost')}
            title={isMissing ? 'Pack not installed — your stats are still shown' : undefined}
            aria-pressed={selectedGame === one}
            onClick={() => onChoose(one)}
          >
            <GameGlyph gameType={one} layout="row" /> ({countsIn(stats, one).gamesPlayed})
          </button>
        );
      })}
      {hasUninstalledGame && <Link to="/game-library">Get a pack →</Link>}
    </div>
  );
}
