import { useEffect, useState } from 'react';
import type { GameType } from '#shared/games/game-types';
import { usePackStore } from '../packs/pack-store';
import { loadRulesDocument, type RulesLoadResult } from './load-rules-document';

/** The game whose rules stand on a site of their own, which opens beside the screen. */
export const GAME_WITH_RULES_SITE = 'DICE_THRONE' satisfies GameType;

interface LoadedRulebook {
  gameType: GameType;
  result: RulesLoadResult;
}

/** The game's rulebook, which is null while it is being loaded. */
export function useRulebook(gameType: GameType) {
  const [loaded, setLoaded] = useState<LoadedRulebook | null>(null);
  const isWanted = gameType !== GAME_WITH_RULES_SITE && !loaded;
  if (loaded && loaded.gameType !== gameType) setLoaded(null);

  useEffect(() => {
    if (!isWanted) return;
    let isCurrent = true;
    void loadRulesDocument(gameType, usePackStore.getState()).then((result) => {
      if (isCurrent) setLoaded({ gameType, result });
    });
    return () => {
      isCurrent = false;
    };
  }, [gameType, isWanted]);

  return { rulebook: loaded?.result ?? null, reload: () => setLoaded(null) };
}
