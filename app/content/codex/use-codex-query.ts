import { useSearchParams } from 'react-router';
import type { GameType } from '#shared/games/game-types';
import { isOnlineGameParam } from '../games/game-lists';

/** Null removes the parameter. */
type QueryChanges = Readonly<Partial<Record<'game' | 'view' | 'character', string | null>>>;

export type CodexQuery = ReturnType<typeof useCodexQuery>;

/** The state of the codex is kept in the address, so that it can be linked to and the player can go back. */
export function useCodexQuery() {
  const [query, setQuery] = useSearchParams();

  function change(changes: QueryChanges) {
    const next = new URLSearchParams(query);
    // `useCardInAddress` changes this parameter without the router, which may still have the value of a closed card.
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
    /** The slug of the open hero. */
    character: query.get('character'),
    /** The view and the hero only apply to the previous game. */
    showGame: (chosen: GameType) => change({ game: chosen, view: null, character: null }),
    setHeroView: (chosen: 'heroes' | 'tiers') => change({ view: chosen === 'tiers' ? chosen : null }),
    setCardView: (chosen: 'cards' | 'rules') => change({ view: chosen === 'rules' ? chosen : null }),
    openHero: (slug: string) => change({ view: null, character: slug }),
    closeHero: () => change({ character: null }),
  } as const;
}
