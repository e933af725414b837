import type { ReactNode } from 'react';
import type { GameType } from '#shared/games/game-types';
import { classNames } from '#shared/lib/class-names';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { styleVariables } from '../../../core/kit/style-variables';
import { GAME_COLOR_VARS, GAME_SHORT_NAMES } from '../game-names';
import { GameRail } from './game-rail';
import '../../../core/kit/buttons/ticket-button.css';
import './game-tile.css';

interface GameTilePickerProps {
  games: readonly GameType[];
  activeGame?: GameType;
  /** Set this if several games can be selected. */
  activeGames?: readonly GameType[];
  onSelect: (game: GameType) => void;
  /** Whether the game's pack is installed. */
  isAvailable: (game: GameType) => boolean;
  /** Shown if the pack of one of the games isn't installed. */
  installAction?: ReactNode;
  /** Whether games without their pack are disabled or only look like it. */
  unavailable?: 'disabled' | 'dimmed';
  className?: string;
}

const MISSING_PACK = {
  disabled: 'install this pack in Settings → Game Packs',
  dimmed: 'pack not installed; leaderboards are still available',
} as const;

/** If all tiles are disabled, none can be focused. The rail itself can, to scroll it by keyboard. */
const REACHABLE = { role: 'group', 'aria-label': 'Games', tabIndex: 0 } as const;

export function GameTilePicker({
  games,
  activeGame,
  activeGames,
  onSelect,
  isAvailable,
  installAction,
  unavailable = 'disabled',
  className,
}: GameTilePickerProps) {
  const missing = games.filter((game) => !isAvailable(game));
  return (
    <GameRail
      className={className}
      chosen={activeGame}
      after={missing.length > 0 && installAction}
      track={missing.length > 0 && unavailable === 'disabled' ? REACHABLE : undefined}
    >
      {games.map((game) => {
        const name = GAME_SHORT_NAMES[game];
        const isMissing = missing.includes(game);
        const chosen = activeGames ? activeGames.includes(game) : game === activeGame;
        return (
          <button
            key={game}
            type="button"
            className={classNames(
              'qv-ticket qlmr-gametile',
              chosen && 'on qv-ticket-on',
              isMissing && unavailable === 'dimmed' && 'is-dim',
            )}
            style={styleVariables({ '--tile': GAME_COLOR_VARS[game] })}
            data-game={game}
            aria-label={name}
            title={isMissing ? `${name} — ${MISSING_PACK[unavailable]}` : name}
            aria-current={chosen || undefined}
            aria-pressed={activeGames && chosen}
            disabled={isMissing && unavailable === 'disabled'}
            onClick={() => onSelect(game)}
          >
            <span className="qlmr-gametile__plate">
              <GameGlyph gameType={game} />
            </span>
          </button>
        );
      })}
    </GameRail>
  );
}
