import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { TcgQuickRef } from '#shared/api/cards';
import { fetchTcgQuickRef, TcgCatalogError } from '../../cards/catalog/card-catalog';

export type LoadedQuickRef = TcgQuickRef | 'not-found' | 'error';

/** The game's rules in short, once they have come. Each game is asked for once, and again only after a failure. */
export function useQuickRef(game: string, isWanted: boolean) {
  const [loaded, setLoaded] = useState<ReadonlyMap<string, LoadedQuickRef>>(new Map());
  const asked = useRef(new Set<string>());

  function ask(): void {
    if (asked.current.has(game)) return;
    asked.current.add(game);
    const keep = (quickRef: LoadedQuickRef) => setLoaded((others) => new Map(others).set(game, quickRef));
    fetchTcgQuickRef(game).then(keep, (error) => {
      if (error instanceof TcgCatalogError && error.status === 404) return keep('not-found');
      asked.current.delete(game);
      keep('error');
    });
  }
  const askFirst = useEffectEvent(ask);
  // biome-ignore lint/correctness/useExhaustiveDependencies: for each game.
  useEffect(() => {
    if (isWanted) askFirst();
  }, [game, isWanted]);

  return { quickRef: loaded.get(game), retry: ask };
}
