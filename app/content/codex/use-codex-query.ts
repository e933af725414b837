import { useSearchParams } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { isOnlineGameParam } from '../games/game-lists';

/** Null takes the parameter out of the address. */
type QueryChanges = Readonly<Partial<Record<'game' | 'view' | 'character', string | null>>>;

export type CodexQuery = ReturnType<typeof useCodexQuery>;

/** What the codex shows stands in its address, so that it can be linked to, and gone back to. */
export function useCodexQuery() {
  const [query, setQuery] = useSearchParams();

  function change(changes: QueryChanges) {
    const next = new URLSearchParams(query);
    // The router doesn't hear of a card that was closed, and nothing here can be pressed while one is open.
    next.delete('card');
    for (const [name, value] of Object.entries(changes)) {
      if (value) next.set(name, value);
      else next.delete(name);
    }
    setQuery(next);
  }

  const game = query.get('game');
  const view = query.get('view');
  return {
    game: isOnlineGameParam(game) ? game : 'DICE_THRONE',
    heroView: view === 'tiers' ? 'tiers' : 'heroes',
    cardView: view === 'rules' ? 'rules' : 'cards',
    /** The slug of the hero who is opened. */
    character: query.get('character'),
    /** Nothing that was looked for in one game goes for another. */
    showGame: (chosen: GameType) => change({ game: chosen, view: null, character: null }),
    setHeroView: (chosen: 'heroes' | 'tiers') => change({ view: chosen === 'tiers' ? chosen : null }),
    setCardView: (chosen: 'cards' | 'rules') => change({ view: chosen === 'rules' ? chosen : null }),
    openHero: (slug: string) => change({ view: null, character: slug }),
    closeHero: () => change({ character: null }),
  } as const;
}
