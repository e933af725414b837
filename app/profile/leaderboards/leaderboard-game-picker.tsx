/*
 * Lets the user choose a game in two steps: a category, then a tile of one of its games. Nothing
 * is stored here: the category follows from the game passed in, and a choice only goes out through
 * onChange, so the parent must pass the new game back for the selection to move.
 */
import { useEffect } from 'react';
import { GAME_CATEGORIES, gameCategory } from '#shared/games/catalog';
import type { GameType } from '#shared/games/game-types';
import { GAME_TYPE_ORDER } from '../../content/games/game-lists';
import { useIsPackMissing } from '../../content/games/installed-games';
import { GameTilePicker } from '../../content/games/rails/game-tile-picker';
import { usePackStore } from '../../content/packs/pack-store';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';

const gamesOf = (category: string) => GAME_TYPE_ORDER.filter((game) => gameCategory(game) === category);

/**
 * Categories without a game in GAME_TYPE_ORDER are left out, so each one offered has a first game
 * to switch to.
 */
const CATEGORIES = GAME_CATEGORIES.filter(({ id }) => gamesOf(id).length > 0).map(({ id, label }) => ({
  value: id,
  label,
}));

interface LeaderboardGamePickerProps {
  game: GameType;
  onChange: (game: GameType) => void;
}

/** Selects a game. Those without an installed pack can be selected, too. */
export function LeaderboardGamePicker({ game, onChange }: LeaderboardGamePickerProps) {
  const isPackMissing = useIsPackMissing();
  useEffect(() => void usePackStore.getState().loadInstalled(), []);
  const category = CATEGORIES.find(({ value }) => value === gameCategory(game))?.value ?? 'dice';
  return (
    <div className="qlmr-leaderboard__games">
      <SegmentedControl
        options={CATEGORIES}
        value={category}
        onChange={(next) => {
          const [first] = gamesOf(next);
          // A category can't be selected by itself, so its first game is. Pressing the current
          // category keeps the game.
          if (next !== category && first) onChange(first);
        }}
      />
      <GameTilePicker
        games={gamesOf(category)}
        activeGame={game}
        onSelect={onChange}
        isAvailable={(one) => !isPackMissing(one)}
        unavailable="dimmed"
      />
    </div>
  );
}
