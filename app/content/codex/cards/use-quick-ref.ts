import { useEffect, useRef, useState } from 'react';
import { TcgQuickRef } from '#shared/api/cards';
import { callService, type FailedCall } from '../../../core/api/call-service';

export type LoadedQuickRef = TcgQuickRef | 'not-found' | 'error';

/** The summary of the game's rules, or undefined until loaded. It is requested once per game, even if that fails. */
export function useQuickRef(game: string, isWanted: boolean): LoadedQuickRef | undefined {
  const [loaded, setLoaded] = useState<ReadonlyMap<string, LoadedQuickRef>>(new Map());
  const asked = useRef(new Set<string>());

  useEffect(() => {
    if (!isWanted || asked.current.has(game)) return;
    asked.current.add(game);
    const keep = (quickRef: LoadedQuickRef) => setLoaded((others) => new Map(others).set(game, quickRef));
    callService(`/api/tcg/${encodeURIComponent(game)}/quickref`, TcgQuickRef).then(
      keep,
      ({ status }: FailedCall) => keep(status === 404 ? 'not-found' : 'error'),
    );
  }, [game, isWanted]);

  return loaded.get(game);
}
