import { useState } from 'react';
import type { GameType } from '#shared/games/game-types';
import { useAnswer } from '../../core/async/use-answer';
import { usePackStore } from '../packs/pack-store';
import { loadRulesDocument } from './load-rules-document';

/** The rules of this game are on a website of their own, which opens in the panel beside the screen. */
export const GAME_WITH_RULES_SITE = 'DICE_THRONE' satisfies GameType;

/** The game's rulebook. Null until loaded. */
export function useRulebook(gameType: GameType) {
  const [loads, setLoads] = useState(1);
  const isWanted = gameType !== GAME_WITH_RULES_SITE;
  const { answer } = useAnswer(isWanted ? `${gameType} ${loads}` : null, () =>
    loadRulesDocument(gameType, usePackStore.getState()),
  );
  return { rulebook: answer, reload: () => setLoads(loads + 1) };
}
