import { useEffect, useMemo } from 'react';
import type { GameType } from '#shared/games/game-types';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { usePackStore } from '../packs/pack-store';
import {
  DICE_BATTLER_GAME_TYPES,
  MINIS_GAME_TYPES,
  ONLINE_GAME_TYPES,
  WEBCAM_GAME_TYPES,
} from './game-lists';
import { GAME_PACK_IDS } from './game-packs';

/** The games whose packs are installed. */
export function useInstalledGames(): ReadonlySet<GameType> {
  const installedPacks = usePackStore((store) => store.installedPacks);
  return useMemo(
    () => new Set(ONLINE_GAME_TYPES.filter((type) => installedPacks.has(GAME_PACK_IDS[type]))),
    [installedPacks],
  );
}

/** Returns a function that tells whether a game can be played here. A browser needs no packs. */
export function useIsGameAvailable(): (game: GameType) => boolean {
  const installed = useInstalledGames();
  return (game) => !desktopBridge() || installed.has(game);
}

/** Whether no game can be played over webcams because no pack is installed. */
export function useLacksPack(): boolean {
  const isAvailable = useIsGameAvailable();
  const hasLooked = usePackStore((store) => store.installedLoaded);
  useEffect(() => {
    void usePackStore.getState().loadInstalled();
  }, []);
  return hasLooked && !WEBCAM_GAME_TYPES.some(isAvailable);
}

/** The installed games and those that need no pack. */
export function usePlayableGames(): ReadonlySet<GameType> {
  const installed = useInstalledGames();
  return useMemo(() => new Set([...installed, ...MINIS_GAME_TYPES, ...DICE_BATTLER_GAME_TYPES]), [installed]);
}

/** Returns a function that tells whether a game's pack must be installed first. */
export function useIsPackMissing(): (game: GameType) => boolean {
  const playable = usePlayableGames();
  return (game) => desktopBridge() !== null && !playable.has(game);
}
