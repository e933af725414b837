/*
 * Shows the online games as tiles and lets the user choose one whose pack is available. Mounting
 * it starts loading the installed packs into the pack store, and the tiles update through the
 * availability hook when that changes.
 */
import { type ReactNode, useEffect } from 'react';
import type { GameType } from '#shared/games/game-types';
import { usePackStore } from '../packs/pack-store';
import { ONLINE_GAME_TYPES } from './game-lists';
import { useIsGameAvailable } from './installed-games';
import { GameTilePicker } from './rails/game-tile-picker';

interface OnlineGamePickerProps {
  /** A link to install missing packs. */
  installAction: ReactNode;
  game: GameType;
  onSelect: (game: GameType) => void;
}

/** Selects the game for a page of the library. */
export function OnlineGamePicker({ installAction, game, onSelect }: OnlineGamePickerProps) {
  const isAvailable = useIsGameAvailable();
  // `void` drops the promise, because React accepts only a cleanup function as an effect's result.
  useEffect(() => void usePackStore.getState().loadInstalled(), []);
  return (
    <GameTilePicker
      games={ONLINE_GAME_TYPES}
      activeGame={game}
      onSelect={onSelect}
      isAvailable={isAvailable}
      installAction={installAction}
    />
  );
}
