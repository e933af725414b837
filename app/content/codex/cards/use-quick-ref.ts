import { useEffect, useRef, useState } from 'react';
import type { TcgQuickRef } from '#shared/api/cards';
import { fetchTcgQuickRef, TcgCatalogError } from '../../cards/catalog/card-catalog';

export type LoadedQuickRef = TcgQuickRef | 'not-found' | 'error';

/** The game's rules in short, once they have come. Each game is asked for once. */
export function useQuickRef(game: string, isWanted: boolean): LoadedQuickRef | undefined {
  const [loaded, setLoaded] = useState<ReadonlyMap<string, LoadedQuickRef>>(new Map());
  const asked = useRef(new Set<string>());

  useEffect(() => {
    if (!isWanted || asked.current.has(game)) return;
    asked.current.add(game);
    const keep = (quickRef: LoadedQuickRef) => setLoaded((others) => new Map(others).set(game, quickRef));
    fetchTcgQuickRef(game).then(keep, (error) =>
      keep(error instanceof TcgCatalogError && error.status === 404 ? 'not-found' : 'error'),
    );
  }, [game, isWanted]);

  return loaded.get(game);
}
