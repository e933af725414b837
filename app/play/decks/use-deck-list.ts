/*
 * Loads the session player's decks and splits off those usable in the given format. Each result is
 * kept together with the game and format it was loaded for, and is only shown while that key is
 * still the current one. Errors become a status instead of being thrown.
 */
import { useCallback, useEffect, useState } from 'react';
import type { Deck } from '#shared/api/decks';
import type { GameType } from '#shared/games/game-types';
import { deckMatchesFormat } from '#shared/lobby/deck-modes';
import { latestRequest } from '../../core/async/latest-request';
import { sessionPlayerId } from '../../core/session/session';
import { listDecks } from './deck-client';

export interface LoadedDecks {
  status: 'loading' | 'ready' | 'error';
  decks: readonly Deck[];
  /** The decks that can be used in the format. */
  eligible: readonly Deck[];
}

const NONE: LoadedDecks = { status: 'ready', decks: [], eligible: [] };

/** The player's decks. They are loaded again for each game and format. */
export function useDeckList(
  gameType: GameType,
  formatId: string,
  enabled = true,
): LoadedDecks & { reload: () => void } {
  // The initializer runs once per mounted component, so all its loads share one tracker.
  const [requests] = useState(latestRequest);
  const key = `${gameType} ${formatId}`;
  const [loaded, setLoaded] = useState({ key: '', result: NONE });

  const reload = useCallback(async () => {
    const isLatest = requests.begin();
    // An answer that has been overtaken by a newer load is dropped here.
    const finish = (result: LoadedDecks) => isLatest() && setLoaded({ key, result });
    const playerId = sessionPlayerId();
    // Without a player there is nothing to load: the list is ready and empty.
    if (!playerId) return finish(NONE);
    // Puts the hook back to loading while a reload for the same key runs.
    setLoaded({ key: '', result: NONE });
    try {
      const { decks } = await listDecks(playerId);
      const eligible = decks.filter((deck) => deckMatchesFormat(deck, gameType, formatId));
      finish({ status: 'ready', decks, eligible });
    } catch {
      finish({ ...NONE, status: 'error' });
    }
  }, [requests, key, gameType, formatId]);

  useEffect(() => {
    if (enabled) void reload();
    // Cancels on unmount and before loading for another game or format.
    return requests.cancel;
  }, [enabled, reload, requests]);

  // Never show the decks of the previous game.
  const isCurrent = loaded.key === key;
  const shown: LoadedDecks = isCurrent ? loaded.result : { ...NONE, status: 'loading' };
  return { ...(enabled ? shown : NONE), reload: () => void reload() };
}
